import type { Screens } from '@/core/navigation';

const states = {
  'main.msgCenter': '/msgCenter',
  'main.msgSystemList': '/msgSystemList',
} as const;

const open = () => import('./MessageCentreScreen.vue');
const screens: Screens<typeof states> = { 'main.msgCenter': open, 'main.msgSystemList': open };

/** Feature for the pupils' message centre. The platform sends no messages yet. */
export const messageCentre = { states, screens };
