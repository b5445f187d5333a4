/*
 * Declares the routes of the message screens, loads each screen on demand, and registers the
 * sender for one-to-one chats as soon as the module is imported.
 */
import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import { createChatSender } from '@/features/messages/chat/createChatSender';

const states = {
  'main.systemMessage': '/systemMessage',
  'main.systemLook': '/systemLook/:id',
  'main.contactDetail': '/contactDetail/:uid',
  'main.sendMsg': '/sendMsg?uid&name&avatar',
  'main.homeworkTalk': '/homeworkTalk?assignmentID&classID&type',
} as const;

const screens: Screens<typeof states> = {
  'main.systemMessage': () => import('./SystemMessagesScreen.vue'),
  'main.systemLook': () => import('./SystemMessageScreen.vue'),
  'main.contactDetail': () => import('./ContactScreen.vue'),
  'main.sendMsg': () => import('./PeerChatScreen.vue'),
  'main.homeworkTalk': () => import('./HomeworkTalkScreen.vue'),
};

// The name must equal the `sender` of the chats that `peerChat` creates. The import inside the
// function delays loading `sendToPerson` and its dependencies until the sender needs them.
registerSender(
  'peerChat',
  createChatSender(async () => (await import('./peerChat')).sendToPerson),
);

/** System messages, contacts and chats between teachers, pupils and parents. */
export const messages = { states, screens, uncached: ['main.sendMsg'], inner: ['main.sendMsg'] };
