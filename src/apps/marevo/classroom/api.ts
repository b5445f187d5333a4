import {
  dataOf,
  id,
  listOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
  type RequestOptions,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const retryOptions = { retryCount: 2, retryInterval: 3000 };

const unfinished = shape({ unFinish: maybeNumber });
export const total = shape({ total: maybeNumber });
export const examTotals = listOf(total);
export const dialogues = shape({ unreadTotal: number });
export const homePage = shape({
  appraise: shape({ unreadCount: number }),
  classMsg: shape({ unconfirmedCount: number }),
  systemMsg: shape({ unreadCount: number }),
});
export const situation = shape({ testTotal: maybeNumber, scoreRate: maybeNumber });
export const systemMessages = shape({
  list: listOf(shape({ _id: id, typeName: maybeText, message: text })),
  total: number,
});
export const activities = shape({
  list: listOf(
    shape({
      activityTypeID: number,
      uname: maybeText,
      title: maybeText,
      date: maybeNumber,
      resource: listOf(shape({ url: text })),
      /** The album's id, for photo activities. */
      resourceID: maybeId,
      class: listOf(shape({ id })),
    }),
  ),
});

/** The number of the child's recent tests and the average score rate. */
export type TestSummary = Clean<typeof situation>;
/** A system message to the parent. Its `message` field is HTML. */
export type SystemMessage = Clean<typeof systemMessages>['list'][number];
export type Activity = Clean<typeof activities>['list'][number];

const ended = 1;

/** Loaders for the counts of the child's homework and exams, and of unread messages from teachers. */
export const taskFigures = ({ request }: Classroom) => ({
  homework: async () =>
    unfinished(await request.jsonp('stuhomework/termUnFinishNums', { _host: 'BV3_HOST' }, retryOptions)).unFinish,
  onlineHomework: async () =>
    unfinished(await request.jsonp('stuhomework/unFinishNums', { _host: 'BV3_HOST', type: 6 }, retryOptions)).unFinish,
  exams: async () =>
    dataOf(
      examTotals,
      await request.jsonp('exam/StatisticsExaminationBasedOnStatus', { _host: 'TMS_HOST' }, retryOptions),
    )[ended]?.total,
  chats: async () =>
    dataOf(
      dialogues,
      await requestSV.jsonp(
        'chatMessage/dialogueList',
        { _host: 'SVDA_HOST', letterType: 1, start: 0, len: 0 },
        retryOptions,
      ),
    ).unreadTotal,
});

/** Loader for the count of the child's class tests of today. */
export const todayFigures = ({ request }: Classroom) => ({
  classTests: async () =>
    dataOf(total, await request.jsonp('stuScanExam/todayScanExamTaskNum', { _host: 'CP_HOST', type: 6 }, retryOptions))
      .total,
});

/** Loads the parent's unread or unconfirmed message counts, by kind. */
export const messageCounts = async (options?: RequestOptions) =>
  dataOf(homePage, await requestSV.jsonp('message/homePage', { _host: 'SVDA_HOST' }, options));

/** Loaders for the counts of new notices and unread reports, and for the test summary. */
export const newsFigures = ({ request }: Classroom) => ({
  notices: async () => {
    const { appraise, classMsg } = await messageCounts(retryOptions);
    return appraise.unreadCount + classMsg.unconfirmedCount;
  },
  /** Loads the number of unread learning reports. The reply is either `{ total }` or a bare number. */
  reports: async () => {
    const { data } = await request.jsonp('study/countStudentReportUnread');
    return number(data) || total(data).total;
  },
  summary: async () => dataOf(situation, await request.jsonp('stu/situation', { _host: 'TRACE3_HOST' }, retryOptions)),
});

/** Loads the parent's first eight unread system messages, and the total number of unread ones. */
export const unreadMessages = async () =>
  dataOf(
    systemMessages,
    await requestSV.jsonp(
      'news/listMsg',
      {
        _host: 'SVDA_HOST',
        catalogID: 1,
        start: 0,
        len: 8,
        isRead: 0,
        totalInt: 1,
      },
      retryOptions,
    ),
  );

/** Loads the newest entry of a class's activity feed. */
export async function newestActivity({ request }: Classroom, classID: ID): Promise<Activity | undefined> {
  const reply = await request.jsonp('dynamic/GetActivityLog', {
    _host: 'RRT_HOST',
    readTypeID: 2,
    start: 0,
    hasAlbum: 1,
    len: 1,
    classID,
  });
  return dataOf(activities, reply).list[0];
}
