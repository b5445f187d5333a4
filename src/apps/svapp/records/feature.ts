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

/** What the pupil has studied, and videos that help with it. */
export const records = { states, screens };
