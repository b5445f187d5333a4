import type { Screens } from '@/core/navigation';

const states = {
  'main.do': '/do?examID&aeid&pAeid&tagID&type&exerData&sceneID&taskRecordID',
} as const;

const screens: Screens<typeof states> = {
  'main.do': () => import('./PaperScreen.vue'),
};

export const papers = { states, screens, uncached: ['main.do'] };
