import {
  dataOf,
  id,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  requestSV,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { plainText } from '@/core/text/markup';
import type { ChatMessage } from '@/features/messages/chat';
import { messageTypes } from '@/features/messages/tutor/api';
import { pupil } from '@/kits/pupil';

export enum LetterType {
  letter = 5,
  system = 6,
}

const listed = shape({
  id,
  letterType: number,
  title: text,
  value: text,
  type: number,
  date: number,
  opposite: shape({ uid: maybeId, name: text, portraits: maybeText }),
});
export const letterList = shape({ list: listOf(listed) });
export type Letter = Clean<typeof listed>;

export const getLetters = async (letterType: LetterType, len?: number) =>
  dataOf(letterList, await requestSV.jsonp('message/list', { letterType, len })).list;

/** Returns a one-line preview of a letter. Only system messages contain HTML. */
export function excerpt({ letterType, type, value }: Letter) {
  if (letterType === Number(LetterType.system)) return plainText(value);
  return type === messageTypes.voice ? '[语音]' : value;
}

const systemMessage = shape({ id, title: text, value: text, date: number });
export type SystemMessage = Clean<typeof systemMessage>;
export const viewedMessage = shape({ list: listOf(maybe(systemMessage)) });
export const getSystemMessage = async (messageID?: ID) =>
  dataOf(viewedMessage, await requestSV.jsonp('message/view', { id: messageID })).list[0];

export const deleteLetters = (stationId: ID[]) => requestSV.post('message/deleteStation', { stationId });

const written = shape({
  id: maybeId,
  sendID: id,
  receiveID: id,
  username: maybeText,
  portraits: maybeText,
  value: text,
  type: number,
  duration: number,
  date: number,
});
export const letters = shape({ list: listOf(written) });

/** Returns all letters between the pupil and another user, oldest first. */
export async function getConversation(uid: ID): Promise<ChatMessage[]> {
  const { list } = dataOf(letters, await requestSV.jsonp('message/view', { type: LetterType.letter, uid }));
  // If a letter has no id, build one from its sender and time.
  return list.reverse().map(({ sendID, username, portraits, type, id: own, ...one }) => ({
    ...one,
    id: own ?? `${sendID}-${one.date}`,
    isOwn: sameId(sendID, pupil.accountID),
    name: username,
    portrait: portraits,
    kind: type === messageTypes.voice ? 'voice' : 'text',
  }));
}

/** Sends a letter to a user identified by id or by account name. */
export const sendLetter = (to: { receiveID: ID } | { account: string }, type: number, value: string) =>
  requestSV.post('message/send', { letterType: LetterType.letter, ...to, type, value }, { recordsArrival: true });
