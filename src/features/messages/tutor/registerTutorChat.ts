import { registerSender } from '@/core/outbox';
import { createChatSender } from '@/features/messages/chat/createChatSender';

/** Registers the tutor chat's outbox sender. Call it when the app starts, because messages may be waiting in the outbox. */
export const registerTutorChat = () =>
  registerSender(
    'tutorChat',
    createChatSender(async () => (await import('./tutorChat')).sendToTutor),
  );
