import type { Screens } from '@/core/navigation';

const states = {
  'main.systemMessage': '/systemMessage',
  'main.systemLook': '/systemLook/:id',
} as const;

const screens: Screens<typeof states> = {
  'main.systemMessage': () => import('./MessageListScreen.vue'),
  'main.systemLook': () => import('./MessageScreen.vue'),
};

export const systemMessages = { states, screens, followsPupil: Object.keys(states) };
