import { useScreenNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { openPractice } from '@/features/academy/practice/openPractice';
import { beginTest, Mastery, type CourseSection } from '@/features/academy/reviewCourse/api';
import { useCoursePractice } from '@/features/academy/reviewCourse/practice/useCoursePractice';
import { pupil, showFailureOrOffer } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { isAdmitted } from '../membership';
import { ChapterStage } from './chapter';

/** The `scheduleType` sent with requests about the pupil's task, which is the chapter being studied. */
export const taskSchedule = 1;

const modules = {
  assessment: PracticeModule.unit,
  section: PracticeModule.taskPoints,
  synthesis: PracticeModule.taskTest,
};

/** Extends `useCoursePractice` with the practices of a chapter's stages. Call this in a screen's setup. */
export function useTaskPractice() {
  const { isHere, go } = useScreenNavigation();

  async function begin(module: number, taskScheduleID: ID, exercises: Promise<unknown>, how?: GoOptions) {
    try {
      const data = await usePrompt().loading.toOpen(exercises);
      // Pass the chapter's id as `taskScheduleID`, because the report needs it and the
      // exercises may have a different `scheduleID` of their own.
      if (isHere()) await openPractice(module, { ...(data as object), taskScheduleID }, how);
    } catch (error) {
      await showFailureOrOffer(error);
    }
  }

  const startTest = (scheduleID: ID, type: number, how?: GoOptions) =>
    begin(
      type === Number(ChapterStage.assessment) ? modules.assessment : modules.synthesis,
      scheduleID,
      beginTest(scheduleID, type),
      how,
    );

  const practiseSection = (scheduleID: ID, tagID: ID, how?: GoOptions) =>
    begin(
      modules.section,
      scheduleID,
      pupil.request
        .jsonp('passer/study', { tagID, taskScheduleID: scheduleID, scheduleType: taskSchedule })
        .then(({ data }) => data),
      how,
    );

  return {
    ...useCoursePractice(),
    startTest,
    practiseSection,

    /** Starts the practice on a section's knowledge points. If the section is already mastered, opens its report instead. */
    strengthen: (scheduleID: ID, { tagID, status, aeid }: CourseSection, how?: GoOptions) =>
      status === Number(Mastery.mastered) && aeid !== undefined
        ? go('main.sectionReport', { scheduleID, aeid, type: ChapterStage.strengthening }, how)
        : practiseSection(scheduleID, tagID, how),

    /** Starts the final test, or opens its report if `aeid` is given. */
    async openLastTest(scheduleID: ID, aeid?: ID, how?: GoOptions) {
      if (!(await isAdmitted())) return;
      if (aeid === undefined) await startTest(scheduleID, ChapterStage.synthesis, how);
      else await go('main.sectionReport', { scheduleID, aeid, type: ChapterStage.synthesis }, how);
    },
  };
}
