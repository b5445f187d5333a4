import type { Screens } from '@/core/navigation';

const states = {
  'main.studyRecord': '/studyRecord',
  'main.studyImprove': '/studyImprove',
  'main.myStudyRecord': '/myStudyRecord',
  'main.srList': '/srList?type&tagID',
} as const;

const screens: Screens<typeof states> = {
  'main.studyRecord': () => import('./RecentScreen.vue'),
  'main.studyImprove': () => import('./VideosScreen.vue'),
  'main.myStudyRecord': () => import('./KindsScreen.vue'),
  'main.srList': () => import('./RecordListScreen.vue'),
};

/** The pupil's study records and recommended videos. */
export const records = { states, screens };
