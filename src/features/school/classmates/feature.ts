import type { Screens } from '@/core/navigation';

const states = {
  'main.lookMateAnswer': '/lookMateAnswer?classID&teachingID&assignmentItemID&examID&itemID&isIAS&itemType',
} as const;

const screens: Screens<typeof states> = { 'main.lookMateAnswer': () => import('./ClassmatesScreen.vue') };

export const classmates = { states, screens };
