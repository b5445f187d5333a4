import type { Screens } from '@/core/navigation';

const states = {
  'main.point': '/point',
  'main.oppoCuteResult': '/oppoCuteResult?assessmentid',
  'main.selfDiagReport': '/selfDiagReport?aeid&isNew',
} as const;

const screens: Screens<typeof states> = {
  'main.point': () => import('./PointListScreen.vue'),
  'main.oppoCuteResult': () => import('./TreatmentScreen.vue'),
  'main.selfDiagReport': () => import('./StageReportScreen.vue'),
};

/** Screens that find the pupil's gaps in each knowledge point of the course, and fill them with practice. */
export const points = { states, screens };
