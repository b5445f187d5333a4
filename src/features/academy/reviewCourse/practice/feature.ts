import type { Screens } from '@/core/navigation';

const states = {
  'main.knowledgeReview': '/knowledgeReview?data',
  'main.strengthenReport': '/strengthenReport?aeid&scheduleType&tagID&scheduleID&module',
} as const;

const screens: Screens<typeof states> = {
  'main.knowledgeReview': () => import('./KnowledgeScreen.vue'),
  'main.strengthenReport': () => import('./PointReportScreen.vue'),
};

/** What only those see who work through the review course. */
export const courseWork = { states, screens };
