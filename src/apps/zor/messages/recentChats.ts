import { maybeText, number, sameId, shape, text, id, type ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { preview, type MessageKind } from '@/features/messages/chat/message';
import { messageTypes } from '@/features/messages/tutor/api';

/** An entry in the signed-in account's recent chats, which are stored latest first. */
export interface RecentChat {
  uid: ID;
  name: string;
  portrait?: string;
  date: number;
  /** Preview of the last message. */
  text: string;
  unread: number;
}

const key = 'recentChats';

export const recentChats = () => lokiService.getUserKey<RecentChat[]>(key, []);

export function noteChat({ unread, ...news }: Omit<RecentChat, 'unread'> & { unread?: number }) {
  const all = recentChats();
  const before = all.find(({ uid }) => sameId(uid, news.uid));
  lokiService.setUserKey(key, [
    { ...news, unread: (before?.unread ?? 0) + (unread ?? 0) },
    ...all.filter((one) => one !== before),
  ]);
}

export const readChat = (peer: ID) =>
  lokiService.setUserKey(
    key,
    recentChats().map((one) => (sameId(one.uid, peer) ? { ...one, unread: 0 } : one)),
  );

const peerMessage = shape({
  sendID: id,
  name: text,
  sendPortraits: maybeText,
  date: number,
  type: number,
  value: text,
});

/** Adds an incoming chat message to the recent chats, as unread. */
export function noteReceived(told: unknown) {
  const { sendID: uid, name, sendPortraits: portrait, date, type, value } = peerMessage(told);
  if (!uid) return;
  const kind = (Object.keys(messageTypes) as MessageKind[]).find((one) => messageTypes[one] === type) ?? 'text';
  noteChat({ uid, name, portrait, date, text: preview(kind, value), unread: 1 });
}
