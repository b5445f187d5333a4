import { dataOf, listOf, maybe, number, shape, text, type Clean } from '@/core/requests';
import type { DateValue } from '@/core/text/time';
import { pupil, requestPV } from '@/kits/pupil';

const date = maybe<DateValue, string | number>((value) => value as DateValue);

export const wrongExercises = shape({
  /** How many wait for a review, and how many have had one. */
  situation: shape({ total: number, reviewed: number }),
  /** `text` is markup. */
  wrong: listOf(shape({ text, date, from: text })),
});
export type WrongExercises = Clean<typeof wrongExercises>;

export const getWrongExercises = async (isReviewed: boolean, start: number, len: number) =>
  dataOf(wrongExercises, await requestPV.jsonp('study/wrong', {
    uid: pupil.uid, reviewed: isReviewed ? 2 : 1, start, len, wrongInt: 1,
  }));
