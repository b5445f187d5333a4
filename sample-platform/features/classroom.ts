import { rateOf, recordOf } from '../school/answers';
import { classesOf } from '../school/classes';
import { unfinishedHomework } from '../school/homework';
import { teacherWith, titleOf } from '../school/people';
import { reportsOf } from '../school/reports';
import type { School } from '../school/school';
import { subjects, subjectsOfSchool } from '../school/subjects';
import { examsOf, testsToday } from '../school/tests';
import type { Call, Reply, Routes } from '../types';

/** A route about the child whose classroom session asks. */
const classroomRoute = (answer: (uid: number, call: Call) => Reply) =>
  ({ for: 'classroom', answer: (call: Call) => answer(call.session!.uid!, call) }) as const;

/** The classroom uids of a parent's children. */
const childrenOf = ({ school, session }: Call) => {
  const { children } = school.parents.find(({ uid }) => uid === session!.uid)!;
  return school.children.flatMap(({ uid, classroom }) => (classroom && children.includes(uid) ? classroom.uid : []));
};

/** How a child does in tests and exams this term. */
function summaryOf(school: School, uid: number) {
  const sat = [...school.classTests.map(({ sitting }) => sitting), ...school.exams.flatMap((exam) => exam.subjects.map(({ sitting }) => sitting))]
    .filter((sitting) => classesOf(uid).some(({ id }) => id === sitting.classID) && !sitting.isUnmarked)
    .map((sitting) => recordOf(school, sitting, uid))
    .filter(({ state }) => state === 'submitted');
  const rate = sat.reduce((sum, record) => sum + rateOf(record), 0) / Math.max(1, sat.length);
  return { testTotal: sat.length, scoreRate: Math.round(rate * 10) / 10 };
}

/** What happened last in a class: photos, or else new homework. */
function activityOf(school: School, classID: number) {
  const album = school.albums.find((one) => one.classID === classID);
  if (album) {
    const { id, name, teacher, created, photos } = album;
    return { activityTypeID: 106, uname: titleOf(teacherWith(teacher)), title: name, resourceID: id, date: created, class: [{ id: classID }], resource: photos.map((url) => ({ url })) };
  }
  const [homework] = school.homework.filter((one) => one.classID === classID).sort((one, other) => other.given - one.given);
  return homework && {
    activityTypeID: 102, uname: titleOf(teacherWith(homework.teacher)), title: homework.title, resourceID: homework.id, date: homework.given, class: [{ id: classID }], resource: [],
  };
}

const page = <T>(list: T[], { start, len }: Call['params']) => list.slice(Number(start), Number(start) + Number(len));

export const routes: Routes = {
  'teachingV3/stuhomework/termUnFinishNums': classroomRoute((uid, { school }) => ({ unFinish: unfinishedHomework(school, uid).length })),
  'teachingV3/stuhomework/unFinishNums': classroomRoute((uid, { school }) => ({ unFinish: unfinishedHomework(school, uid, { isOnline: true }).length })),
  'evaluation/stuScanExam/todayScanExamTaskNum': classroomRoute((uid, { school }) => ({ data: { total: testsToday(school, uid).length } })),
  'tms/exam/StatisticsExaminationBasedOnStatus': classroomRoute((uid, { school }) => ({
    data: (['prepared', 'running', 'over'] as const).map((state, index) => ({ status: index + 1, total: examsOf(school, uid, state).length })),
  })),
  'dsapi/study/countStudentReportUnread': classroomRoute((uid, { school }) => ({ data: { total: reportsOf(school, uid).filter(({ isRead }) => !isRead).length } })),
  'traceV3/stu/situation': classroomRoute((uid, { school }) => ({ data: summaryOf(school, uid) })),
  'dsapi/class/getList': classroomRoute((uid, { params }) => ({
    data: { class: classesOf(uid).map(({ id, name, groups }) => ({ id, name, ...(params.isGroup && { groups }) })) },
  })),
  'teachingV3/prepare/getSubjectBySchoolType': classroomRoute(() => ({
    data: { list: Object.entries(subjectsOfSchool).map(([schoolType, ids]) => ({ schoolType: Number(schoolType), subject: ids.map((id) => ({ id, title: subjects[id] })) })) },
  })),

  'renrentong/dynamic/GetActivityLog': classroomRoute((_uid, { school, params }) => {
    const activity = Number(params.start) ? undefined : activityOf(school, Number(params.classID));
    return { data: { list: activity ? [activity] : [] } };
  }),

  'dsapi/user/activeChild': classroomRoute((uid, { school }) => {
    school.children.find(({ classroom }) => classroom?.uid === uid)!.classroom!.activeStatus = 1;
    return {};
  }),

  'dsapi/news/listMsg': {
    for: 'parent',
    answer(call) {
      const own = childrenOf(call);
      const list = call.school.systemMessages.filter(({ childID, isRead }) =>
        own.includes(childID) && (call.params.isRead === undefined || isRead === Number(call.params.isRead)));
      return { data: { list: page(list, call.params), total: list.length } };
    },
  },

  'dsapi/message/homePage': {
    for: 'parent',
    answer(call) {
      const own = childrenOf(call);
      const { appraisals, notices, systemMessages } = call.school;
      const received = appraisals.filter(({ pupil, from }) => own.includes(pupil) && from === 'teacher');
      const sent = notices.filter(({ childID }) => own.includes(childID));
      return {
        data: {
          appraise: { unreadCount: received.filter(({ isRead }) => !isRead).length, lastAppraise: received[0] && { date: received[0].date, title: received[0].text } },
          classMsg: {
            unconfirmedCount: sent.filter(({ confirmStatus }) => !confirmStatus).length,
            unreadCount: sent.filter(({ isRead }) => !isRead).length,
            lastMsg: sent[0] && { date: sent[0].date, title: sent[0].title },
          },
          systemMsg: { unreadCount: systemMessages.filter(({ childID, isRead }) => own.includes(childID) && !isRead).length },
        },
      };
    },
  },

  'dsapi/chatMessage/dialogueList': {
    for: 'parent',
    answer({ school, session }) {
      const unread = school.dialogues.filter(({ parent }) => parent === session!.uid)
        .flatMap(({ messages }) => messages).filter(({ isRead }) => !isRead);
      return { data: { unreadTotal: String(unread.length), list: [] } };
    },
  },
};
