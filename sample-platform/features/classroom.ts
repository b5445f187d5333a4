import type { SampleChild } from '../school/people';
import type { Call, Reply, Routes } from '../types';

const hour = 3_600_000;

/** What a child has to do and to read, by its classroom uid. */
interface Classroom {
  classes: { id: number; name: string }[];
  homework: number;
  onlineHomework: number;
  classTests: number;
  exams: number;
  reports: number;
  summary: { testTotal: number; scoreRate: number };
  activity?: Record<string, unknown>;
}

const classrooms: Record<number, Classroom> = {
  52001: {
    classes: [{ id: 301, name: '八年级（3）班' }, { id: 302, name: '数学兴趣班' }],
    homework: 3, onlineHomework: 1, classTests: 2, exams: 0, reports: 1,
    summary: { testTotal: 14, scoreRate: 84.6 },
    activity: {
      activityTypeID: 106, uname: '王老师', title: '秋季运动会', resourceID: 7001, class: [{ id: 301 }],
      resource: ['relay', 'football', 'prize', 'picnic'],
    },
  },
  62002: {
    classes: [{ id: 1012, name: '高一（12）班' }],
    homework: 7, onlineHomework: 0, classTests: 0, exams: 1, reports: 0,
    summary: { testTotal: 22, scoreRate: 92.1 },
    activity: { activityTypeID: 102, uname: '李老师', title: '物理：牛顿第二定律练习', resourceID: 8802, class: [{ id: 1012 }] },
  },
  52004: {
    classes: [{ id: 602, name: '六年级（2）班' }],
    homework: 0, onlineHomework: 0, classTests: 0, exams: 0, reports: 0,
    summary: { testTotal: 0, scoreRate: 0 },
  },
};

const primary = ['语文', '数学', '英语', '科学'];
const junior = ['语文', '数学', '英语', '物理', '化学', '生物', '历史', '地理', '道德与法治'];
const subjects = [primary, junior, junior].map((titles, index) => ({
  schoolType: index + 1,
  subject: titles.map((title, position) => ({ id: position + 1, title })),
}));

const ofChild = ({ session }: Call) => classrooms[session!.uid!]!;

/** A route that answers from the child's classroom. */
const classroomRoute = (answer: (classroom: Classroom, call: Call) => Reply) =>
  ({ for: 'classroom', answer: (call: Call) => answer(ofChild(call), call) }) as const;

const notices = (children: SampleChild[]) => [
  { typeName: '作业提醒', message: '<p>八年级数学作业“一次函数的应用”今晚 20:00 截止</p>' },
  { typeName: '考试成绩', message: '<p>陈诗涵的期中考试成绩已发布</p>' },
  { typeName: '学校通知', message: '<p>下周三下午召开家长会，请准时参加</p>' },
].slice(0, children.length).map((notice, index) => ({
  ...notice, _id: `notice-${index}`, typeID: 114, subTypeID: 0, isRead: 0, date: Date.now() - (index + 1) * 3 * hour,
}));

export const routes: Routes = {
  'teachingV3/stuhomework/termUnFinishNums': classroomRoute(({ homework }) => ({ unFinish: homework })),
  'teachingV3/stuhomework/unFinishNums': classroomRoute(({ onlineHomework }) => ({ unFinish: onlineHomework })),
  'evaluation/stuScanExam/todayScanExamTaskNum': classroomRoute(({ classTests }) => ({ data: { total: classTests } })),
  'tms/exam/StatisticsExaminationBasedOnStatus': classroomRoute(({ exams }) => ({
    data: [{ status: 0, total: 1 }, { status: 1, total: exams }, { status: 2, total: 6 }],
  })),
  'dsapi/study/countStudentReportUnread': classroomRoute(({ reports }) => ({ data: { total: reports } })),
  'traceV3/stu/situation': classroomRoute(({ summary }) => ({ data: summary })),
  'dsapi/class/getList': classroomRoute(({ classes }) => ({ data: { class: classes } })),
  'teachingV3/prepare/getSubjectBySchoolType': classroomRoute(() => ({ data: { list: subjects } })),

  'renrentong/dynamic/GetActivityLog': classroomRoute(({ activity, classes }, { params, origin }) => {
    const isOwn = classes[0]?.id === Number(params.classID);
    if (!activity || !isOwn) return { data: { list: [] } };
    const resource = (activity.resource as string[] | undefined)?.map((name) => ({ url: `${origin}/files/album/${name}.svg` }));
    return { data: { list: [{ ...activity, resource, date: Date.now() - 5 * hour }] } };
  }),

  'dsapi/user/activeChild': {
    for: 'classroom',
    answer({ school, session }) {
      school.children.find(({ classroom }) => classroom?.uid === session!.uid)!.classroom!.activeStatus = 1;
      return {};
    },
  },

  'dsapi/news/listMsg': {
    for: 'parent',
    answer({ school, session, params }) {
      const { children } = school.parents.find(({ uid }) => uid === session!.uid)!;
      const list = notices(school.children.filter(({ uid }) => children.includes(uid)));
      return { data: { list: list.slice(Number(params.start), Number(params.start) + Number(params.len)), total: list.length } };
    },
  },

  'dsapi/message/homePage': {
    for: 'parent',
    answer: () => ({ data: { appraise: { unreadCount: 1 }, classMsg: { unconfirmedCount: 2 }, systemMsg: { unreadCount: 3 } } }),
  },

  'dsapi/chatMessage/dialogueList': { for: 'parent', answer: () => ({ data: { unreadTotal: '1', list: [] } }) },
};
