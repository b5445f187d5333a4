import type { ID } from '@/core/requests';
import { Mastery, type CourseSection } from '@/features/academy/reviewCourse/api';

/**
 * Returns the route parameters for a section of a chapter. `isFinish` makes the screen load the section's progress
 * within that chapter; it is set for past chapters, and for the last section once that is learnt.
 */
export function sectionPlace(scheduleID: ID, sections: Pick<CourseSection, 'tagID'>[], section: Pick<CourseSection, 'tagID' | 'status' | 'scoreRate'>, isPast = false) {
  const isLearnt = section.status === Number(Mastery.mastered) || Boolean(section.scoreRate);
  const endsChapter = isLearnt && section.tagID === sections.at(-1)?.tagID;
  return { tagID: section.tagID, scheduleID, status: section.status, isFinish: isPast || endsChapter ? 1 : undefined };
}
