import { registerSender } from '@/core/outbox';
import { chatSender } from '@/features/messages/chat/chatSender';

/** For the start of every app with a tutor chat: messages may be waiting. */
export const registerTutorChat = () =>
  registerSender('tutorChat', chatSender(async () => (await import('./tutorChat')).sendToTutor));
