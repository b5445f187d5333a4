import type { Screens } from '@/core/navigation';

const states = {
  'main.teaStudyTrack': '/teaStudyTrack',
  'main.teaStudyTrackPerson': '/teaStudyTrackPerson',
} as const;

const screens: Screens<typeof states> = {
  'main.teaStudyTrack': () => import('./ClassTrackScreen.vue'),
  'main.teaStudyTrackPerson': () => import('./StudentListScreen.vue'),
};

/** How a class does in one subject over some time, for its teachers. */
export const classTrack = { states, screens };
