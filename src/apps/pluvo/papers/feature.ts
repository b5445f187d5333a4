import type { Screens } from '@/core/navigation';

const states = {
  'main.do': '/do?examID&aeid&pAeid&tagID&type&exerData&sceneID&taskRecordID',
  'main.examScan': '/examScan',
} as const;

const screens: Screens<typeof states> = {
  'main.do': () => import('./PaperScreen.vue'),
  'main.examScan': () => import('./ScanScreen.vue'),
};

export const papers = { states, screens, uncached: ['main.do'] };
