/*
 * Serves the figures and lists around a pupil's classes: open homework, tests, exams, unread
 * reports, mean score, class members and latest activity. Most routes filter the shared school
 * data for the asking user or a given class and reply with counts or reshaped rows. Two helpers do
 * the longer work, one for the score summary and one for the activity. Activating a child is the
 * one request here that changes the school data directly.
 */
import { Role } from '@/core/session/role';
import type { total, examTotals, situation, activities } from '@/apps/marevo/classroom/api';
import type { memberList, classList, taughtSubjects } from '@/kits/people/classes/classes';
import { classroomRoute, schoolRoute } from '../classroomRoute';
import { rateOf, recordOf } from '../school/answers';
import { classesOf, classesTaughtBy, classWith } from '../school/classes';
import { unfinishedHomework } from '../school/homework';
import { academyID, teacherWith, titleOf } from '../school/people';
import { pupilWith } from '../school/pupils';
import { reportsOf } from '../school/reports';
import type { School } from '../school/school';
import { subjects, subjectsOfSchool } from '../school/subjects';
import { examsOf, testsToday } from '../school/tests';
import type { Reply, Routes } from '../types';

/** Returns the number of tests and exams that a child took this term, and the mean score rate. */
function summaryOf(school: School, uid: number) {
  // Class tests and the subjects of exams are both reduced to sittings, so each exam subject
  // counts as one test. Sittings of other classes and unmarked ones go first, and then those that
  // the child did not submit.
  const sat = [
    ...school.classTests.map(({ sitting }) => sitting),
    ...school.exams.flatMap((exam) => exam.subjects.map(({ sitting }) => sitting)),
  ]
    .filter((sitting) => classesOf(uid).some(({ id }) => id === sitting.classID) && !sitting.isUnmarked)
    .map((sitting) => recordOf(school, sitting, uid))
    .filter(({ state }) => state === 'submitted');
  // With no sittings this is 0 / 0, which gives NaN. The return below leaves out scoreRate in that
  // case, so the NaN never reaches the reply.
  const rate = sat.reduce((sum, record) => sum + rateOf(record), 0) / sat.length;
  // Rates of 80, 85 and 91 give a testTotal of 3 and a scoreRate of 85.3.
  return { testTotal: sat.length, ...(sat.length && { scoreRate: Math.round(rate * 10) / 10 }) };
}

/** Returns a class's latest activity: its newest album, or else its newest homework. */
function activityOf(school: School, classID: number) {
  // This takes the first match, so the result is the newest album only while the albums are kept
  // newest first.
  const album = school.albums.find((one) => one.classID === classID);
  if (album) {
    const { id, name, teacher, created, photos } = album;
    return {
      activityTypeID: 106,
      uname: titleOf(teacherWith(teacher)),
      title: name,
      resourceID: id,
      date: created,
      class: [{ id: classID }],
      resource: photos.map((url) => ({ url })),
    };
  }
  // The sort works on the filtered copy and leaves the order of the school's homework alone. A
  // class without homework gives undefined, which the route turns into an empty list.
  const [homework] = school.homework
    .filter((one) => one.classID === classID)
    .sort((one, other) => other.given - one.given);
  // Leaves out the name, title and date on purpose, because not every activity has them.
  return homework && { activityTypeID: 102, resourceID: homework.id, class: [{ id: classID }], resource: [] };
}

/**
 * The exam totals depend on the order of their states, because the status is the index plus one:
 * prepared is 1, running is 2 and over is 3.
 */
export const routes: Routes = {
  'teachingV3/stuhomework/termUnFinishNums': classroomRoute((uid, { school }) => ({
    unFinish: unfinishedHomework(school, uid).length,
  })),
  'teachingV3/stuhomework/unFinishNums': classroomRoute((uid, { school }) => ({
    unFinish: unfinishedHomework(school, uid, { isOnline: true }).length,
  })),
  'evaluation/stuScanExam/todayScanExamTaskNum': classroomRoute(
    (uid, { school }): Reply<typeof total> => ({ data: { total: testsToday(school, uid).length } }),
  ),
  'tms/exam/StatisticsExaminationBasedOnStatus': classroomRoute(
    (uid, { school }): Reply<typeof examTotals> => ({
      data: (['prepared', 'running', 'over'] as const).map((state, index) => ({
        status: index + 1,
        total: examsOf(school, uid, state).length,
      })),
    }),
  ),
  'dsapi/study/countStudentReportUnread': classroomRoute((uid, { school }) => ({
    data: { total: reportsOf(school, uid).filter(({ isRead }) => !isRead).length },
  })),
  'traceV3/stu/situation': classroomRoute(
    (uid, { school }): Reply<typeof situation> => ({ data: summaryOf(school, uid) }),
  ),
  'dsapi/class/getList': schoolRoute(
    (asker, { school, params }): Reply<typeof classList> => ({
      data: {
        class: [...classesOf(params.uid ?? asker), ...classesTaughtBy(params.uid ?? asker)].map(
          ({ id, name, groups, pupils, timetable, schoolTypeID }) => {
            // A class with an empty timetable has no first lesson, and its creater is then left
            // undefined.
            const [first] = timetable;
            // This holds one entry for each child with a classroom account in the class, so the
            // count is of children, even where two share a parent.
            const parents = school.children.filter(({ classroom }) => classroom && pupils.includes(classroom.uid));
            // The counts come in a fixed order: pupils, teachers, then the list above. The Set
            // counts a teacher with several lessons once, which is why both length and size are
            // handled.
            return {
              id,
              name,
              schoolTypeID,
              ...(params.isGroup && { groups }),
              ...(params.isCount && {
                creater: first && teacherWith(first.teacher).name,
                member: [pupils, new Set(timetable.map(({ teacher }) => teacher)), parents].map((list) => ({
                  count: Array.isArray(list) ? list.length : list.size,
                })),
              }),
            };
          },
        ),
      },
    }),
  ),
  'dsapi|tsapi/class/getMember': schoolRoute((_uid, { school, params }): Reply<typeof memberList> => {
    // The class must exist, as an unknown id throws here.
    const { pupils, timetable } = classWith(params.classid)!;
    // The timetable has a row per lesson, so a teacher can appear here several times. Keying the
    // reply by uid folds these rows into one.
    const teachers = timetable
      .map(({ teacher }) => teacherWith(teacher))
      .map(({ uid, name, subject, phone, portrait }) => ({
        uid,
        svuid: academyID(uid),
        name,
        subject,
        phone,
        portraits: portrait,
        type: Role.teacher,
      }));
    const students = pupils.map((uid) => {
      const { name, portrait } = pupilWith(uid)!;
      // A pupil without an entry among the children gets no svuid, and the parent search below
      // then matches nobody.
      const child = school.children.find(({ classroom }) => classroom?.uid === uid);
      // Most generated classmates have no `parent` field, and some have an empty list, so that both cases occur.
      const parent = school.parents
        .filter(({ children }) => child && children.includes(child.uid))
        .map((one) => ({
          uid: one.uid,
          name: one.name,
          type: Role.parent,
          phone: one.phone,
          children: [{ uid, name, portraits: portrait }],
        }));
      // For pupils without such an entry, uid 20430 gets an empty parent list and uid 20431 gets
      // no parent field.
      return {
        uid,
        svuid: child?.uid,
        name,
        portraits: portrait,
        type: Role.pupil,
        ...((child || uid % 10 === 0) && { parent }),
      };
    });
    // Without a type, both teachers and pupils stay in the list.
    const members = [...teachers, ...students].filter(({ type }) => !params.type || type === Number(params.type));
    // Integer-like keys are listed in ascending order, so members come out by uid and not in the
    // order of the arrays.
    return { data: { member: Object.fromEntries(members.map((one) => [one.uid, one])) } };
  }),
  'teachingV3/prepare/getSubjectBySchoolType': schoolRoute(
    (): Reply<typeof taughtSubjects> => ({
      data: {
        list: Object.entries(subjectsOfSchool).map(([schoolType, ids]) => ({
          schoolType: Number(schoolType),
          subject: ids.map((id) => ({ id, title: subjects[id] })),
        })),
      },
    }),
  ),

  'renrentong/dynamic/GetActivityLog': classroomRoute((_uid, { school, params }): Reply<typeof activities> => {
    // There is at most one activity to show, so a request that starts beyond the first entry gets
    // an empty list, which ends the paging.
    const activity = Number(params.start) ? undefined : activityOf(school, Number(params.classID));
    return { data: { list: activity ? [activity] : [] } };
  }),

  'dsapi/user/activeChild': classroomRoute((uid, { school }) => {
    // This changes the shared child entry itself, so later requests see the new status. The asker
    // must be the classroom account of a child, or the line throws.
    school.children.find(({ classroom }) => classroom?.uid === uid)!.classroom!.activeStatus = 1;
    return {};
  }),
};
