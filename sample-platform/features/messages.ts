/*
 * Serves system messages and school notices, and the message home page with its unread counts.
 * Every route first narrows the school's lists to the caller's children through `visibleTo`, which
 * relies on `childrenOf` for the uids. The entries it returns are the stored objects themselves,
 * so marking one as read or confirmed shows up in later lists and counts. `messageReply` and
 * `noticeReply` then shape single entries for the reply.
 */
import type { homePage, systemMessages as systemMessagesOfMarevo } from '@/apps/marevo/classroom/api';
import type { summary } from '@/apps/marevo/messageHub/api';
import type {
  messageCentre,
  messageList as messageListOfZor,
  messageView as messageViewOfZor,
} from '@/apps/zor/messages/api';
import type { Wire } from '@/core/requests';
import type { notice, noticeList, noticeView } from '@/features/messages/notices/api';
import type { systemMessage, messageList, messageView } from '@/apps/marevo/systemMessages/api';
import { page } from '../page';
import { recordOf } from '../school/answers';
import type { SchoolNotice, SystemMessage } from '../school/messages';
import type { School } from '../school/school';
import type { Call, Reply, Routes } from '../types';
import { accountOf, parentOf } from './account';

/**
 * The `catalogID` that makes `listMsg` return notices. Any other value gives system messages.
 */
const schoolNotices = 2;

/** Returns the classroom uids of a parent's children, or the caller's own for a pupil or a teacher. */
const childrenOf = (call: Call) => {
  // A teacher's uid is returned as it is, since the lookup below goes through the school's
  // children only.
  if (call.person === 'teacher') return [call.asker];
  // A caller with no parent record is taken to be a pupil and stands in as the only child. The
  // uids are then exchanged for classroom uids, and a child without a classroom account drops out.
  const children = parentOf(call)?.children ?? [call.asker];
  return call.school.children.flatMap(({ uid, classroom }) =>
    classroom && children.includes(uid) ? classroom.uid : [],
  );
};

/** Filters a list to the entries that concern the caller, the latest first. */
function visibleTo<T extends { childID: number; date: number }>(call: Call, list: T[]) {
  // `filter` makes a new array, so sorting it leaves the order of the school's own list alone.
  const children = childrenOf(call);
  return list.filter(({ childID }) => children.includes(childID)).sort((one, other) => other.date - one.date);
}

/** Formats a system message for a reply. A message about a test or an exam also gets the child's `aeid` and hand-in status. */
function messageReply(school: School, { sitting, ...message }: SystemMessage): NonNullable<Wire<typeof systemMessage>> {
  // A message without a `sitting` gives NaN here, which finds nothing in the map, so it takes the
  // plain branch below. `sitting` itself is left out of the reply in both branches.
  const given = school.sittings.get(Number(sitting));
  // The sub-apps read the message's heading from `title` instead of `typeName`.
  if (!given) return { ...message, ...{ title: message.typeName } };
  // The status is looked up for the child the message is about, not for the caller, who may be a
  // parent. Type 106 reports it as `aeStatus` and other types as `submitStatus`.
  const { aeid, state } = recordOf(school, given, message.childID);
  const isDone = Number(state === 'submitted');
  return {
    ...message,
    aeid,
    examID: given.paper.id,
    ...(message.typeID === 106 ? { aeStatus: isDone } : { submitStatus: isDone }),
  };
}

/**
 * Removes `childID`, which only serves to decide who may see the notice.
 */
const noticeReply = ({ childID: _, ...record }: SchoolNotice): NonNullable<Wire<typeof notice>> => record;

export const routes: Routes = {
  'dsapi/news/listMsg': {
    for: 'account',
    answer(
      call,
    ): Reply<typeof systemMessagesOfMarevo> &
      Reply<typeof messageList> &
      Reply<typeof messageListOfZor> &
      Reply<typeof noticeList> {
      const { params, school } = call;
      // Filters apply only when the request has them: without `confirmStatus` or `isRead`, both
      // states are listed. Filtering comes before paging, so the pages have no gaps.
      if (Number(params.catalogID) === schoolNotices) {
        const list = visibleTo(call, school.notices).filter(
          ({ confirmStatus }) => params.confirmStatus === undefined || confirmStatus === Number(params.confirmStatus),
        );
        return { data: { list: page(list, params).map(noticeReply) } };
      }
      // `total` in this branch counts all matching messages, not just those on the page.
      const list = visibleTo(call, school.systemMessages).filter(
        ({ isRead }) => params.isRead === undefined || isRead === Number(params.isRead),
      );
      return { data: { list: page(list, params).map((message) => messageReply(school, message)), total: list.length } };
    },
  },

  'dsapi/news/viewMsg': {
    for: 'account',
    answer(call): Reply<typeof messageView> & Reply<typeof messageViewOfZor> & Reply<typeof noticeView> {
      // The request does not say which kind it wants, so both lists are searched, and a system
      // message wins over a notice. An unknown id gives undefined data. Viewing does not mark the
      // entry as read, which is left to `readMsg`.
      const message = visibleTo(call, call.school.systemMessages).find(({ _id }) => _id === call.params._id);
      const schoolNotice = visibleTo(call, call.school.notices).find(({ _id }) => _id === call.params._id);
      return { data: message ? messageReply(call.school, message) : schoolNotice && noticeReply(schoolNotice) };
    },
  },

  'dsapi/news/readMsg': {
    for: 'account',
    answer(call) {
      // The spread builds a temporary array, but its elements are the stored objects, so setting
      // `isRead` on them lasts.
      for (const message of visibleTo(call, [...call.school.systemMessages, ...call.school.notices])) {
        if (message._id === call.params._id) message.isRead = 1;
      }
      return {};
    },
  },

  'dsapi/news/delMsg': {
    // Accept any session, because the main app sends the parent's academy session to the classroom server.
    for: 'anybody',
    answer(call) {
      const { school, params } = call;
      // Searching among visible messages keeps a caller from deleting someone else's. If nothing
      // matches, `deleted` is undefined and the filter below keeps every message. Notices are not
      // touched.
      const deleted = visibleTo(call, school.systemMessages).find(({ _id }) => _id === params._id);
      school.systemMessages = school.systemMessages.filter((message) => message !== deleted);
      return {};
    },
  },

  'dsapi/news/confirmMessage': {
    for: 'account',
    answer(call) {
      const schoolNotice = visibleTo(call, call.school.notices).find(({ _id }) => _id === call.params._id);
      if (!schoolNotice) return { status: 1, msg: '通知已被撤回' };
      // Confirmation type 2 needs an image of the signature. The check comes before the update, so
      // a refused request leaves the notice unconfirmed.
      if (schoolNotice.confirmType === 2 && !call.params.confirmImgUrl) return { status: 1, msg: '请先签名' };
      Object.assign(schoolNotice, { confirmStatus: 1, confirmName: accountOf(call).name, confirmTime: Date.now() });
      return {};
    },
  },

  'dsapi/message/homePage': {
    for: 'account',
    answer(call): Reply<typeof homePage> & Reply<typeof summary> & Reply<typeof messageCentre> {
      const children = childrenOf(call);
      const { appraisals, notices, systemMessages } = call.school;
      // Appraisals are not sorted here, so `lastAppraise` is whichever comes first in the school's
      // list. Those not written by a teacher are left out.
      const received = appraisals.filter(({ pupil, from }) => children.includes(pupil) && from === 'teacher');
      // Sorted latest first, so `sent[0]` is the newest notice. With no notices, `lastMsg` is
      // undefined.
      const sent = visibleTo(call, notices);
      return {
        data: {
          appraise: {
            unreadCount: received.filter(({ isRead }) => !isRead).length,
            lastAppraise: received[0] && { date: received[0].date, title: received[0].text },
          },
          classMsg: {
            unconfirmedCount: sent.filter(({ confirmStatus }) => !confirmStatus).length,
            unreadCount: sent.filter(({ isRead }) => !isRead).length,
            lastMsg: sent[0] && { date: sent[0].date, title: sent[0].title },
          },
          systemMsg: {
            unreadCount: visibleTo(call, systemMessages).filter(({ isRead }) => !isRead).length,
            lastMsg: visibleTo(call, systemMessages).map(({ date, typeName }) => ({ date, title: typeName }))[0],
          },
        },
      };
    },
  },
};
