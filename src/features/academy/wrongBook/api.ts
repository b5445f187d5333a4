import { dataOf, id, listOf, maybe, maybeId, number, shape, text, type Clean, type Params } from '@/core/requests';
import type { DateValue } from '@/core/text/time';
import { requestPV } from '@/kits/pupil';

const date = maybe<DateValue, string | number>((value) => value as DateValue);

/** A wrongly answered exercise. `text` is the question, as HTML; `from` names where it was answered. */
const wrongExercise = shape({ wrongID: maybeId, text, date, from: text });
export type WrongExercise = Clean<typeof wrongExercise>;

export const wrongExercises = shape({
  /** Counts of wrong answers. `total` counts only the unreviewed ones, `reviewed` the others. */
  situation: shape({ total: number, reviewed: number }),
  wrong: listOf(wrongExercise),
  /** The subjects that have wrong answers. */
  subjects: listOf(shape({ id, title: text })),
});
export type WrongExercises = Clean<typeof wrongExercises>;

export const getWrongExercises = async (isReviewed: boolean, wanted: Params) =>
  dataOf(wrongExercises, await requestPV.jsonp('study/wrong', { reviewed: isReviewed ? 2 : 1, ...wanted }));
