import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import { createChatSender } from '@/features/messages/chat/createChatSender';

const states = {
  'main.msgCenter': '/msgCenter',
  'main.msgSystemList': '/msgSystemList',
  'main.msgSystemDet': '/msgSystemDet/:id',
  'main.inboxList': '/inboxList',
  'main.inboxMsgDet': '/inboxMsgDet?type&uid&id&name',
  'main.sendMessage': '/sendMessage',
} as const;

const screens: Screens<typeof states> = {
  'main.msgCenter': () => import('./CentreScreen.vue'),
  'main.msgSystemList': () => import('./SystemMessagesScreen.vue'),
  'main.msgSystemDet': () => import('./SystemMessageScreen.vue'),
  'main.inboxList': () => import('./LettersScreen.vue'),
  'main.inboxMsgDet': () => import('./ConversationScreen.vue'),
  'main.sendMessage': () => import('./WriteScreen.vue'),
};

registerSender(
  'letters',
  createChatSender(async () => (await import('./conversation')).postLetter),
);

/** Screens for letters (private messages between academy users) and for the academy's system messages. */
export const letters = { states, screens, inner: ['main.inboxMsgDet'] };
