import type { Screens } from '@/core/navigation';

const states = {
  'main.ias': '/ias?src&type&typeID&scheduleID&eid',
  'main.iasExamDetail': '/iasExamDetail?aeid&value&scheduleID&typeID&finishStatus',
} as const;

const screens: Screens<typeof states> = {
  'main.ias': () => import('./PhotoScreen.vue'),
  'main.iasExamDetail': () => import('./MarkedPaperScreen.vue'),
};

/** Printed answer sheets of the pupil's task are photographed and marked. */
export const photoMarking = { states, screens, uncached: ['main.ias'] };
