import { sameId, type ID } from '@/core/requests';

export type MessageKind = 'text' | 'picture' | 'voice';

/** Returns a message as one line of text, with a placeholder for a picture or a voice message. */
export const preview = (kind: MessageKind, value: string) => ({ text: value, picture: '[图片]', voice: '[语音]' })[kind];

export interface ChatMessage {
  /** The platform's; absent for a message of this device whose id nobody has told. */
  id?: ID;
  isOwn: boolean;
  name?: string;
  portrait?: string;
  date: number;
  kind: MessageKind;
  /** The text, or the file's address. */
  value: string;
  /** Of a voice, in milliseconds. */
  duration?: number;
  /** Of a message of this device: the outbox's id, and the file as it was taken. */
  sentAs?: string;
  taken?: string;
}

/** What the user has to say, as it waits in the outbox. */
export interface Draft<To = unknown> {
  kind: MessageKind;
  /** The text, or the file on this device. */
  value: string;
  duration?: number;
  date: number;
  /** The platform's date of the newest message known when it was written. */
  after?: number;
  /** Whom the platform is to give it to. */
  to: To;
}

/** What is known of a message once it has arrived. */
export type Arrived = Pick<ChatMessage, 'value'> & Partial<Pick<ChatMessage, 'id' | 'date'>>;

const clockError = 300_000;

/** Whether `stored` is what the platform made of a message of this device. */
const isCopy = (sent: ChatMessage, stored: ChatMessage) =>
  sent.isOwn && stored.isOwn && sent.kind === stored.kind && sent.value === stored.value && stored.date > sent.date - clockError;

/**
 * What the platform has stored of a message whose sending was cut off; `value` is its text
 * or its file's address. Copies of other messages of this device carry `sentAs`, and are none.
 */
export const copyOf = ({ kind, date, after = 0 }: Draft, value: unknown, held: ChatMessage[]) => held.find((stored) =>
  stored.isOwn && stored.sentAs === undefined && stored.kind === kind && stored.value === value && stored.date > Math.max(after, date - clockError));

const slowestDelivery = 10_000;

/** What has arrived is no later than the newest message that the platform tells of, whatever this device's clock says. */
export const settleDates = (held: ChatMessage[], newest = Infinity) =>
  held.map((message) => (message.id === undefined && message.date > newest + slowestDelivery ? { ...message, date: newest } : message));

function isSame(held: ChatMessage, other: ChatMessage) {
  if (held.id === undefined) return other.id === undefined ? held.sentAs === other.sentAs : isCopy(held, other);
  return sameId(held.id, other.id);
}

/** All messages by their dates, each once; what is known of one is brought up to date. */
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

/** Joins the newest messages to those held before. Where messages between them are missing, the older ones go: they are to be asked for again. */
export function joinNewest(held: ChatMessage[], newest: ChatMessage[]) {
  const last = newest.at(-1);
  const hasGap = last !== undefined && !newest.some((message) => held.some((one) => isSame(one, message)));
  return { all: join(hasGap ? held.filter(({ date }) => date > last.date) : held, newest), hasGap };
}
