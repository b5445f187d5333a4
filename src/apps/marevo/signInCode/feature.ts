import type { Screens } from '@/core/navigation';

const states = {
  'main.dvCode': '/dvCode',
} as const;

const screens: Screens<typeof states> = {
  'main.dvCode': () => import('./SignInCodeScreen.vue'),
};

export const signInCode = { states, screens };
