/*
 * Serves an account's chats with teachers and its own children: listing dialogues, opening one,
 * reading and sending. Messages sit inside their dialogue in the order in which `say` appends
 * them, and the other functions rely on that order. Sending stores the account's message first and
 * then lets `answer` schedule a teacher's reply, which is announced through `tell`. Reading sets
 * `isRead`, from which the unread counts are worked out on each request.
 */
import type { dialogues } from '@/apps/marevo/classroom/api';
import type { Wire } from '@/core/requests';
import type { dialogueList } from '@/apps/marevo/messageHub/api';
import type { dialogueRecord, messageDetail, openedDialogue, storedMessage } from '@/apps/marevo/teacherChat/api';
import { page } from '../page';
import { answerTo } from '../school/chatter';
import type { ChatMessage, Dialogue } from '../school/messages';
import { portraitOf, teacherWith, titleOf } from '../school/people';
import { pupilWith } from '../school/pupils';
import type { Call, Reply, Routes } from '../types';

/**
 * The position is the `messageType` of a message, so the order must not change: type 1 selects
 * 'picture'.
 */
const kinds = ['text', 'picture', 'voice'] as const;

/**
 * Checks the owner as well as the id, so another account's dialogue gives undefined, just like an
 * unknown id.
 */
const dialogueOf = ({ school, asker, params }: Call) =>
  school.dialogues.find(({ id, parent }) => id === Number(params.dialogueID) && parent === asker);

/** Returns the name and portrait of a parent's chat partner, who is a teacher or the parent's own child. */
const contactOf = (uid: number) => ({
  uid,
  realName: pupilWith(uid)?.name ?? titleOf(teacherWith(uid)),
  portrait: portraitOf(uid),
});

/**
 * The account's own messages are stored as read and so do not add to this count.
 */
const unreadIn = ({ messages }: Dialogue) => messages.filter(({ isRead }) => !isRead).length;

/**
 * `isRead` is taken out under the name `_` to keep it from the reply. The text and duration are
 * given twice, directly and within `data`. A portrait is added for user ids from 3000 up; for
 * lower ones, spreading `false` adds nothing.
 */
const messageReply = ({
  userID,
  messageType,
  message,
  duration,
  isRead: _,
  ...rest
}: ChatMessage): NonNullable<Wire<typeof storedMessage>> => ({
  ...rest,
  userID,
  messageType,
  message,
  duration,
  data: { value: message, duration },
  ...(userID >= 3000 && { portrait: portraitOf(userID) }),
});

function say({ messages, id: dialogueID }: Dialogue, message: Omit<ChatMessage, '_id' | 'dialogueID'>) {
  // The id comes from the current length: the seventh message of dialogue 4 is `chat-4-7`. Ids
  // stay unique as long as messages are appended and not removed.
  const said = { ...message, dialogueID, _id: `chat-${dialogueID}-${messages.length + 1}` };
  messages.push(said);
  return said;
}

/** Simulates the teacher's reply after a short delay. A child never replies. */
function answer({ tell, asker }: Call, dialogue: Dialogue, kind: (typeof kinds)[number]) {
  if (pupilWith(dialogue.teacher)) return;
  setTimeout(() => {
    // The message is stored before `tell` runs, because the notice carries just its id and the
    // dialogue's, with which `getMessageDetail` looks it up. The length passed to `answerTo` is
    // read when the timer fires, so it includes messages sent during the delay.
    const { _id } = say(dialogue, {
      userID: dialogue.teacher,
      date: Date.now(),
      messageType: 0,
      message: answerTo(kind, dialogue.messages.length),
      isRead: false,
    });
    tell(asker, 'msg', { type: 11, content: { mtype: 619, content: { dialogueID: dialogue.id, _id } } });
  }, 2500);
}

export const routes: Routes = {
  'dsapi/chatMessage/dialogueList': {
    for: 'account',
    answer({ school, asker, params }): Reply<typeof dialogueList> & Reply<typeof dialogues> {
      // The filtered copy is sorted, not the stored list. The latest message decides the order,
      // and dialogues without messages count as date 0 and come last.
      const all = school.dialogues
        .filter(({ parent }) => parent === asker)
        .sort((one, other) => (other.messages.at(-1)?.date ?? 0) - (one.messages.at(-1)?.date ?? 0));
      // The unread total covers all of the account's dialogues, not just the requested page.
      return {
        data: {
          unreadTotal: all.reduce((sum, one) => sum + unreadIn(one), 0),
          list: page(all, params).map((dialogue) => {
            const last = dialogue.messages.at(-1);
            return {
              dialogueID: dialogue.id,
              unreadnum: String(unreadIn(dialogue)),
              contactUser: contactOf(dialogue.teacher),
              lastMsg: last && { date: last.date, message: last.message, messageType: last.messageType },
            };
          }),
        },
      };
    },
  },

  'dsapi/chatMessage/turnOnDialogue': {
    for: 'account',
    answer(call): Reply<typeof openedDialogue> {
      const { school, asker, params } = call;
      const teacher = Number(params.data?.[0]?.targetID);
      if (!pupilWith(teacher) && !school.teachers.some(({ uid }) => uid === teacher))
        return { status: 1, msg: '用户不存在' };
      // There is one dialogue per parent and partner, so opening it again returns the existing
      // one.
      let dialogue = school.dialogues.find((one) => one.parent === asker && one.teacher === teacher);
      if (!dialogue)
        school.dialogues.push((dialogue = { id: school.dialogues.length + 1, parent: asker, teacher, messages: [] }));
      return { data: { dialogueID: [dialogue.id] } };
    },
  },

  'dsapi/chatMessage/getMsgRecord': {
    for: 'account',
    answer(call): Reply<typeof dialogueRecord> {
      const dialogue = dialogueOf(call);
      if (!dialogue) return { status: 1, msg: '对话不存在' };
      const { lastTimestamp, len } = call.params;
      // Marks the entire dialogue as read, including messages outside the part that is returned.
      for (const message of dialogue.messages) message.isRead = true;
      // The comparison is strict, so passing the date of the oldest message shown brings the ones
      // before it without repeating it.
      const before = dialogue.messages.filter(({ date }) => !lastTimestamp || date < Number(lastTimestamp));
      // Takes the end of the list: with 30 messages and a `len` of 20, the last 20 are returned,
      // oldest first.
      return { data: { contactUser: contactOf(dialogue.teacher), list: before.slice(-len).map(messageReply) } };
    },
  },

  'dsapi/chatMessage/getMessageDetail': {
    for: 'account',
    answer(call): Reply<typeof messageDetail> {
      // An unknown dialogue and an unknown message both lead to a reply with undefined data.
      const message = dialogueOf(call)?.messages.find(({ _id }) => _id === call.params.msgID);
      if (message) message.isRead = true;
      return { data: message && messageReply(message) };
    },
  },

  'dsapi/chatMessage/sendMsg': {
    for: 'account',
    answer(call) {
      const dialogue = dialogueOf(call);
      if (!dialogue) return { status: 1, msg: '对话不存在' };
      const { messageType, data, duration } = call.params;
      const type = Number(messageType) as ChatMessage['messageType'];
      // Stored before `answer` is called, so the teacher's reply comes after it in the dialogue.
      say(dialogue, {
        userID: call.asker,
        date: Date.now(),
        messageType: type,
        message: data.value,
        ...(duration && { duration: Number(duration) }),
        isRead: true,
      });
      answer(call, dialogue, kinds[type]);
      return {};
    },
  },
};
