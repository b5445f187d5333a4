import type { Screens } from '@/core/navigation';

const states = { 'single.welcomePage': '/welcomePage' } as const;

const screens: Screens<typeof states> = {
  'single.welcomePage': () => import('./WelcomeScreen.vue'),
};

export const welcome = { states, screens };
