import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import { chatSender } from '@/features/messages/chat/chatSender';

const states = { 'main.tutorComment': '/tutorComment?id' } as const;

const screens: Screens<typeof states> = { 'main.tutorComment': () => import('./CommentScreen.vue') };

registerSender('tutorChat', chatSender(async () => (await import('./api')).sendToTutor));

/** What the tutor says of a chapter; the conversation is a tab of the home. */
export const tutor = { states, screens };
