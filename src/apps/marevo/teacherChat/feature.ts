import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import { createChatSender } from '@/features/messages/chat/createChatSender';

const states = {
  'main.sendMsg': '/sendMsg?classId&uid&name&host&type&dialogueID',
} as const;

const screens: Screens<typeof states> = {
  'main.sendMsg': () => import('./TeacherChatScreen.vue'),
};

registerSender(
  'teacherChat',
  createChatSender(async () => (await import('./dialogue')).sendToTeacher),
);

export const teacherChat = { states, screens };
