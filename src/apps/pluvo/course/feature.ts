import type { Screens } from '@/core/navigation';

const states = {
  'main.assessmentStart': '/assessmentStart?scheduleID&typeID',
  'main.courseDetail': '/courseDetail?aeid&scheduleID',
} as const;

const screens: Screens<typeof states> = {
  'main.assessmentStart': () => import('./DiagnosisStartScreen.vue'),
  'main.courseDetail': () => import('./DiagnosisChoiceScreen.vue'),
};

/** Screens for choosing and starting the diagnostic test with which the review course begins. */
export const diagnosis = { states, screens };
