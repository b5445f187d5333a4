import { ref } from 'vue';
import { on } from '@/core/events';
import { useMySocket } from '@/core/push/mySocket';
import { sameId, type ID } from '@/core/requests';
import { useUser } from '@/core/session';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/createChatSender';
import { getMessage, getMessages, kinds, postMessage } from './api';

/** Creates the parent's chat with a teacher. Also returns `peer`, a ref with the teacher's name that is updated when messages load. */
export function dialogueWith(dialogueID: ID, name = '') {
  const peer = ref(name);
  const chat: Chat<ID> = {
    name: `teacher-${dialogueID}`,
    sender: 'teacherChat',
    to: dialogueID,

    async load(held) {
      const page = await getMessages(dialogueID, held);
      peer.value = page.peer || peer.value;
      return page;
    },

    listen(take, refresh) {
      const stops = [
        useMySocket().listen('connect', refresh),
        on('message.chatMessageReceive', async ({ dialogueID: where, _id }) => {
          if (!sameId(where, dialogueID)) return;
          const message = await getMessage(dialogueID, _id).catch(() => undefined);
          if (message) take(message);
        }),
      ];
      return () => stops.forEach((stop) => stop());
    },
  };
  return { peer, chat };
}

export const sendToTeacher: Post<ID> = async ({ kind, duration, date, to }, value) => {
  const { info, user } = useUser();
  const messageType = kinds.indexOf(kind);
  const length = duration !== undefined && { duration };
  const { systime } = await postMessage({
    dialogueID: to,
    userID: info?.uid,
    portrait: info?.portrait,
    date,
    status: 1,
    messageType,
    message: value,
    ...length,
    data: { type: messageType, value, ...length },
    ssk: user.ssk,
    sendID: info?.uid,
  });
  return { date: systime ?? date };
};
