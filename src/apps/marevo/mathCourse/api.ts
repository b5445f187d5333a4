import { dataOf, id, listOf, maybeNumber, number, shape, text, type Clean } from '@/core/requests';
import { requestPV, useFamily } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';

const read = (route: string) => requestPV.jsonp(route, { uid: useFamily().childS?.uid });

export enum ProgressState {
  open,
  finished,
}

/** A knowledge point. Its `status` is 0 if not begun, 1 if finished, and anything else if in progress. */
const point = shape({ name: text, status: number });
const part = shape({ done: number, total: number, tags: listOf(point) });
export const reviewReply = shape({ records: listOf(part) });
export const pointReply = shape({ done: number, total: number, records: listOf(point) });
export type CoursePart = Clean<typeof part>;

const pointRoutes: Record<number, string> = {
  [PracticeModule.examPoint]: 'study/getTagTest',
  [PracticeModule.checkAndFill]: 'study/getAssessmentTest',
};

/** Loads the progress of each part of a course. `type` is a `PracticeModule`. Only the exam review course has more than one part. */
export async function getProgress(type: number): Promise<CoursePart[]> {
  const route = pointRoutes[type];
  if (!route) return dataOf(reviewReply, await read('study/getReviewTest')).records;
  const { records, ...progress } = dataOf(pointReply, await read(route));
  return records.length ? [{ ...progress, tags: records }] : [];
}

export const resultList = shape({
  total: number,
  /** The results. In each, `value` is the id of its report and `used` is the time taken in seconds. */
  records: listOf(shape({ name: text, date: maybeNumber, score: number, value: id, used: number })),
});
export type Results = Clean<typeof resultList>;

export const getExerciseResults = async () => dataOf(resultList, await read('study/getExerTypeTest'));
export const getMockExams = async () => dataOf(resultList, await read('study/getExamTest'));

export enum Expiry {
  running,
  expired,
  notBought,
}

export const textbookCourses = listOf(
  shape({ cover: text, textBookName: text, done: number, total: number, expire: maybeNumber, expireStatus: number }),
);
export type TextbookCourse = Clean<typeof textbookCourses>[number];

export const getTextbookCourses = async () => dataOf(textbookCourses, await read('study/getTeachCourse'));

/** Rounds down, so that 100 means complete. Returns 0 if `total` is 0. */
export const percentOf = ({ done, total }: { done: number; total: number }) =>
  total ? Math.trunc((done / total) * 100) : 0;
