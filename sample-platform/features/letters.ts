/*
 * Keeps a mailbox shared by all users, holding personal letters and system news in one list. The
 * reading routes take the asker's own entries, newest first, and convert the ids before replying;
 * listing folds letters into conversations, while viewing opens one conversation or one news item.
 * Deletion only marks an entry as gone for the user who asked, so the other side still sees it.
 * Because entries are never removed, new ids can be taken from the length of the list.
 */
import type { letterList, letters, viewedMessage } from '@/apps/svapp/letters/api';
import { accountNamed } from '../school/accounts';
import { accountID, portraitOf, uidOf } from '../school/people';
import type { School } from '../school/school';
import { hour } from '../school/time';
import type { Call, Reply, Routes } from '../types';

interface Letter {
  id: number;
  letterType: number;
  sendID: number;
  receiveID: number;
  title?: string;
  value: string;
  type: number;
  /**
   * Time in milliseconds; `own` sorts by it.
   */
  date: number;
  /** Uids of the users who have deleted the letter from their list. */
  goneFor: number[];
}

/**
 * Values of `letterType`. Entries of the first kind are grouped by correspondent, those of the
 * second stand alone.
 */
const [letter, system] = [5, 6];
const [yuhang, shihan, zimo] = [2001, 2002, 2004];

const box = (school: School) =>
  school.feature('letters', () => {
    // Makes a starting letter dated some hours before the box is first filled. `more` is spread
    // last, so it can override the defaults, as the news items do with their type and title.
    const from = (
      id: number,
      sendID: number,
      receiveID: number,
      hoursAgo: number,
      value: string,
      more: Partial<Letter> = {},
    ): Letter => ({
      id,
      letterType: letter,
      sendID,
      receiveID,
      value,
      type: 4,
      date: Date.now() - hoursAgo * hour,
      goneFor: [],
      ...more,
    });
    const news = { letterType: system };
    return [
      from(1, shihan, yuhang, 30, '多边形那几题你做完了吗？第三题我画了辅助线才看出来。'),
      from(2, yuhang, shihan, 29, '做完了！晚上把我的解法拍给你看。'),
      from(3, shihan, yuhang, 28, '好呀，顺便对一下答案。'),
      from(4, zimo, yuhang, 52, '哥哥，长方形的面积怎么算？'),
      from(
        5,
        0,
        yuhang,
        5,
        '<p>本周新增 12 节几何微课，已放进“学习提升”。</p><p>先做自主会诊，再看对应的微课，效果更好。</p>',
        { ...news, title: '几何微课上新' },
      ),
      from(6, 0, yuhang, 75, '<p>您的课程体验资格将在 7 天后到期。</p>', { ...news, title: '课程即将到期' }),
      from(7, 0, yuhang, 240, '<p>欢迎使用。从“考点查补”开始，找出没有掌握的考点。</p>', { ...news, title: '欢迎' }),
    ];
  });

/**
 * Entries the asker sent or received, without those they deleted. `filter` returns a new array, so
 * sorting leaves the box in order of creation.
 */
const own = ({ school, asker }: Call, letterType: number) =>
  box(school)
    .filter(
      (one) =>
        one.letterType === letterType && !one.goneFor.includes(asker) && [one.sendID, one.receiveID].includes(asker),
    )
    .sort((one, other) => other.date - one.date);

/**
 * Senders who aren't children, such as uid 0 of the news, get no name or portrait. The portrait is
 * looked up by the classroom uid, not the child's own.
 */
function person(school: School, uid: number) {
  const child = school.children.find((one) => one.uid === uid);
  return { uid: accountID(uid), name: child?.name, portraits: child?.classroom && portraitOf(child.classroom.uid) };
}

/**
 * Gives the other side of a letter: for user 2001, a letter from 2002 and a reply to 2002 both
 * yield 2002.
 */
const others = ({ sendID, receiveID }: Pick<Letter, 'sendID' | 'receiveID'>, uid: number) =>
  sendID === uid ? receiveID : sendID;

/**
 * Must be spread after the letter itself, so that the converted ids replace the internal ones.
 */
const numbered = ({ sendID, receiveID }: Pick<Letter, 'sendID' | 'receiveID'>) => ({
  sendID: accountID(sendID),
  receiveID: accountID(receiveID),
});

export const routes: Routes = {
  'selvo/message/list': {
    for: 'pupil',
    answer(call): Reply<typeof letterList> {
      const { school, asker, params } = call;
      const all = own(call, Number(params.letterType));
      // List each conversation once, with its latest letter.
      const latest = all.filter(
        (one, index) =>
          one.letterType === system || all.findIndex((other) => others(other, asker) === others(one, asker)) === index,
      );
      return {
        data: {
          list: latest.slice(0, Number(params.len ?? 100)).map(({ goneFor: _, ...one }) => ({
            ...one,
            ...numbered(one),
            opposite: person(school, others(one, asker)),
          })),
        },
      };
    },
  },

  'selvo/message/view': {
    for: 'pupil',
    answer(call): Reply<typeof letters> & Reply<typeof viewedMessage> {
      const { school, asker, params } = call;
      // An `id` opens a single news item; otherwise `uid` selects a conversation. That uid is in
      // converted form, so the correspondent is converted before comparing.
      const wanted = params.id
        ? own(call, system).filter(({ id }) => id === Number(params.id))
        : own(call, letter).filter((one) => accountID(others(one, asker)) === Number(params.uid));
      return {
        data: {
          list: wanted.map(({ goneFor: _, ...one }) => ({
            ...one,
            ...numbered(one),
            username: person(school, one.sendID).name,
            portraits: person(school, one.sendID).portraits,
          })),
        },
      };
    },
  },

  'selvo/message/send': {
    for: 'pupil',
    answer({ school, asker, params }) {
      // An explicit `receiveID` takes precedence over the account name.
      const receiveID = uidOf(params.receiveID ?? accountNamed(school, params.account)?.uid);
      if (!receiveID) return { status: 1, msg: '收件人不存在' };
      const all = box(school);
      all.push({
        id: all.length + 1,
        letterType: letter,
        sendID: asker,
        receiveID,
        value: params.value,
        type: Number(params.type),
        date: Date.now(),
        goneFor: [],
      });
      return {};
    },
  },

  'selvo/message/deleteStation': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const all = box(school);
      // Deleting a letter deletes its whole conversation.
      const isGone = (one: Letter) =>
        params.stationId.some(
          (id: string) =>
            Number(id) === one.id ||
            (one.letterType === letter &&
              all.some(
                (other) =>
                  other.id === Number(id) && other.letterType === letter && others(other, asker) === others(one, asker),
              )),
        );
      // For user 2001, deleting starting letter 3 also marks 1 and 2, but not 4, which is with
      // someone else. Letters sent later start unmarked, so the conversation then reappears with
      // only those.
      for (const one of all.filter(isGone)) one.goneFor.push(asker);
      return {};
    },
  },
};
