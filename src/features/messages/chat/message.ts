import { sameId, type ID } from '@/core/requests';

export type MessageKind = 'text' | 'picture' | 'voice';

/** Returns a message as one line of text, with a placeholder for a picture or a voice message. */
export const preview = (kind: MessageKind, value: string) =>
  ({ text: value, picture: '[图片]', voice: '[语音]' })[kind];

export interface ChatMessage {
  /** The platform's id. Undefined for a message sent from this device until the platform reports it. */
  id?: ID;
  isOwn: boolean;
  name?: string;
  portrait?: string;
  date: number;
  kind: MessageKind;
  /** The text, or the file's URL. */
  value: string;
  /** Length of a voice message, in milliseconds. */
  duration?: number;
  /**
   * True if the message belongs to the history: the messages that were loaded page by page, with none missing in between.
   * Around a message that was pushed or sent from this device, some may be missing until it is loaded with its page.
   */
  inHistory?: boolean;
  /**
   * `sentAs` is the message's outbox id, and `taken` is its local image or voice
   * file. Both are only set for messages sent from this device.
   */
  sentAs?: string;
  taken?: string;
}

/** An outgoing message, as it waits in the outbox. */
export interface OutgoingMessage<To = unknown> {
  kind: MessageKind;
  /** The text, or the file on this device. */
  value: string;
  duration?: number;
  date: number;
  /** The server timestamp of the newest message in the chat when this one was written. The server's copy of this message must be later. */
  after?: number;
  /** The recipient. */
  to: To;
}

/** The fields of a sent message that are known once the server has accepted it. */
export type Arrived = Pick<ChatMessage, 'value'> & Partial<Pick<ChatMessage, 'id' | 'date'>>;

const clockError = 300_000;

/** True if `stored` is the platform's copy of the message `sent` from this device. */
const isCopy = (sent: ChatMessage, stored: ChatMessage) =>
  sent.isOwn &&
  stored.isOwn &&
  sent.kind === stored.kind &&
  sent.value === stored.value &&
  stored.date > sent.date - clockError;

/**
 * Searches `held` for the platform's copy of an outgoing message whose reply was lost or late. `value` is the message's text or
 * uploaded file's URL. Skips messages with `sentAs`, because they are already matched to another outbox entry.
 */
export const copyOf = ({ kind, date, after = 0 }: OutgoingMessage, value: unknown, held: ChatMessage[]) =>
  held.find(
    (stored) =>
      stored.isOwn &&
      stored.sentAs === undefined &&
      stored.kind === kind &&
      stored.value === value &&
      stored.date > Math.max(after, date - clockError),
  );

function isSame(held: ChatMessage, other: ChatMessage) {
  if (held.id === undefined) return other.id === undefined ? held.sentAs === other.sentAs : isCopy(held, other);
  return sameId(held.id, other.id);
}

/** True if at least one of `messages` is among the held ones. */
export const overlap = (held: ChatMessage[], messages: ChatMessage[]) =>
  messages.some((message) => held.some((one) => isSame(one, message)));

/** Merges two lists of messages, sorted by date and without duplicates. If a message is in both lists, the fields from `more` win. */
export function join(held: ChatMessage[], more: ChatMessage[]): ChatMessage[] {
  const all = [...held];
  const isTaken = new Set<number>();
  for (const message of more) {
    const place = all.findIndex((one, index) => !isTaken.has(index) && isSame(one, message));
    isTaken.add(place < 0 ? all.length : place);
    if (place < 0) all.push(message);
    else all[place] = { ...all[place], ...message };
  }
  return all.sort((one, other) => one.date - other.date);
}

const slowestDelivery = 10_000;

/**
 * Merges messages that the platform has just returned or pushed into the held ones. Corrects dates if this device's clock is
 * fast: a sent message without an id has a date from the device. If that is over 10 s after the platform's newest
 * message, it is set to the latter's.
 */
export function joinNews(held: ChatMessage[], news: ChatMessage[]) {
  const dates = [...held, ...news].filter(({ id }) => id !== undefined).map(({ date }) => date);
  const newest = dates.length ? Math.max(...dates) : Infinity;
  const settled = held.map((message) =>
    message.id === undefined && message.date > newest + slowestDelivery ? { ...message, date: newest } : message,
  );
  return join(settled, news);
}
