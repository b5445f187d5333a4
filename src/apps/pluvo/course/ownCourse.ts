import { link } from '@/core/navigation';
import type { ReviewCourseOptions } from '@/features/academy/reviewCourse/options';
import { useCoursePractice } from '@/features/academy/reviewCourse/practice/useCoursePractice';
import { DiagnosisType } from './api';

/**
 * Pluvo's options for the shared review course screens. `practice` is set because in Pluvo
 * the pupil does the exercises, rather than only viewing results.
 */
export const ownCourse: ReviewCourseOptions = {
  comparedBy: 'siteRank',
  practice: {
    use: useCoursePractice,
    ways: {
      diagnosis: ({ scheduleID, isRepeated }) =>
        link('main.assessmentStart', { scheduleID, typeID: isRepeated ? DiagnosisType.repeated : DiagnosisType.first }),
      scoring: (aeid) => link('main.stuTestSelf', { aeid, type: 'assessment' }),
      plan: ({ scheduleID, aeid, isSprint }) =>
        link('main.studyPlan', { scheduleID, aeid, type: Number(Boolean(isSprint)) }),
      wrongQuestions: (scheduleID) => link('main.wrongExer', { sceneValue: scheduleID, scheduleType: 2 }),
    },
  },
};
