import type { Screens } from '@/core/navigation';

const states = {
  'main.assessmentStart': '/assessmentStart?scheduleID&typeID',
  'main.courseDetail': '/courseDetail?aeid&scheduleID',
} as const;

const screens: Screens<typeof states> = {
  'main.assessmentStart': () => import('./DiagnosisStartScreen.vue'),
  'main.courseDetail': () => import('./DiagnosisChoiceScreen.vue'),
};

/** The way into the review course: a diagnosis. */
export const diagnosis = { states, screens };
