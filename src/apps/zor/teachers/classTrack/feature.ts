import type { Screens } from '@/core/navigation';

const states = {
  'main.teaStudyTrack': '/teaStudyTrack',
  'main.teaStudyTrackPerson': '/teaStudyTrackPerson',
} as const;

const screens: Screens<typeof states> = {
  'main.teaStudyTrack': () => import('./ClassTrackScreen.vue'),
  'main.teaStudyTrackPerson': () => import('./StudentListScreen.vue'),
};

/** Shows teachers a class's performance in one subject over a period. */
export const classTrack = { states, screens };
