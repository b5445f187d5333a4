import type { Screens } from '@/core/navigation';

const states = {
  'main.ias': '/ias?src&type&typeID&scheduleID&eid',
  'main.iasExamDetail': '/iasExamDetail?aeid&value&scheduleID&typeID&finishStatus',
} as const;

const screens: Screens<typeof states> = {
  'main.ias': () => import('./PhotoScreen.vue'),
  'main.iasExamDetail': () => import('./MarkedPaperScreen.vue'),
};

/** Screens for photographing the printed answer sheet of the pupil's task and for viewing how it was marked. */
export const photoMarking = { states, screens, uncached: ['main.ias'] };
