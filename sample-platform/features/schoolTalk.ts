/*
 * Runs the chat between pupils, parents and teachers, and simulates the teachers' answers. All
 * messages share one list per school, in the order they were sent. Uids are converted at the
 * edges: accountOf on the way in, told on the way out. Sending stores the message through say,
 * then answer schedules a reply that is stored the same way and announced by its id, under which
 * viewContent finds it.
 */
import { Role } from '@/core/session/role';
import type { contactCard } from '@/apps/zor/messages/api';
import type { peerHistory } from '@/apps/zor/messages/peerChat';
import { schoolRoute } from '../classroomRoute';
import { answerTo } from '../school/chatter';
import { nameOf } from '../school/accounts';
import { portraitOf, teacherWith } from '../school/people';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import type { Call, Reply, Routes } from '../types';

interface Said {
  id: number;
  sendID: number;
  receiveID: number;
  date: number;
  type: number;
  value: string;
  duration?: number;
}

/**
 * Maps message types to the kinds that answerTo takes. A type not listed here is answered as text.
 */
const kinds = { 3: 'picture', 4: 'text', 7: 'voice' } as const;

/** Returns all chat messages between members of the school. Pupils are identified in them by academy uid. */
const talk = (school: School) => school.feature('schoolTalk', () => ({ said: [] as Said[] })).said;

/**
 * Converts a pupil's classroom uid to the academy uid. A uid that matches no pupil is returned as
 * a number, so teachers and parents pass through.
 */
const accountOf = (school: School, uid: unknown) =>
  school.children.find(({ classroom }) => classroom?.uid === Number(uid))?.uid ?? Number(uid);

/** Formats a message for the reply, with its author's name, converting pupils' academy uids to classroom uids. */
const told = (school: School, { sendID, receiveID, ...rest }: Said) => {
  // The reverse of accountOf. A child without a classroom keeps the academy uid.
  const numberOf = (uid: number) => school.children.find((one) => one.uid === uid)?.classroom?.uid ?? uid;
  return { ...rest, username: nameOf(school, sendID), sendID: numberOf(sendID), receiveID: numberOf(receiveID) };
};

/**
 * Ids follow from the list's length: the first message gets 500000, the next 500001. They stay
 * unique only as long as no message is removed from the list.
 */
function say(school: School, said: Omit<Said, 'id' | 'date'>) {
  const message = { ...said, id: 500_000 + talk(school).length, date: Date.now() };
  talk(school).push(message);
  return message;
}

/** Simulates a reply after a short delay if the recipient is a teacher. */
function answer({ school, tell }: Call, { sendID, receiveID, type, id }: Said) {
  if (!school.teachers.some(({ uid }) => uid === receiveID)) return;
  setTimeout(() => {
    // Sender and recipient are swapped. The reply is stored before tell runs, so its id can
    // already be looked up when the recipient hears of it.
    const { id: contentID } = say(school, {
      sendID: receiveID,
      receiveID: sendID,
      type: 4,
      value: answerTo(kinds[type as keyof typeof kinds] ?? 'text', id),
    });
    tell(sendID, `Banvo_chat${receiveID}`, { id: contentID });
  }, 2500);
}

export const routes: Routes = {
  'dsapi/class/getUserInfo': schoolRoute((_uid, { school, params }): Reply<typeof contactCard> => {
    const uid = Number(params.uid);
    const pupil = pupilWith(uid);
    if (pupil) return { data: { uid, name: pupil.name, type: Role.pupil, portraits: pupil.portrait } };
    const parent = school.parents.find((one) => one.uid === uid);
    if (parent)
      return { data: { uid, name: parent.name, type: Role.parent, phone: parent.phone, email: parent.email } };
    // A uid that belongs to no pupil, parent or teacher gives a reply with undefined data, not an
    // error status.
    const found = school.teachers.some((one) => one.uid === uid) ? teacherWith(uid) : undefined;
    return {
      data: found && {
        uid,
        name: found.name,
        type: Role.teacher,
        portraits: portraitOf(uid),
        subject: found.subject,
        phone: found.phone,
        position: '任课教师',
      },
    };
  }),

  'dsapi/message/view': {
    for: 'account',
    answer({ school, asker, params }): Reply<typeof peerHistory> {
      const peer = accountOf(school, params.uid);
      // Sorting both pairs makes the direction irrelevant: messages from 3 to 7 and from 7 to 3
      // both compare as '3,7'.
      const own = talk(school).filter(
        ({ sendID, receiveID }) => [sendID, receiveID].sort().join() === [asker, peer].sort().join(),
      );
      // Start counts back from the newest message. With 25 messages, start 20 and len 10, end is 5
      // and the slice runs from 0 to 5. The limits at 0 matter because slice would count a
      // negative index from the end of the list.
      const end = own.length - Number(params.start);
      return {
        systime: Date.now(),
        data: {
          list: own.slice(Math.max(0, end - Number(params.len)), Math.max(0, end)).map((one) => told(school, one)),
        },
      };
    },
  },

  'dsapi/message/send': {
    for: 'account',
    answer(call) {
      const {
        school,
        asker,
        params: { receiveID, type, value, duration },
      } = call;
      const said = say(school, {
        sendID: asker,
        receiveID: accountOf(school, receiveID),
        type: Number(type),
        value,
        ...(duration && { duration: Number(duration) }),
      });
      // Needs the stored message, whose id goes to answerTo. The sender's reply doesn't wait for
      // the simulated answer.
      answer(call, said);
      return { data: told(school, said) };
    },
  },

  'dsapi/message/viewContent': {
    for: 'account',
    answer({ school, params }) {
      const message = talk(school).find(({ id }) => id === Number(params.contentID));
      return { data: { content: message && told(school, message) } };
    },
  },
};
