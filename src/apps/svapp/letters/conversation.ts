import { ref } from 'vue';
import type { ID } from '@/core/requests';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/createChatSender';
import { messageTypes } from '@/features/messages/tutor/api';
import { getConversation, sendLetter } from './api';

/** Returns the chat with another user, and a ref to that user's name, which is set once the letters are loaded. */
export function conversationWith(uid: ID) {
  const name = ref('');
  const chat: Chat<ID> = {
    name: `letters-${uid}`,
    sender: 'letters',
    to: uid,
    async load(held) {
      // The first request returns the whole conversation, so there are no older letters to load.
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
