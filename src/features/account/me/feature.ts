import type { Screens } from '@/core/navigation';

const states = {
  'main.msgCenter': '/msgCenter',
  'main.msgSystemList': '/msgSystemList',
} as const;

const open = () => import('./MessageCentreScreen.vue');
const screens: Screens<typeof states> = { 'main.msgCenter': open, 'main.msgSystemList': open };

/** Letters to pupils; the platform sends none yet. */
export const messageCentre = { states, screens };
