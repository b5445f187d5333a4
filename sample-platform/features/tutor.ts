/*
 * Simulates the chat that pupils and parents have with a tutor. All messages of a school are in
 * one list, and a conversation is that list filtered by its two partners. Reading a conversation
 * marks the tutor's messages as read; sending appends a message and schedules a simulated reply.
 * Messages are stored with school uids, which `messageReply` turns into account ids on the way
 * out.
 */
import type { Wire } from '@/core/requests';
import type {
  assignedTutor,
  sentMessage,
  tutorContent,
  tutorHistory,
  tutorMessage as storedMessage,
  tutorReply,
} from '@/features/messages/tutor/api';
import type { ownRecord, tutorPage, olderPage } from '@/apps/svapp/tutor/api';
import type { tutorComment } from '@/apps/svapp/tutor/comment';
import { nameOf, pupilNamed } from '../school/accounts';
import { answerTo } from '../school/chatter';
import { accountID, portraitOf, teacherWith, titleOf } from '../school/people';
import type { School } from '../school/school';
import { hour } from '../school/time';
import type { Call, Reply, Routes } from '../types';

/**
 * `type` is a key of `kinds`. `isRead` is for counting unread messages and is removed before a
 * message is sent to a client.
 */
interface TutorMessage {
  id: number;
  sendID: number;
  receiveID: number;
  date: number;
  type: number;
  value: string;
  duration?: number;
  isRead: boolean;
}

interface Tutoring {
  /** The tutor's uid, by the pupil's academy uid. */
  tutors: Record<number, number>;
  /**
   * In order of id, which is not by date across conversations. Nothing may be removed, because
   * `say` derives the next id from the length.
   */
  messages: TutorMessage[];
}

const kinds = { 3: 'picture', 4: 'text', 7: 'voice' } as const;

/**
 * Oldest first: `talk` numbers the lines in this order and leaves only the last one unread.
 */
const history: [isTutor: boolean, hoursAgo: number, text: string][] = [
  [true, 290, '您好，我是宇航的辅导老师周雅琴，有学习上的问题可以随时联系我。'],
  [false, 289, '周老师好，麻烦您了。'],
  [true, 244, '宇航完成了第一次诊断测评，计算部分很稳，几何证明还可以加强。'],
  [false, 243, '是的，他总说证明题不知道从哪里下手。'],
  [true, 242, '没关系，我给他安排了三节专题微课，每节十分钟左右。'],
  [false, 241, '太好了，今晚就让他看。'],
  [true, 150, '三节微课都看完了，随堂练习对了八成。'],
  [false, 149, '他自己也说明白多了。'],
  [true, 98, '这周开始一次函数，建议先复习坐标系。'],
  [false, 97, '好的，周末有时间复习。'],
  [true, 50, '坐标系的复习完成得很好。'],
  [false, 49, '谢谢周老师一直关注。'],
  [true, 3, '宇航昨天的函数练习有两道题可以再看一遍，我把讲解发到错题本里了。'],
];

/** The tutor's initial conversation with the pupil. `history` above is the one with the parent. */
const ownHistory: typeof history = [
  [true, 120, '宇航你好，我是周老师。做题遇到不会的，随时来问我。'],
  [false, 119, '老师好！一次函数的第二关有一题没看懂。'],
  [true, 2, '先把两个点的坐标代进去试试，再看看讲解视频。'],
];

/**
 * Dates count back from now, so the conversation looks equally recent whenever it is created. Ids
 * run on from `firstID`: the pupil's three lines get 1 to 3, and the parent's start at 4.
 */
const talk = (partner: number, lines: typeof history, firstID: number): TutorMessage[] =>
  lines.map(([isTutor, hoursAgo, value], index) => ({
    id: firstID + index,
    date: Date.now() - hoursAgo * hour,
    type: 4,
    value,
    isRead: index < lines.length - 1,
    ...(isTutor ? { sendID: 4001, receiveID: partner } : { sendID: partner, receiveID: 4001 }),
  }));

const tutoring = (school: School) =>
  school.feature(
    'tutoring',
    (): Tutoring => ({
      tutors: { 2001: 4001 },
      messages: [...talk(2001, ownHistory, 1), ...talk(1001, history, ownHistory.length + 1)],
    }),
  );

/**
 * Taking `isRead` out by destructuring keeps it from the spread below. A sender found among the
 * school's teachers gets a title and a portrait, any other just a name.
 */
const messageReply = (
  school: School,
  { isRead: _, ...message }: TutorMessage,
): NonNullable<Wire<typeof storedMessage>> => {
  const { sendID, type, value, duration } = message;
  const isTutor = school.teachers.some(({ uid }) => uid === sendID);
  return {
    ...message,
    sendID: accountID(sendID),
    receiveID: accountID(message.receiveID),
    object: { type, value, duration },
    username: isTutor ? titleOf(teacherWith(sendID)) : nameOf(school, sendID),
    ...(isTutor && { sendPortraits: portraitOf(sendID) }),
  };
};

function tutorOf(school: School, tid: number): NonNullable<Wire<typeof tutorReply>> {
  const { name, portrait } = teacherWith(tid);
  // Counts the tutor's unread messages to all recipients, not just to the caller.
  const unReadTotal = tutoring(school).messages.filter(({ sendID, isRead }) => sendID === tid && !isRead).length;
  return { tid, tname: name, school: '青禾学习中心', portraits: portrait, unReadTotal };
}

/** Returns the tutor of the pupil named in the request. */
const tutorFor = (call: Call, number = call.params.uid) => tutoring(call.school).tutors[pupilNamed(call, number) ?? 0];

/** Returns the caller's conversation with the tutor, and marks the tutor's messages as read. */
function conversation({ school, asker }: Call, tid: number | undefined) {
  const { messages } = tutoring(school);
  // Mark all of this tutor's messages as read, also those to other recipients, because parent and pupil share one unread count.
  for (const message of messages) message.isRead ||= message.sendID === tid;
  // Needs both directions, so a parent doesn't get the pupil's messages with the same tutor, or
  // the reverse.
  return messages.filter(
    ({ sendID, receiveID }) => (sendID === asker && receiveID === tid) || (sendID === tid && receiveID === asker),
  );
}

const say = (school: School, message: Omit<TutorMessage, 'id' | 'date'>) => {
  const { messages } = tutoring(school);
  // The id is one above the current length: the 16 initial messages are followed by 17.
  const said = { ...message, id: messages.length + 1, date: Date.now() };
  messages.push(said);
  return said;
};

/** Simulates the tutor's reply after a short delay. */
function answer({ school, tell }: Call, { sendID, receiveID, type, id }: TutorMessage) {
  // Sender and receiver are swapped for the reply, which is always text and starts unread. `say`
  // stores it before `tell` announces its id, so a client that reacts at once can find it.
  setTimeout(() => {
    const value = answerTo(kinds[type as keyof typeof kinds] ?? 'text', id);
    tell(sendID, `Banvo_chat${receiveID}`, {
      id: say(school, { sendID: receiveID, receiveID: sendID, type: 4, value, isRead: false }).id,
    });
  }, 2500);
}

export const routes: Routes = {
  'selvo/interflow/index': {
    for: 'anybody',
    answer(call): Reply<typeof tutorReply> & Reply<typeof tutorPage> {
      const { school, params } = call;
      const tid = tutorFor(call);
      if (!tid) return { status: 36, msg: '还没有辅导老师' };
      // Taken before `conversation` marks messages as read, so the reply still reports what was
      // unread until now.
      const tutor = tutorOf(school, tid);
      // A missing or zero `len` returns the tutor alone. `conversation` isn't called then, so
      // nothing is marked as read.
      const len = Number(params.len);
      return {
        data: len
          ? {
              ...tutor,
              message: conversation(call, tid)
                .slice(-len)
                .map((one) => messageReply(school, one)),
            }
          : tutor,
      };
    },
  },

  'selvo/interflow/addTeacher': {
    for: 'anybody',
    answer(call): Reply<typeof assignedTutor> {
      const { school, params } = call;
      const pupil = pupilNamed(call, params.uid);
      if (!pupil) return { status: 1, msg: '用户不存在' };
      // Replaces any earlier tutor. Messages with that tutor stay stored, but conversations are
      // now looked up with the new one.
      tutoring(school).tutors[pupil] = 4002;
      return { data: { message: [tutorOf(school, 4002)] } };
    },
  },

  'selvo/interflow/more': {
    for: 'anybody',
    answer(call): Reply<typeof tutorHistory> & Reply<typeof olderPage> {
      const {
        school,
        asker,
        params: { uid, start, lastID, len },
      } = call;
      // With a `uid` the tutor of that pupil is used, as a parent needs; without one, the asker's
      // own.
      const all = conversation(call, uid ? tutorFor(call) : tutoring(school).tutors[asker]);
      // `end` is exclusive. With `lastID` the page stops just before that message, and an unknown
      // id gives -1, which is cut to an empty page. Otherwise `start` skips the newest messages:
      // of 13, with `start` 5 and `len` 5, indexes 3 to 7 are returned.
      const end = lastID ? all.findIndex(({ id }) => id === Number(lastID)) : all.length - Number(start);
      return {
        systime: String(Date.now()),
        data: {
          message: all.slice(Math.max(0, end - Number(len)), Math.max(0, end)).map((one) => messageReply(school, one)),
        },
      };
    },
  },

  'selvo/interflow/send': {
    for: 'anybody',
    answer(call): Reply<typeof sentMessage> {
      const { school, asker, params } = call;
      const { receiveID, type, value, duration } = params;
      // Stored as read, so that the caller's own message doesn't add to an unread count.
      const said = say(school, {
        sendID: asker,
        receiveID: Number(receiveID),
        type: Number(type),
        value,
        ...(duration && { duration: Number(duration) }),
        isRead: true,
      });
      // Only starts the timer, so the request is answered before the tutor's reply exists.
      answer(call, said);
      return { data: messageReply(school, said) };
    },
  },

  'selvo/user/getInfo': {
    for: 'pupil',
    answer: ({ school, asker }): Reply<typeof ownRecord> => ({
      data: {
        interflow: tutoring(school).messages.filter(({ receiveID, isRead }) => receiveID === asker && !isRead).length,
      },
    }),
  },

  'selvo/task/teacherAppraise': {
    for: 'pupil',
    answer({ school, asker }): Reply<typeof tutorComment> {
      const tid = tutoring(school).tutors[asker];
      // Having no tutor is a valid state here and gives null data, not an error status.
      if (!tid) return { data: null };
      const { name, portrait } = teacherWith(tid);
      return {
        data: {
          tname: name,
          portraits: portrait,
          date: Date.now() - 20 * hour,
          value:
            '<p>这一章学得很扎实，基础题几乎没有失分。</p><p>证明题可以再写得完整一些：每一步都要说明理由。下一章见！</p>',
        },
      };
    },
  },

  'selvo/message/viewContent': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof tutorContent> {
      // Marks just this one message as read. An unknown id leaves `content` undefined.
      const message = tutoring(school).messages.find(({ id }) => id === Number(params.contentID));
      if (message) message.isRead = true;
      return { data: { content: message && messageReply(school, message) } };
    },
  },
};
