import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import { createChatSender } from '@/features/messages/chat/createChatSender';

const states = { 'main.tutorComment': '/tutorComment?id' } as const;

const screens: Screens<typeof states> = { 'main.tutorComment': () => import('./CommentScreen.vue') };

registerSender(
  'tutorChat',
  createChatSender(async () => (await import('./api')).sendToTutor),
);

/** The tutor's comments on a chapter. The chat itself is a tab of the home screen. */
export const tutor = { states, screens };
