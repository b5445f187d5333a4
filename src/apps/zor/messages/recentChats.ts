import { sameId, type ID } from '@/core/requests';
import { lokiService } from '@/core/storage';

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
const longestText = 100;
const longestURL = 500;

export const recentChats = () => lokiService.getUserKey<RecentChat[]>(key, []);
export const recentChatWith = (peer: ID) => recentChats().find(({ uid }) => sameId(uid, peer));

export function noteChat({ unread, portrait, ...news }: Omit<RecentChat, 'unread'> & { unread?: number }) {
  const before = recentChatWith(news.uid);
  // The sender chooses the portrait's address. A whole image in it could fill the device's storage.
  const isAddress = portrait && portrait.length <= longestURL;
  lokiService.setUserKey(key, [
    {
      ...news,
      ...(isAddress && { portrait }),
      text: news.text.slice(0, longestText),
      unread: (before?.unread ?? 0) + (unread ?? 0),
    },
    ...recentChats().filter((one) => one !== before),
  ]);
}

export const readChat = (peer: ID) =>
  lokiService.setUserKey(
    key,
    recentChats().map((one) => (sameId(one.uid, peer) ? { ...one, unread: 0 } : one)),
  );
