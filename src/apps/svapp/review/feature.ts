import { link, useNavigation, type Screens } from '@/core/navigation';
import { reviewCourse } from '@/features/academy/reviewCourse/feature';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { isAdmitted } from '../membership';
import { shareProduct, type SharedPractice } from '../shareProduct';
import { sectionPlace } from './sectionPlace';
import { taskSchedule, useTaskPractice } from './useTaskPractice';

const toHome = () => link('main.home');

const shared = reviewCourse({
  comparedBy: 'beatUserRate',
  stepModule: PracticeModule.greatReview,
  share: (type, scheduleID, rate) => shareProduct(type as SharedPractice, scheduleID, rate),
  nextStep: '下一环节 ',
  namesPupil: true,
  sectionSchedule: taskSchedule,
  admits: isAdmitted,
  sectionLink: (scheduleID, sections, section) =>
    link(
      'main.consolidationExercise',
      sectionPlace(scheduleID, sections, section, useNavigation().state?.name === 'main.studyTotalReport'),
    ),
  practice: {
    use: useTaskPractice,
    ways: {
      // svapp doesn't have the review course's diagnosis, self-scoring and plan screens, so links to them open the home screen.
      diagnosis: toHome,
      scoring: toHome,
      plan: toHome,
      wrongQuestions: (scheduleID) =>
        link('main.incorrectExer', { sceneValue: scheduleID, scheduleType: taskSchedule }),
    },
  },
});

const states = {
  ...shared.states,
  'main.consolidationExercise': '/sectionSituation?tagID&scheduleID&list&status&stype&isCourseSprint&isFinish&isAlone',
  'main.baseSectionReport': '/baseSectionReport?scheduleID&isFinish&tagID&list',
  'main.sectionReport': '/sectionReport?scheduleID&aeid&type&tagID&scheduleType&aeids&list',
  'main.knowledgeReview': '/knowledgeReview?data',
  'main.changeSection': '/changeSection',
  'main.reviewPlan': '/reviewPlan?scheduleID',
} as const;

const sectionScreen = () => import('./SectionScreen.vue');

const screens: Screens<typeof states> = {
  ...shared.screens,
  'main.consolidationExercise': sectionScreen,
  'main.baseSectionReport': sectionScreen,
  'main.sectionReport': () => import('./ReportScreen.vue'),
  'main.reviewDetail': () => import('./PracticeReportScreen.vue'),
  'main.knowledgeReview': () => import('@/features/academy/reviewCourse/practice/KnowledgeScreen.vue'),
  'main.changeSection': () => import('./ChapterListScreen.vue'),
  'main.reviewPlan': () => import('./ReviewPlanScreen.vue'),
};

/** The learning steps of a chapter's sections, and the reports of its tests. */
export const review = { states, screens };
