import type { Screens } from '@/core/navigation';
import { tutorOptions } from './options';
import { registerTutorChat } from './registerTutorChat';

const tutorScreen = () => import('./TutorScreen.vue');
const chatScreen = () => import('./TutorChatScreen.vue');

registerTutorChat();

const states = { 'main.tutor': '/tutor', 'main.tutorSendMsg': '/tutorSendMsg?uid&name&avatar' } as const;
const screens: Screens<typeof states> = { 'main.tutor': tutorScreen, 'main.tutorSendMsg': chatScreen };

/** Tutor feature for an app that has other chats too, so that the tutor chat needs its own state name. */
export function tutor() {
  tutorOptions.choose({ chat: 'main.tutorSendMsg' });
  return { states, screens, uncached: ['main.tutor'], inner: ['main.tutorSendMsg'] };
}

const ownStates = { 'main.tutor': '/tutor', 'main.sendMsg': '/sendMsg?uid&name&avatar' } as const;
const ownScreens: Screens<typeof ownStates> = { 'main.tutor': tutorScreen, 'main.sendMsg': chatScreen };

/** Tutor feature for a pupil's app, where the tutor is the only chat. */
export function ownTutor() {
  tutorOptions.choose({ chat: 'main.sendMsg', refreshes: true });
  return { states: ownStates, screens: ownScreens, inner: ['main.sendMsg'] };
}
