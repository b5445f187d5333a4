import { link, useScreenNavigation, type GoOptions, type Link } from '@/core/navigation';
import { sameId, type ID } from '@/core/requests';
import { openPractice } from '@/features/academy/practice/openPractice';
import { useBegin } from '@/features/academy/practice/useBegin';
import { beginTest, getStage, Mastery, type CourseSection } from '@/features/academy/reviewCourse/api';
import { useCoursePractice } from '@/features/academy/reviewCourse/practice/useCoursePractice';
import { pupil } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { isAdmitted } from '../membership';
import { ChapterStage, resultOf } from './chapter';

/** The `scheduleType` sent with requests about the pupil's task, which is the chapter being studied. */
export const taskSchedule = 1;

const modules = {
  assessment: PracticeModule.unit,
  section: PracticeModule.taskPoints,
  synthesis: PracticeModule.taskTest,
};

type Section = Pick<CourseSection, 'tagID'> & Partial<CourseSection>;

const usualReport = (scheduleID: ID, aeid: ID, type: number): Link =>
  link('main.sectionReport', { scheduleID, aeid, type });

/**
 * Extends `useCoursePractice` with the practices of a chapter's stages. `testReport` returns the link to a finished test's
 * report. Call this in a screen's setup.
 */
export function useTaskPractice(testReport = usualReport) {
  const { go, open } = useScreenNavigation();
  const begin = useBegin();

  const startTest = (scheduleID: ID, type: number, how?: GoOptions) =>
    begin(getStage(scheduleID, type), (test) => {
      const aeid = resultOf(test);
      if (aeid !== undefined) return open(testReport(scheduleID, aeid, type), how);
      const module = type === Number(ChapterStage.assessment) ? modules.assessment : modules.synthesis;
      return begin(beginTest(scheduleID, type), (exercises) => openPractice(module, exercises, how));
    });

  function openSection(scheduleID: ID, { tagID, status, aeid }: Section, how?: GoOptions) {
    if (status === Number(Mastery.mastered) && aeid !== undefined)
      return go('main.sectionReport', { scheduleID, aeid, type: ChapterStage.strengthening }, how);
    const place = { tagID, taskScheduleID: scheduleID, scheduleType: taskSchedule };
    // Pass the chapter's id on, because the report needs it and the exercises may have a different `scheduleID`.
    return begin(pupil.request.jsonp('passer/study', place), ({ data }) =>
      openPractice(modules.section, { ...(data as object), taskScheduleID: scheduleID }, how),
    );
  }

  return {
    ...useCoursePractice(),
    startTest,

    /** Starts the practice on a section's knowledge points. If the section is already mastered, opens its report instead. */
    strengthen: (scheduleID: ID, section: Section, how?: GoOptions) =>
      section.status === Number(Mastery.mastered)
        ? openSection(scheduleID, section, how)
        : begin(getStage(scheduleID, ChapterStage.strengthening), (stage) =>
            openSection(scheduleID, stage?.list.find(({ tagID }) => sameId(tagID, section.tagID)) ?? section, how),
          ),

    /** Starts the final test, or opens its report if `aeid` is given. */
    async openLastTest(scheduleID: ID, aeid?: ID, how?: GoOptions) {
      if (!(await isAdmitted())) return;
      if (aeid === undefined) await startTest(scheduleID, ChapterStage.synthesis, how);
      else await open(testReport(scheduleID, aeid, ChapterStage.synthesis), how);
    },
  };
}
