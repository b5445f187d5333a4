import { dataOf, listOf, requestSV, sameId, shape, type ID } from '@/core/requests';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/createChatSender';
import { preview } from '@/features/messages/chat/message';
import { readMessage, tutorMessage } from '@/features/messages/tutor/api';
import { listenTo, sendToPeer, writer } from '@/features/messages/tutor/tutorChat';
import { noteChat, recentChats } from './recentChats';

const _host = 'BV_HOST';
const pageLength = 10;

export const peerHistory = shape({ list: listOf(tutorMessage) });

export interface Peer {
  uid: ID;
  name: string;
  portrait?: string;
}

/** Creates a one-to-one chat with a school contact. */
export const peerChat = (peer: Peer): Chat<Peer> => ({
  name: `peer-${peer.uid}`,
  sender: 'peerChat',
  to: peer,

  listen: (take, refresh) =>
    listenTo(peer.uid, _host)((message) => {
      take({ ...message, portrait: message.portrait ?? peer.portrait });
      noteChat({ ...peer, date: message.date, text: preview(message.kind, message.value) });
    }, refresh),

  async load(held) {
    const reply = await requestSV.jsonp('message/view', { _host, uid: peer.uid, start: held.length, len: pageLength });
    const own = writer().id;
    const messages = dataOf(peerHistory, reply).list.map((message) => ({
      ...readMessage(message, own),
      ...(!message.sendPortraits && { portrait: peer.portrait }),
    }));
    return { messages: messages.sort((one, other) => one.date - other.date), systime: reply.systime };
  },
});

/**
 * Loads a person's newest messages from the platform, and adds the last one to the recent chats. Those that are newer than
 * the chat's entry there count as unread.
 */
export async function noteReceived(uid: ID) {
  const entry = () => recentChats().find((one) => sameId(one.uid, uid));
  const { messages } = await peerChat(entry() ?? { uid, name: '' }).load([]);
  const received = messages.filter(({ isOwn }) => !isOwn);
  const last = received.at(-1);
  const before = entry();
  const unread = before ? received.filter(({ date }) => date > before.date).length : 1;
  if (!last || !unread) return;
  const { name = before?.name ?? '', portrait, date, kind, value } = last;
  noteChat({ uid, name, portrait, date, text: preview(kind, value), unread });
}

const post = sendToPeer('message/send', _host);

export const sendToPerson: Post<Peer> = async (draft, value) => {
  const { to, kind } = draft;
  const author = writer().id;
  const arrived = await post({ ...draft, to: to.uid }, value);
  if (sameId(author, writer().id)) noteChat({ ...to, date: arrived.date ?? draft.date, text: preview(kind, value) });
  return arrived;
};
