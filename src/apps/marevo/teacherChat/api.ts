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
import { useUser } from '@/core/session';
import type { ChatMessage, MessageKind } from '@/features/messages/chat';

const _host = 'SVDA_HOST';

export const storedMessage = shape({
  _id: maybeId,
  userID: id,
  portrait: maybeText,
  date: number,
  messageType: number,
  message: text,
  duration: number,
  data: maybe(shape({ value: text, duration: number })),
});
export const openedDialogue = shape({ dialogueID: listOf(id) });
export const dialogueRecord = shape({ contactUser: maybe(shape({ realName: text })), list: listOf(storedMessage) });
export const messageDetail = maybe(storedMessage);

/** Message kinds, indexed by the platform's `messageType`. */
export const kinds: MessageKind[] = ['text', 'picture', 'voice'];

const readMessage = ({
  _id,
  userID,
  portrait,
  date,
  messageType,
  message,
  duration,
  data,
}: Clean<typeof storedMessage>): ChatMessage => ({
  id: _id,
  isOwn: sameId(userID, useUser().info?.uid),
  portrait,
  date,
  kind: kinds[messageType] ?? 'text',
  // Prefer `data.value`, because older apps stored the sender's local file path in `message`.
  value: data?.value || message,
  duration: duration || data?.duration,
});

export interface Contact {
  uid: ID;
  type?: string;
  host?: string;
}

/** Returns the id of the dialogue with a contact. The platform creates one if needed. */
export async function openDialogue({ uid, type, host }: Contact) {
  const data = [{ targetID: uid, targetType: type, targetHost: host }];
  return dataOf(
    openedDialogue,
    await requestSV.post('chatMessage/turnOnDialogue', { _host, data, ssk: useUser().user.ssk }),
  ).dialogueID[0];
}

export async function getMessages(dialogueID: ID, held: ChatMessage[]) {
  const lastTimestamp = held.length ? Math.min(...held.map(({ date }) => date)) : undefined;
  const reply = await requestSV.jsonp('chatMessage/getMsgRecord', {
    _host,
    dialogueID,
    lastTimestamp,
    len: held.length ? 20 : 10,
  });
  const { contactUser, list } = dataOf(dialogueRecord, reply);
  return { peer: contactUser?.realName, messages: list.map(readMessage), systime: reply.systime };
}

export async function getMessage(dialogueID: ID, msgID: unknown) {
  const message = dataOf(
    messageDetail,
    await requestSV.jsonp('chatMessage/getMessageDetail', { _host, dialogueID, msgID }),
  );
  return message && readMessage(message);
}

export const postMessage = (message: Record<string, unknown>) =>
  requestSV.post('chatMessage/sendMsg', { _host, ...message }, { recordsArrival: true });
