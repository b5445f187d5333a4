import type { HostName } from '@/core/config/hosts';
import { useAppProfile } from '@/core/profile';
import { useMySocket } from '@/core/push/mySocket';
import { dataOf, maybeId, requestSV, sameId, shape, type ID } from '@/core/requests';
import { useUser } from '@/core/session';
import type { Chat } from '@/features/messages/chat';
import type { Post } from '@/features/messages/chat/createChatSender';
import { messageTypes, readMessage, sentMessage, tutorContent, tutorHistory } from './api';

const news = shape({ id: maybeId });
const pageLength = 10;

/** Returns the signed-in account as a message's sender, with the id that the push server knows. */
export function writer() {
  const { info, user } = useUser();
  return {
    id: info && useAppProfile().push?.announcedId(info),
    name: info?.name ?? info?.uname,
    portrait: info?.portrait,
    ssk: user.ssk,
  };
}

/**
 * Listens for messages from `peer`. The push event carries only an id, so the content is fetched separately. Its sender and
 * recipient are checked, because any user can send such an event, with the id of any message.
 */
export const listenTo =
  (peer: ID, _host?: HostName): NonNullable<Chat['listen']> =>
  (take, refresh) => {
    const socket = useMySocket();
    const stops = [
      socket.listen('connect', refresh),
      socket.listen(`Banvo_chat${peer}`, async (event) => {
        const { id: contentID } = news(event);
        if (contentID === undefined) return;
        const reply = await requestSV.jsonp('message/viewContent', { contentID, _host }).catch(() => undefined);
        const { content } = tutorContent(reply?.data);
        const own = writer().id;
        if (content && sameId(content.sendID, peer) && sameId(content.receiveID ?? own, own))
          take(readMessage({ ...content, id: content.id ?? contentID }, own));
      }),
    ];
    return () => stops.forEach((stop) => stop());
  };

/** Returns the `Chat` for the signed-in account's conversation with a pupil's tutor. */
export const tutorChat = (tutor: ID, pupil: ID): Chat<ID> => ({
  name: `tutor-${tutor}-${pupil}`,
  sender: 'tutorChat',
  to: tutor,
  listen: listenTo(tutor),

  async load(held) {
    const reply = await requestSV.jsonp('interflow/more', { uid: pupil, start: held.length, len: pageLength });
    const own = writer().id;
    return {
      messages: dataOf(tutorHistory, reply).message.map((message) => readMessage(message, own)),
      systime: reply.systime,
    };
  },
});

/** Creates a `Post` that sends a message and notifies the recipient's app over the push channel. */
export const sendToPeer =
  (route: string, _host?: HostName): Post<ID> =>
  async ({ kind, duration, date, to }, value) => {
    const { id, name, portrait, ssk } = writer();
    const type = messageTypes[kind];
    const isSpoken = duration !== undefined;
    const message = {
      sendID: id,
      receiveID: to,
      sendPortraits: portrait,
      date,
      sendStatus: 1,
      type,
      value,
      ...(isSpoken && { duration }),
      object: { type, value, ...(isSpoken && { duration: Math.floor(duration / 1000) * 1000 }) },
    };
    const reply = await requestSV.post(route, { ...message, ssk, _host }, { recordsArrival: true });
    const stored = dataOf(sentMessage, reply);
    const arrived = { id: stored.id, date: stored.date || date };
    // If the user has signed out meanwhile, the connection is the next user's.
    if (!sameId(id, writer().id)) return arrived;
    const { send } = useMySocket();
    send('message', { ...(reply.data as object), Type: `Banvo_chat${id}`, peerID: to });
    send('message', {
      Type: 'Banvo_APP',
      peerID: to,
      msg: { ...message, date: arrived.date, sendStatus: 0, name },
      from: 'msg',
    });
    return arrived;
  };

export const sendToTutor = sendToPeer('interflow/send');
