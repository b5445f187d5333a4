import { useClass } from '@/core/classes/class';
import { appConf } from '@/core/config/appConf';
import { $request, request } from '@/core/requests';
import { useUser } from '@/core/session';

const patiently = { retryCount: 2, retryInterval: 3000 };
const numberIn = (value: unknown) => Math.trunc(Number(value)) || 0;

/** What waits for the child, and the teachers' unread messages. */
export const tasks = {
  homework: async (): Promise<number | undefined> =>
    (await $request.jsonp('stuhomework/termUnFinishNums', { _host: appConf.BV3_HOST }, patiently)).unFinish,
  onlineHomework: async (): Promise<number | undefined> =>
    (await $request.jsonp('stuhomework/unFinishNums', { _host: appConf.BV3_HOST, type: 6 }, patiently)).unFinish,
  classTests: async (): Promise<number | undefined> =>
    (await $request.jsonp('stuScanExam/todayScanExamTaskNum', { _host: appConf.CP_HOST, type: 6 }, patiently)).data?.total,
  exams: async (): Promise<number | undefined> =>
    (await request.jsonp('exam/StatisticsExaminationBasedOnStatus', { _host: appConf.TMS_HOST }, patiently)).data?.[1]?.total,
  chats: async () => {
    const { data } = await request.jsonp('chatMessage/dialogueList', { _host: appConf.SVDA_HOST, letterType: 1, start: 0, len: 0 }, patiently);
    return numberIn(data?.unreadTotal);
  },
};

/** How the child does in tests. */
export interface TestSummary {
  testTotal?: number;
  scoreRate?: number;
}

export const news = {
  notices: async () => {
    const { data } = await $request.jsonp('message/homePage', { _host: appConf.SVDA_HOST, ssk: useUser().user.ssk }, patiently);
    return numberIn(data?.appraise?.unreadCount) + numberIn(data?.classMsg?.unconfirmedCount);
  },
  reports: async () => numberIn((await request.jsonp('study/countStudentReportUnread')).data?.total),
  summary: async (): Promise<TestSummary | undefined> =>
    (await $request.jsonp('stu/situation', { _host: appConf.TRACE3_HOST }, patiently)).data,
};

export interface SystemMessage {
  _id: string;
  typeName?: string;
  /** Markup. */
  message?: string;
}

/** The parent's unread system messages. */
export const messages = {
  unread: async (): Promise<{ list: SystemMessage[]; total: number }> => {
    const { data } = await request.jsonp('news/listMsg', {
      _host: appConf.SVDA_HOST, ssk: useUser().user.ssk, catalogID: 1, start: 0, len: 8, isRead: 0, totalInt: 1,
    }, patiently);
    return { list: data?.list ?? [], total: numberIn(data?.total) };
  },
};

export interface Option {
  id: string | number;
  name: string;
}

const withClassroomInfo = 2;

/** The child's classes, and the subjects of its kind of school. */
export const lists = {
  classes: async () => await useClass().getList(withClassroomInfo) as Option[],
  subjects: async (): Promise<Option[]> => {
    const { schoolTypeID, bvinfo } = useUser().childS!;
    // Until the parent has completed the child's profile, the school knows better.
    const wanted = Number(schoolTypeID ?? bvinfo?.schoolTypeID);
    const ofType = (await useClass().getAllSubject()).find(({ schoolType }) => Number(schoolType) === wanted);
    return (ofType?.subject ?? []).map(({ id, title }) => ({ id: id!, name: title }));
  },
};

export interface Activity {
  activityTypeID: number;
  uname?: string;
  title?: string;
  date?: number;
  resource?: { url: string }[];
  /** For photos: their album. */
  resourceID?: string | number;
  class?: unknown[];
}

/** The newest activity of a class. */
export async function newestActivity(classID: Option['id']): Promise<Activity | undefined> {
  const { data } = await $request.jsonp<{ list?: Activity[] } | undefined>('dynamic/GetActivityLog', {
    _host: appConf.RRT_HOST, readTypeID: 2, start: 0, hasAlbum: 1, len: 1, classID,
  });
  return data?.list?.[0];
}
