import { useWayOn } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { practise } from '@/features/practice/practise';
import { beginTest, StageType } from '@/features/reviewCourse/api';
import { useCoursePractice } from '@/features/reviewCourse/practice/useCoursePractice';
import { pupil, showFailureOrOffer } from '@/kits/pupil';

/** What belongs to a task goes under this number on the platform. */
export const taskSchedule = 1;
/** The stage in which the points of a chapter are practised. */
export const strengtheningStage = 3;

const modules = { assessment: 100, section: 102, synthesis: 103 };

/** For a screen's set-up: the practices of a chapter's stages, beside those of its steps. */
export function useTaskPractice() {
  const { isHere } = useWayOn();

  async function begin(module: number, exercises: Promise<unknown>) {
    try {
      const data = await usePrompt().loading.during(exercises);
      if (isHere()) await practise(module, data);
    } catch (error) {
      await showFailureOrOffer(error);
    }
  }

  return {
    ...useCoursePractice(),
    startTest: (scheduleID: ID, type: number) =>
      begin(type === Number(StageType.assessment) ? modules.assessment : modules.synthesis, beginTest(scheduleID, type)),
    practiseSection: (taskScheduleID: ID, tagID: ID) =>
      begin(modules.section, pupil.request.jsonp('passer/study', { tagID, taskScheduleID, scheduleType: taskSchedule }).then(({ data }) => data)),
  };
}
