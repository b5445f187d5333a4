import type { Screens } from '@/core/navigation';

const states = {
  'main.jvtHome': '/jvtHome',
} as const;

const screens: Screens<typeof states> = {
  'main.jvtHome': () => import('./SchoolEntryScreen.vue'),
};

/** The landing screen for parents who come from the school's own product. */
export const schoolEntry = { states, screens };
