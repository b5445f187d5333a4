import type { Screens } from '@/core/navigation';

const states = {
  'main.hasChild': '/hasChild',
} as const;

const screens: Screens<typeof states> = {
  'main.hasChild': () => import('./AddChildScreen.vue'),
};

export const addChild = { states, screens };
