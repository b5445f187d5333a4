import {
  dataOf,
  id,
  listOf,
  maybeText,
  number,
  RequestFailure,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/createChatSender';
import { messageTypes, readMessage, tutorMessage } from '@/features/messages/tutor/api';
import { pupil } from '@/kits/pupil';

const len = 10;
const recommended = 3;

const messages = listOf(tutorMessage);
export const tutorPage = shape({ tid: id, tname: text, school: text, portraits: maybeText, message: messages });
export type Tutor = Clean<typeof tutorPage>;
export const olderPage = shape({ message: messages });

export const ownRecord = shape({ interflow: number });
export const countUnread = async () => dataOf(ownRecord, await requestSV.jsonp('user/getInfo')).interflow;

/** Returns the tutor and the latest messages. */
export const getTutor = async () =>
  dataOf(tutorPage, await requestSV.jsonp('interflow/index', { uid: pupil.accountID, len }));

const [none, awaited] = [36, 37];
const hasStatus = (error: unknown, status: number) => error instanceof RequestFailure && error.status === status;

/** Returns the tutor, or undefined while one is being assigned. Requests a tutor if none has been requested yet. */
export async function findTutor() {
  try {
    return await getTutor();
  } catch (error) {
    if (hasStatus(error, none))
      await requestSV.jsonp('interflow/addTeacher', { uid: pupil.accountID, code: '', type: recommended });
    else if (!hasStatus(error, awaited)) throw error;
    return undefined;
  }
}

/** Creates the chat with the tutor. If `known` is given, its messages are shown first, which saves a request. */
export function tutorChat({ tid, tname, portraits }: Tutor, known?: Tutor): Chat<ID> {
  const read = (message: Clean<typeof messages>) =>
    message.map((one) => ({
      ...readMessage(one, pupil.accountID),
      name: tname,
      // If the reply has no sender id, recognise the tutor's messages by the portrait.
      ...(one.sendID === '' && { isOwn: one.portraits !== portraits }),
    }));
  return {
    name: `tutor-${tid}`,
    sender: 'tutorChat',
    to: tid,

    async load(held) {
      if (held.length)
        return {
          messages: read(
            dataOf(olderPage, await requestSV.jsonp('interflow/more', { lastID: held[0]!.id, len })).message,
          ),
        };
      const { message } = known ?? (await getTutor());
      known = undefined;
      return { messages: read(message) };
    },

    // There is no push for new messages, so refresh whenever the app becomes visible again.
    listen(_take, refresh) {
      const look = () => document.visibilityState === 'visible' && refresh();
      document.addEventListener('visibilitychange', look);
      return () => document.removeEventListener('visibilitychange', look);
    },
  };
}

export const sendToTutor: Post<ID> = async ({ kind, duration, to }, value) => {
  const message = { receiveID: to, type: messageTypes[kind], value, ...(duration && { duration }) };
  await requestSV.post('interflow/send', message, { recordsArrival: true });
  return {};
};
