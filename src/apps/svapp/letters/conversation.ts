import { ref } from 'vue';
import type { ID } from '@/core/requests';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/chatSender';
import { messageTypes } from '@/features/messages/tutor/api';
import { getConversation, sendLetter } from './api';

/** The letters between the pupil and somebody, and that person's name once it is known. */
export function conversationWith(uid: ID) {
  const name = ref('');
  const chat: Chat<ID> = {
    name: `letters-${uid}`,
    sender: 'letters',
    to: uid,
    async load(held) {
      // They come all at once.
      if (held.length) return { messages: [] };
      const messages = await getConversation(uid);
      name.value = messages.find(({ isOwn }) => !isOwn)?.name ?? name.value;
      return { messages };
    },
  };
  return { name, chat };
}

export const postLetter: Post<ID> = async ({ kind, to }, value) => {
  await sendLetter({ receiveID: to }, messageTypes[kind], value);
  return {};
};
