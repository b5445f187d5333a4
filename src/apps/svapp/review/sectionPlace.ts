import type { ID } from '@/core/requests';
import { Mastery, type CourseSection } from '@/features/academy/reviewCourse/api';

export const isLearnt = ({ status, scoreRate }: Pick<CourseSection, 'status' | 'scoreRate'>) =>
  status === Number(Mastery.mastered) || Boolean(scoreRate);

/**
 * Returns the route parameters for the screen of a chapter's section. `list` holds the ids of `sections`, so that the
 * button for the next section stays within them. `isFinish` makes that screen load the pupil's progress within the chapter.
 * It is set if the chapter is a past one (`isPast`), or if this is the last section and the pupil has learnt it.
 */
export function sectionPlace(
  scheduleID: ID,
  sections: Pick<CourseSection, 'tagID'>[],
  section: Pick<CourseSection, 'tagID' | 'status' | 'scoreRate'>,
  isPast = false,
) {
  const endsChapter = isLearnt(section) && section.tagID === sections.at(-1)?.tagID;
  const list = sections.map(({ tagID }) => tagID).join();
  return {
    tagID: section.tagID,
    scheduleID,
    list,
    status: section.status,
    isFinish: isPast || endsChapter ? 1 : undefined,
  };
}
