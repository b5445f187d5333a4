import type { Screens } from '@/core/navigation';

const states = {
  'main.knowledgeReview': '/knowledgeReview?data',
  'main.strengthenReport': '/strengthenReport?aeid&scheduleType&tagID&scheduleID&module',
} as const;

const screens: Screens<typeof states> = {
  'main.knowledgeReview': () => import('./KnowledgeScreen.vue'),
  'main.strengthenReport': () => import('./PointReportScreen.vue'),
};

/** The review course's screens that only pupils see. */
export const courseWork = { states, screens };
