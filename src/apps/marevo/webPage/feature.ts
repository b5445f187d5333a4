import type { Screens } from '@/core/navigation';

const states = {
  'main.commonIframe': '/commonIframe?url&title',
} as const;

const screens: Screens<typeof states> = {
  'main.commonIframe': () => import('./WebPageScreen.vue'),
};

export const webPage = { states, screens, uncached: ['main.commonIframe'] };
