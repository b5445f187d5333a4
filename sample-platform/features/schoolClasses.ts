/*
 * Serves class details and edits for teachers, the staff list, notices, and the links between
 * parents and children. Edits don't touch the shared classes: they go into a per-class object from
 * changesOf, which infoOf and usedIn lay over the class's own values when they read. Notices are
 * stored in school.notices, one copy per recipient. Children have two uids, their own and one for
 * the classroom, and getRelevance converts between them.
 */
import type { schoolChildren } from '@/apps/zor/classroomNumbers';
import type { classInfo, taughtSubjects, usedNumbers } from '@/apps/zor/classes/api';
import type { Wire } from '@/core/requests';
import { schoolRoute, teacherRoute } from '../classroomRoute';
import { classes, classWith, type SchoolClass } from '../school/classes';
import { portraitOf, teachers, teacherWith, titleOf } from '../school/people';
import type { School } from '../school/school';
import { subjects, subjectsOfSchool } from '../school/subjects';
import type { Reply, Routes } from '../types';
import { userYearOf } from './account';

/**
 * An edit adds only the keys it changes. Readers spread this object over the class's own values,
 * so an absent key keeps the original, while a key set to undefined would hide it.
 */
interface ClassChanges {
  thumb?: string;
  intro?: string;
  grade?: number;
  classnum?: number;
  headTeacherID?: number;
  /** The subjects taught in this class, by teacher uid. */
  subjects: Record<number, string[]>;
}

/**
 * Takes the number in full-width parentheses from the name, so （3） gives 3. Without one, the last
 * two digits of the id are used: 10021 gives 21.
 */
const numberOf = ({ id, name }: SchoolClass) => Number(/（(\d+)）/.exec(name)?.[1] ?? id % 100);

/** Returns the changes that teachers have made to a class. */
const changesOf = (school: School, classID: number) =>
  school.feature(`class-${classID}`, (): ClassChanges => ({ subjects: {} }));

/**
 * The teacher's uid selects whose subjects to show: those saved for this class if there are some,
 * otherwise the teacher's general ones. The changes are spread last so that they win over the
 * defaults above them.
 */
function infoOf(school: School, classID: unknown, teacher: number): Reply<typeof classInfo> {
  const one = classWith(Number(classID));
  if (!one) return { status: 1, msg: '没有找到班级' };
  // Subjects are taken out because they are keyed by teacher, and the reply holds only the
  // requesting teacher's list.
  const { subjects: taught, ...changed } = changesOf(school, one.id);
  const schtype = one.schoolTypeID;
  return {
    data: {
      id: one.id,
      name: one.name,
      intro: '团结友爱，认真踏实。',
      grade: one.gradeID,
      classnum: numberOf(one),
      schtype,
      schoolschtype: [1, 2, 3],
      headTeacherID: one.timetable[0]?.teacher,
      user: { subject: taught[teacher] ?? teacherWith(teacher).subject },
      ...changed,
    },
  };
}

/** Returns the class numbers that are in use in a grade. */
const usedIn = (school: School, gradeID: number) =>
  classes
    .map((one) => ({ gradeID: one.gradeID, classnum: numberOf(one), ...changesOf(school, one.id) }))
    .filter((one) => one.gradeID === gradeID)
    .map(({ classnum }) => classnum);

/**
 * getExistNumber adds 5 to the numbers it finds, so 5 is reported as taken in every grade. A class
 * moved by infoEdit counts in its new grade, because usedIn applies the changes before it filters.
 */
export const routes: Routes = {
  'dsapi/class/getInfo': teacherRoute((uid, { school, params }) => infoOf(school, params.classid, uid)),
  'dsapi/class/getExistNumber': teacherRoute(
    (_uid, { school, params }): Reply<typeof usedNumbers> => ({
      data: { number: [...usedIn(school, Number(params.gradeId)), 5] },
    }),
  ),
  'dsapi/class/getSubjectBySchtype': teacherRoute(
    (_uid, { params }): Reply<typeof taughtSubjects> => ({
      data: { subject: subjectsOfSchool[Number(params.schooltype)]?.map((id) => ({ id, name: subjects[id] })) },
    }),
  ),
  'dsapi/class/setTeacherSubject': teacherRoute((uid, { school, params }) => {
    // Splitting an empty string gives one empty piece, which the filter drops, so an empty choice
    // is saved as an empty list.
    const ids = String(params.subject).split(',').filter(Boolean);
    // Saves names, not ids, because infoOf returns them as they are. The teacher's former list for
    // this class is replaced, and other teachers' lists stay.
    changesOf(school, Number(params.classid)).subjects[uid] = ids.map(
      (id) => subjects[Number(id) as keyof typeof subjects],
    );
    return {};
  }),
  'dsapi/class/infoEdit': teacherRoute(
    (_uid, { school, params: { classid, intro, grade, classnum, headTeacherID } }) => {
      // A field that wasn't sent adds no key, so earlier edits survive. An empty intro is saved,
      // since only undefined is skipped. The class number is saved only along with a grade, so a
      // request that changes the number must send both.
      Object.assign(changesOf(school, Number(classid)), {
        ...(intro !== undefined && { intro }),
        ...(grade && { grade: Number(grade), classnum: Number(classnum) }),
        ...(headTeacherID && { headTeacherID: Number(headTeacherID) }),
      });
      return {};
    },
  ),
  'dsapi/class/protraitsEdit': teacherRoute((_uid, { school, params }) => {
    // The prefix is added here, so fileStream must be the bare base64 data.
    changesOf(school, Number(params.classid)).thumb = `data:image/jpeg;base64,${params.fileStream}`;
    return {};
  }),

  'dsapi/class/getUserPositionMap': teacherRoute(() => {
    const staff = (of: typeof teachers) =>
      of.map(({ uid, name, subject }) => ({
        uid,
        name,
        portrait: portraitOf(uid),
        subject: subject.map((subjectName) => ({ subjectName })),
        grade: [],
      }));
    // The groups below pick teachers by position, so this needs at least four teachers with uids
    // under 3100, and their order in the list decides who goes where.
    const junior = teachers.filter(({ uid }) => uid < 3100);
    return {
      data: {
        教学组: { 语文组: staff(junior.slice(0, 1)), 理科组: staff([junior[1]!, junior[3]!]) },
        其他组: staff([junior[2]!]),
      },
    };
  }),

  'dsapi/notice/send': teacherRoute((uid, { school, params: { data } }) => {
    // Every id must belong to an existing class, because the code below reads name and pupils from
    // each result.
    const chosen = (data.classid as unknown[]).map((id) => classWith(Number(id))!);
    // Taken once, so that all copies of a notice carry the same date and their ids differ only in
    // the recipient's uid.
    const date = Date.now();
    const sender = {
      senderName: titleOf(teacherWith(uid)),
      typeName: chosen.map(({ name }) => name).join('、'),
      isRead: 0,
      attachments: [],
    };
    // The sender gets a copy too.
    for (const childID of [uid, ...new Set(chosen.flatMap(({ pupils }) => pupils))]) {
      // New copies go to the front of the list. The Set above gives a pupil who is in two chosen
      // classes one copy.
      school.notices.unshift({
        ...sender,
        _id: `notice-${date}-${childID}`,
        title: data.title,
        message: data.text,
        date,
        childID,
        confirmType: 1,
        confirmStatus: 0,
      });
    }
    return {};
  }),

  'dsapi/system/getRelevance': schoolRoute((uid, { school, ssk }) => {
    // The session decides the direction: a parent gets their children, and anyone else gets the
    // parents of the pupil with this classroom uid.
    const parent = school.parents.find((one) => one.uid === school.sessions.get(ssk)?.id);
    if (parent) {
      // Filters and converts in one pass: children without a classroom are left out, and the
      // others are identified by classroom uid.
      const own = school.children.flatMap(({ classroom, ...child }) =>
        classroom && parent.children.includes(child.uid) ? [{ ...child, id: classroom.uid }] : [],
      );
      return {
        data: own.map((child) => ({
          id: child.id,
          name: child.name,
          schoolTypeID: child.schoolTypeID,
          userYear: userYearOf(child),
        })) satisfies Wire<typeof schoolChildren>,
      };
    }
    // Parents list children by their own uid, so the classroom uid must first be resolved to a
    // child. If there is none, the reply is an empty list.
    const pupil = school.children.find((one) => one.classroom?.uid === uid);
    return {
      data: school.parents
        .filter(({ children }) => pupil && children.includes(pupil.uid))
        .map((one) => ({ uid: one.uid, account: one.account || one.phone, name: one.name, portraits: one.portrait })),
    };
  }),
};
