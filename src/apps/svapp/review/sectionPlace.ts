import type { ID } from '@/core/requests';
import { Mastery, type CourseSection } from '@/features/academy/reviewCourse/api';

/**
 * The address of a section's steps, as one of a chapter's. Once the last one is learnt,
 * the platform tells of it as it was learnt in that chapter; of past chapters always.
 */
export function sectionPlace(scheduleID: ID, sections: Pick<CourseSection, 'tagID'>[], section: Pick<CourseSection, 'tagID' | 'status' | 'scoreRate'>, isPast = false) {
  const isLearnt = section.status === Number(Mastery.mastered) || Boolean(section.scoreRate);
  const endsChapter = isLearnt && section.tagID === sections.at(-1)?.tagID;
  return { tagID: section.tagID, scheduleID, status: section.status, isFinish: isPast || endsChapter ? 1 : undefined };
}
