import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, shape, text, type Clean, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';

export const wrongQuestion = maybe(shape({
  /** The record of the paper in which it was got wrong. */
  aeid: maybeId,
  reviewed: flag,
  /** Its neighbours in the book. */
  prevWrongID: maybeId,
  nextWrongID: maybeId,
  /** Why it was got wrong, as the parent sees it; the note is markup. */
  analysis: shape({ options: listOf(shape({ id, text, checked: flag })), note: text }),
  detail: shape({ tag: listOf(shape({ id: maybeId, name: text })) }),
  /** Similar exercises; those done have an `aqid`. */
  reviewedExercise: listOf(shape({ id, aqid: maybeId, text })),
}));

/** What a pupil's book of wrong questions says about one of them. */
export type WrongQuestion = NonNullable<Clean<typeof wrongQuestion>> & { question: Question };
export type Cause = WrongQuestion['analysis']['options'][number];

/** A lesson on the point that the question is about. */
export const pointLesson = maybe(shape({ id: maybeId, title: text, url: text, duration: maybeNumber, thumb: text }));
export type PointLesson = NonNullable<Clean<typeof pointLesson>>;

type Asking = Pick<Classroom, 'request'>;

export async function getWrongQuestion({ request }: Asking, wrongID: ID): Promise<WrongQuestion | undefined> {
  const reply = await request.jsonp('wrong/detail', { wrongID });
  const record = dataOf(wrongQuestion, reply);
  return record && { ...record, question: readQuestion((reply.data as { detail?: object }).detail ?? {}) };
}

export const getPointLesson = async ({ request }: Asking, exerciseID: ID) =>
  dataOf(pointLesson, await request.jsonp('exercise/getRecommendWeike', { _host: 'IAS_HOST', exerciseID }));

/** Notes why a question was got wrong; it counts as reviewed from then on. */
export const saveCauses = ({ request }: Asking, wrongID: ID, causes: ID[], note: string) =>
  request.jsonp('wrong/review', { wrongID, typeID: causes.map((cause) => `${cause},`).join(''), note });

export const markReviewed = ({ request }: Asking, wrongID: ID) => request.jsonp('wrong/review', { flag: 1, wrongID });

export const pointNames = ({ detail }: WrongQuestion) => detail.tag.filter((point) => point.id !== undefined).map(({ name }) => name);
export const undone = ({ reviewedExercise }: WrongQuestion) => reviewedExercise.filter(({ aqid }) => aqid === undefined);
