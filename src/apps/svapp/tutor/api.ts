import { dataOf, id, listOf, maybeText, number, RequestFailure, requestSV, shape, text, type Clean, type ID } from '@/core/requests';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/chatSender';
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

/** The tutor, with what was said last. */
export const getTutor = async () => dataOf(tutorPage, await requestSV.jsonp('interflow/index', { uid: pupil.accountID, len }));

const [none, awaited] = [36, 37];
const hasStatus = (error: unknown, status: number) => error instanceof RequestFailure && error.status === status;

/** The tutor; nothing while one is being assigned, which this asks for where nobody has. */
export async function findTutor() {
  try {
    return await getTutor();
  } catch (error) {
    if (hasStatus(error, none)) await requestSV.jsonp('interflow/addTeacher', { uid: pupil.accountID, code: '', type: recommended });
    else if (!hasStatus(error, awaited)) throw error;
    return undefined;
  }
}

/** The conversation with the tutor; what `known` brought is not asked for again. */
export function tutorChat({ tid, tname, portraits }: Tutor, known?: Tutor): Chat<ID> {
  const read = (message: Clean<typeof messages>) => message.map((one) => ({
    ...readMessage(one, pupil.accountID), name: tname,
    // Where the platform does not number the writers, their portraits tell them apart.
    ...(one.sendID === '' && { isOwn: one.portraits !== portraits }),
  }));
  return {
    name: `tutor-${tid}`,
    sender: 'tutorChat',
    to: tid,

    async load(held) {
      if (held.length) return { messages: read(dataOf(olderPage, await requestSV.jsonp('interflow/more', { lastID: held[0]!.id, len })).message) };
      const { message } = known ?? await getTutor();
      known = undefined;
      return { messages: read(message) };
    },

    // Nothing tells of a new message: whoever looks at the chat again gets what has come.
    listen(_take, refresh) {
      const look = () => document.visibilityState === 'visible' && refresh();
      document.addEventListener('visibilitychange', look);
      return () => document.removeEventListener('visibilitychange', look);
    },
  };
}

export const sendToTutor: Post<ID> = async ({ kind, duration, to }, value) => {
  await requestSV.post('interflow/send', { receiveID: to, type: messageTypes[kind], value, ...(duration && { duration }) });
  return {};
};
