import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { courseSection } from '@/features/academy/reviewCourse/api';
import { pupil } from '@/kits/pupil';

const mathematics = 2;

/** The study targets that a pupil can choose from. A target is a course, made up of chapters. */
export const targetList = shape({
  textbook: listOf(shape({ scheduleID: id, name: text, subName: text, current: flag })),
});

/** The chapters of the pupil's course. A chapter's `status` is 0 not started, 1 finished or 2 in progress. */
export const chapterList = shape({
  title: text,
  chapterList: listOf(shape({ scheduleID: id, title: text, status: number })),
});
export type Chapters = Clean<typeof chapterList>;

const ask = (action: string, params: object = {}) => pupil.request.jsonp(`task/${action}`, { ...params });

export const getTargets = async () => dataOf(targetList, await ask('targetList', { subjectID: mathematics })).textbook;
export const setTarget = (scheduleID: ID) => ask('setTarget', { scheduleID });
export const getChapters = async () => dataOf(chapterList, await ask('ChapterList'));

/** The report on a strengthening practice, which covers the knowledge points of one section. */
export const strengthenedSection = maybe(
  shape({ aeid: maybeId, scoreRate: number, weak: maybe(listOf(courseSection)) }),
);
export type StrengthenedSection = NonNullable<Clean<typeof strengthenedSection>>;
export const getStrengthenedSection = async (scheduleID: ID, aeid?: ID) =>
  dataOf(strengthenedSection, await ask('enhanceReport', { scheduleID, aeid }));

/** The sections that a chapter's assessment recommends for review. */
export const reviewPlan = maybe(
  shape({ title: maybeText, scoreRate: maybeNumber, rank: number, weak: listOf(courseSection) }),
);
export type ReviewPlan = NonNullable<Clean<typeof reviewPlan>>;
export const getReviewPlan = async (scheduleID?: ID) => dataOf(reviewPlan, await ask('reviewProgram', { scheduleID }));
