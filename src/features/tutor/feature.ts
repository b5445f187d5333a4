/*
 * Declares two tutor states with screens loaded on demand; importing this module also registers
 * the tutor chat, before either screen is opened.
 */
import type { Screens } from '@/core/navigation';
import { registerTutorChat } from './registerTutorChat';

const states = {
  'main.tutor': '/tutor',
  'main.tutorSendMsg': '/tutorSendMsg?uid&name&avatar',
} as const;

const screens: Screens<typeof states> = {
  'main.tutor': () => import('./TutorScreen.vue'),
  'main.tutorSendMsg': () => import('./TutorChatScreen.vue'),
};

registerTutorChat();

export const tutor = { states, screens, uncached: ['main.tutor'] };
