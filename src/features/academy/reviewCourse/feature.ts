import type { Screens } from '@/core/navigation';
import { reviewCourseOptions, type ReviewCourseOptions } from './options';

const states = {
  'main.thematicUnit': '/thematicUnit?scheduleID&typeID&aeid',
  'main.thematicDetails': '/thematicDetails?title&scheduleID&aeid&scheduleType',
  'main.topicList': '/topicList?tagID',
  'main.sprintChapter': '/sprintChapter?tagID',
  'main.consolidationExercise': '/consolidationExercise?tagID&scheduleID&status&stype&isCourseSprint',
  'main.summary': '/summary?data',
  'main.reviewDetail': '/reviewDetail?tagID&type&module&time&scheduleType&scheduleID',
  'main.sectionReport': '/sectionReport?tagID&scheduleID&scheduleType',
  'main.studySituation': '/studySituation?scheduleID&aeid&type&scheduleType',
  'main.synthesisReport': '/synthesisReport?scheduleID&aeid&type',
} as const;

const screens: Screens<typeof states> = {
  'main.thematicUnit': () => import('./UnitListScreen.vue'),
  'main.thematicDetails': () => import('./UnitScreen.vue'),
  'main.topicList': () => import('./TopicListScreen.vue'),
  'main.sprintChapter': () => import('./ChapterListScreen.vue'),
  'main.consolidationExercise': () => import('./SectionScreen.vue'),
  'main.summary': () => import('./VideoStepScreen.vue'),
  'main.reviewDetail': () => import('./PracticeReportScreen.vue'),
  'main.sectionReport': () => import('./SectionReportScreen.vue'),
  'main.studySituation': () => import('./AssessmentReportScreen.vue'),
  'main.synthesisReport': () => import('./SynthesisReportScreen.vue'),
};

/**
 * The review course. Each of its parts has units, each unit has sections, and a
 * section is learnt in steps such as videos and practices.
 */
export function reviewCourse(options: ReviewCourseOptions) {
  reviewCourseOptions.choose(options);
  return { states, screens };
}
