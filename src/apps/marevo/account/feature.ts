import type { Screens } from '@/core/navigation';

/** In these URLs, `uid` names the child to edit. Without it, the screen edits the parent's own account. */
const states = {
  'main.personInfo': '/personInfo',
  'main.setName': '/setName?type&name&uid',
  'main.setEmailOrPhone': '/setEmailOrPhone?type&force&uid',
  'main.confirmPhone': '/confirmPhone?next&reset&classID&index&type',
} as const;

const screens: Screens<typeof states> = {
  'main.personInfo': () => import('./AccountScreen.vue'),
  'main.setName': () => import('./NameScreen.vue'),
  'main.setEmailOrPhone': () => import('./ContactScreen.vue'),
  'main.confirmPhone': () => import('./ConfirmPhoneScreen.vue'),
};

export const account = { states, screens };
