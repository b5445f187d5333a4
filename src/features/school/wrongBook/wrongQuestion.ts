import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  nonzeroId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { wrongBookOptions } from './options';

export const wrongQuestion = maybe(
  shape({
    /** Id of the answered paper in which the mistake was made. */
    aeid: maybeId,
    reviewed: flag,
    /** Ids of the previous and next question in the wrong book. */
    prevWrongID: maybeId,
    nextWrongID: maybeId,
    /** The possible causes of the mistake, with the chosen ones checked, and a note in HTML. */
    analysis: shape({ options: listOf(shape({ id, text, checked: flag })), note: text }),
    detail: shape({ tag: listOf(shape({ id: maybeId, name: text })) }),
    /** Similar exercises to practise. An exercise has an `aqid` once the pupil has answered it. */
    reviewedExercise: listOf(shape({ id, aqid: nonzeroId, text })),
  }),
);

/** A wrong-book record with its parsed question. */
export type WrongQuestion = NonNullable<Clean<typeof wrongQuestion>> & { question: Question };
export type Cause = WrongQuestion['analysis']['options'][number];

/** A video lesson on the question's knowledge point. */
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

/** Saves the causes of the mistake, which also marks the question as reviewed. */
export const saveCauses = ({ request }: Asking, wrongID: ID, causes: ID[], note: string) =>
  request.jsonp('wrong/review', { wrongID, typeID: causes.map((cause) => `${cause},`).join(''), note });

export const markReviewed = ({ request }: Asking, wrongID: ID) => request.jsonp('wrong/review', { flag: 1, wrongID });

export const pointNames = ({ detail }: WrongQuestion) =>
  detail.tag.filter((point) => point.id !== undefined).map(({ name }) => name);
export const undone = ({ reviewedExercise }: WrongQuestion) =>
  reviewedExercise.filter(({ aqid }) => aqid === undefined);

/**
 * The similar questions that the answer review lets the user swipe through. With the `isWorkbook` option,
 * only those practised, because the review would show the others' answers.
 */
export const reviewable = ({ reviewedExercise }: WrongQuestion) =>
  wrongBookOptions.chosen.isWorkbook ? reviewedExercise.filter(({ aqid }) => aqid !== undefined) : reviewedExercise;
