import { registerSender } from '@/core/outbox';
import { chatSender } from '@/features/messages/chat/chatSender';

/** Registers the tutor chat's outbox sender. Call it when the app starts, because messages may be waiting in the outbox. */
export const registerTutorChat = () =>
  registerSender(
    'tutorChat',
    chatSender(async () => (await import('./tutorChat')).sendToTutor),
  );
