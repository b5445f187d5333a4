import {
  dataOf,
  id,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  RequestFailure,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
  type RequestService,
} from '@/core/requests';
import type { ChatMessage, MessageKind } from '@/features/messages/chat/message';

const tutor = shape({ tid: id, tname: text, school: text, portraits: maybeText, unReadTotal: number });
export type Tutor = Clean<typeof tutor>;

export const tutorReply = maybe(tutor);
export const assignedTutor = shape({ message: listOf(tutor) });

const content = { type: number, value: text, duration: number };
export const tutorMessage = shape({
  ...content,
  id: maybeId,
  sendID: id,
  receiveID: maybeId,
  sendPortraits: maybeText,
  portraits: maybeText,
  username: maybeText,
  date: number,
  object: maybe(shape(content)),
});
export const tutorHistory = shape({ message: listOf(tutorMessage) });
export const tutorContent = shape({ content: maybe(tutorMessage) });
export const sentMessage = shape({ id: maybeId, date: number });

export const messageTypes = { picture: 3, text: 4, voice: 7 } satisfies Record<MessageKind, number>;

const noTutorYet = 36;
const recommended = 3;

/** Loads the pupil's tutor. If the pupil has none yet, asks the platform to assign one. */
export async function getTutor(request: RequestService, uid: ID): Promise<Tutor | undefined> {
  try {
    return dataOf(tutorReply, await request.jsonp('interflow/index', { uid, len: 0 }));
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.status !== noTutorYet) throw error;
    return dataOf(assignedTutor, await request.jsonp('interflow/addTeacher', { uid, type: recommended })).message[0];
  }
}

/** Counts the tutor's unread messages; 0 if there is no tutor yet or the request fails. */
export const countUnread = (request: RequestService, uid: ID) =>
  request.jsonp('interflow/index', { uid, len: 0 }).then(
    (reply) => dataOf(tutorReply, reply)?.unReadTotal ?? 0,
    () => 0,
  );

/** Converts a message of the tutor service into a `ChatMessage`. */
export function readMessage({ object, ...message }: Clean<typeof tutorMessage>, ownID?: ID): ChatMessage {
  const type = message.type || object?.type;
  return {
    id: message.id,
    isOwn: sameId(message.sendID, ownID),
    name: message.username,
    portrait: message.sendPortraits ?? message.portraits,
    date: message.date,
    kind: type === messageTypes.picture ? 'picture' : type === messageTypes.voice ? 'voice' : 'text',
    value: message.value || object?.value || '',
    duration: object?.duration || message.duration,
  };
}
