import { dataOf, listOf, requestSV, sameId, shape, type ID } from '@/core/requests';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/createChatSender';
import { preview } from '@/features/messages/chat/message';
import { readMessage, tutorMessage } from '@/features/messages/tutor/api';
import { listenTo, sendToPeer, writer } from '@/features/messages/tutor/tutorChat';
import { noteChat, recentChatWith } from './recentChats';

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
    const { list, systime } = await loadPage(peer.uid, held.length);
    const own = writer().id;
    const messages = list.map((message) => ({
      ...readMessage(message, own),
      ...(!message.sendPortraits && { portrait: peer.portrait }),
    }));
    // Note the last message as read, so that `noteReceived` doesn't count it as unread later.
    const last = messages.at(-1);
    if (last && last.date > (recentChatWith(peer.uid)?.date ?? Infinity))
      noteChat({ ...peer, date: last.date, text: preview(last.kind, last.value) });
    return { messages, systime };
  },
});

/** Loads the messages before the newest `start` ones, oldest first. */
async function loadPage(uid: ID, start: number) {
  const reply = await requestSV.jsonp('message/view', { _host, uid, start, len: pageLength });
  const { list } = dataOf(peerHistory, reply);
  return { list: list.sort((one, other) => one.date - other.date), systime: reply.systime };
}

/**
 * Loads a person's newest messages from the platform, and adds the last one to the recent chats. Those that are newer than
 * the chat's entry there count as unread.
 */
export async function noteReceived(uid: ID) {
  const { list } = await loadPage(uid, 0);
  // Compare the ids, because the platform may also accept "007" for 7. The sender of the event could then add any number of entries.
  const received = list.filter(({ sendID }) => sameId(sendID, uid)).map((message) => readMessage(message));
  const last = received.at(-1);
  const before = recentChatWith(uid);
  const unread = before ? received.filter(({ date }) => date > before.date).length : 1;
  if (!last || !unread) return;
  const { name = before?.name ?? '', portrait = before?.portrait, date, kind, value } = last;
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
