import type { ID } from '@/core/requests';
import { Mastery, type CourseSection } from '@/features/reviewCourse/api';

/**
 * The address of a section's steps, as one of a chapter's. Once the last one is mastered,
 * the platform tells of it as it was learnt in that chapter; of past chapters always.
 */
export function sectionPlace(scheduleID: ID, sections: Pick<CourseSection, 'tagID'>[], section: Pick<CourseSection, 'tagID' | 'status'>, isPast = false) {
  const endsChapter = section.status === Number(Mastery.mastered) && section.tagID === sections.at(-1)?.tagID;
  return { tagID: section.tagID, scheduleID, status: section.status, isFinish: isPast || endsChapter ? 1 : undefined };
}
