import { dataOf, flag, id, listOf, maybe, maybeId, shape, text, type Clean, type ID } from '@/core/requests';
import { requestPV } from '@/kits/pupil';
import { readExerciseSet, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';

export const wrongDetail = maybe(
  shape({
    reviewed: flag,
    /**
     * `option` lists the causes of the mistake to choose from. `note` is not edited
     * here; it is sent back unchanged when the causes are saved.
     */
    analysis: shape({ option: listOf(shape({ id, text, checked: flag })), note: text }),
    /** Extra fields of the exercise; `readQuestion` reads the rest. `coachingText` is the teacher's hint, as HTML. */
    detail: shape({ coachingText: text, isFavorite: flag }),
    /** The similar exercises. An answered one has an `aqid` other than 0. */
    reviewedExercise: listOf(shape({ aqid: maybeId, text })),
    nextWrongID: maybeId,
  }),
);

export type WrongDetail = NonNullable<Clean<typeof wrongDetail>> & {
  question: Question;
  /** The similar exercises, in the form that the practice screen takes. */
  similar: ExerciseSet;
};

export async function getWrongDetail(wanted: {
  wrongID: ID;
  sceneValue?: ID;
  scheduleType?: ID;
}): Promise<WrongDetail | undefined> {
  const reply = await requestPV.jsonp('study/wrongDetail', wanted);
  const detail = dataOf(wrongDetail, reply);
  if (!detail) return undefined;
  const question = readQuestion((reply.data as { detail?: object }).detail ?? {});
  // This reply has no answer ids, so mark every item as answered: a wrong question must have been answered.
  for (const item of question.items) item.isAnswered = true;
  return { ...detail, question, similar: { ...readExerciseSet(reply.data), wrongID: wanted.wrongID } };
}

export const saveReasons = (wrongID: ID, note: string, options: ID[]) =>
  requestPV.post('study/submitAnalysis', { data: { wrongID, note, options } });

export const isDone = ({ aqid }: WrongDetail['reviewedExercise'][number]) => aqid !== undefined && String(aqid) !== '0';
