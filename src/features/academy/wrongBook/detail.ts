import { dataOf, flag, id, listOf, maybe, maybeId, shape, text, type Clean, type ID } from '@/core/requests';
import { requestPV } from '@/kits/pupil';
import { setOf, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';

export const wrongDetail = maybe(shape({
  reviewed: flag,
  /** Reasons to choose from, and a note that goes back with them. */
  analysis: shape({ option: listOf(shape({ id, text, checked: flag })), note: text }),
  /** The exercise itself, read by `readQuestion`; the teacher's word is markup. */
  detail: shape({ coachingText: text, isFavorite: flag }),
  /** An `aqid` is there, and not 0, once it was answered. */
  reviewedExercise: listOf(shape({ aqid: maybeId, text })),
  nextWrongID: maybeId,
}));

export type WrongDetail = NonNullable<Clean<typeof wrongDetail>> & {
  question: Question;
  /** The similar exercises, to be practised. */
  similar: ExerciseSet;
};

export async function getWrongDetail(wanted: { wrongID: ID; sceneValue?: ID; scheduleType?: ID }): Promise<WrongDetail | undefined> {
  const reply = await requestPV.jsonp('study/wrongDetail', wanted);
  const detail = dataOf(wrongDetail, reply);
  if (!detail) return undefined;
  const question = readQuestion((reply.data as { detail?: object }).detail ?? {});
  // Only what was answered can be wrong; the answers' own ids are not told here.
  for (const item of question.items) item.isAnswered = true;
  return { ...detail, question, similar: { ...setOf(reply.data), wrongID: wanted.wrongID } };
}

export const saveReasons = (wrongID: ID, note: string, options: ID[]) =>
  requestPV.post('study/submitAnalysis', { data: { wrongID, note, options } });

export const isDone = ({ aqid }: WrongDetail['reviewedExercise'][number]) => aqid !== undefined && String(aqid) !== '0';
