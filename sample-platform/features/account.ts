/*
 * Builds account replies for pupils, parents and teachers and answers the routes for sign-in,
 * sign-out and the user agreement. A sign-in route finds the asker's record and passes it to
 * `accountReply`, which picks the builder for that kind of account and adds the session keys. Keys
 * come from `sessionOf`, and a second one, `bvssk`, is added when a classroom server is found for
 * the person. Sign-out removes the old key from `school.sessions`.
 */
import type { agreementReply } from '@/core/session/account';
import type { Wire } from '@/core/requests';
import type { accountInfo } from '@/core/session/records';
import { Role } from '@/core/session/role';
import { accounts, personOf, type SampleAccount } from '../school/accounts';
import { classesOf, classesTaughtBy } from '../school/classes';
import { boughtOf, learningOf, serviceOf } from '../school/learning';
import { shelfOf } from '../school/microLessons';
import {
  academyID,
  accountID,
  portraitOf,
  schools,
  type SampleChild,
  type SampleParent,
  type Teacher,
} from '../school/people';
import { sessionOf, type School } from '../school/school';
import { subjects } from '../school/subjects';
import type { Call, Reply, Routes } from '../types';
import { hasHelp } from './helpMembership';

/**
 * Keeps `classroom` out of a child's record and `password` out of a parent's. The copy is shallow,
 * so nested objects are still those of the school's data.
 */
const without = <T extends object>(record: T, field: keyof T) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => name !== field));

/**
 * The first grade of each stage, indexed by `schoolTypeID`; the 0 at the front keeps stage 1 at
 * index 1. A pupil of stage 2 in grade 8 during school year 2025 entered in 2025 - (8 - 7) = 2024.
 */
const firstGrades = [0, 1, 7, 10];
/** Returns the calendar year in which the current school year began. A school year begins in September. */
const schoolYear = () => new Date(Date.now() - 243 * 86_400_000).getFullYear();
/** Returns the year in which a pupil entered the current school stage. */
export const userYearOf = ({ gradeID, schoolTypeID }: SampleChild) =>
  schoolYear() - (gradeID - firstGrades[schoolTypeID]!);

/** Builds the reply data for a child's classroom account. Returns undefined if the child has none. */
export function classroomAccount({ school, origin }: Pick<Call, 'school' | 'origin'>, child: SampleChild) {
  if (!child.classroom) return undefined;
  // Takes `server` out of the spread state, because the app gets it as part of `host`. The `uid`
  // in the reply is the classroom one, whereas the session is opened for the child's own `uid`
  // together with the server.
  const { uid, server, ...state } = child.classroom;
  return {
    ...state,
    uid,
    host: `${origin}/${server}`,
    ssk: sessionOf(school, { person: 'pupil', id: child.uid, server }),
    name: child.name,
    uname: child.account,
    realName: child.name,
    school: child.school,
    schoolTypeID: child.schoolTypeID,
    userYear: userYearOf(child),
    isNeedActive: 1,
    class: classesOf(uid).map(({ id, name }) => ({ id, name })),
  };
}

/**
 * Carries up to two session keys: `ssk` for the child and, with a classroom account, `bvssk` for
 * the same child on the classroom server. `uname` falls back to the account when the name is
 * empty, and `schoolID` is undefined if the school is not in `schools`.
 */
export const childRecord = (school: School, child: SampleChild) => ({
  ...without(child, 'classroom'),
  uname: child.name || child.account,
  realName: child.name,
  schoolID: schools.find(({ name }) => name === child.school)?.id,
  ssk: sessionOf(school, { person: 'pupil', id: child.uid }),
  ...(child.classroom && {
    bvssk: sessionOf(school, { person: 'pupil', id: child.uid, server: child.classroom.server }),
  }),
  // Only part of the classroom account: `GetBvUserInfoBySSK` returns the rest, including its session.
  ...(child.classroom && {
    bvinfo: { uid: child.classroom.uid, schoolTypeID: child.schoolTypeID, school: child.school },
  }),
});

/**
 * `isUpdatePwd` still reads the password that `without` drops from the reply. Every uid in
 * `parent.children` must belong to a child of the school, since a missing one would make
 * `childRecord` throw.
 */
const parentInfo = (school: School, parent: SampleParent) => ({
  ...without(parent, 'password'),
  id: parent.uid,
  bvuid: 70_000 + parent.uid,
  utype: Role.parent,
  hasTextbook: Number(shelfOf(school, parent.uid).books.length > 0),
  isUpdatePwd: Number(Boolean(parent.password)),
  children: parent.children.map((uid) => childRecord(school, school.children.find((child) => child.uid === uid)!)),
});

/**
 * Indexed by `schoolTypeID`, with an empty entry at 0 because stages count from 1.
 */
export const stages = ['', '小学', '初中', '高中'];
const senior = 3;

/** Builds the fields that pupils' and teachers' accounts share. */
const ownInfo = (
  { uid, account, name, nick = name, phone, email, postAddress }: SampleChild | Teacher,
  place: { school: string; schoolTypeID: number },
) => ({
  id: accountID(uid),
  uid,
  account,
  name: nick,
  realName: name,
  phone,
  email,
  postAddress,
  school: place.school,
  schoolID: schools.find((one) => one.name === place.school)?.id,
  schoolTypeID: place.schoolTypeID,
  schoolTypeName: stages[place.schoolTypeID],
});

/**
 * The child is passed twice to `ownInfo`, since its record also holds the school and stage.
 * Without a portrait in the record the child gets the one for its classroom uid; with neither,
 * `portraits` is undefined.
 */
function pupilInfo(school: School, child: SampleChild) {
  const learning = learningOf(school.learning, child.uid);
  return {
    ...ownInfo(child, child),
    utype: Role.pupil,
    userYear: userYearOf(child),
    portraits: child.portrait ?? (child.classroom && portraitOf(child.classroom.uid)),
    sex: child.sex,
    gradeID: child.gradeID,
    grade: child.gradeName,
    classList: child.classroom && classesOf(child.classroom.uid).map(({ name }) => name),
    areaID: child.areaID ?? 330102,
    area: child.area ?? '浙江省杭州市',
    ...(child.schoolTypeID === senior && {
      subSubjectID: child.subSubjectID ?? 1,
      subSubject: child.subSubject ?? '理科',
    }),
    isBuyCourse: Number(boughtOf(learning).length > 0),
    vip: serviceOf(learning),
  };
}

function teacherInfo(teacher: Teacher) {
  const [first] = classesTaughtBy(teacher.uid);
  // The teacher's own school and stage win. Where they are undefined, those of the first class
  // count, and a teacher with no class ends with an empty school name and stage 3.
  const { school = first?.school ?? '', schoolTypeID = first?.schoolTypeID ?? senior } = teacher;
  return {
    ...ownInfo(teacher, { school, schoolTypeID }),
    uid: academyID(teacher.uid),
    utype: Role.teacher,
    portraits: teacher.portrait,
    subjectID: Number(
      Object.keys(subjects).find((id) => subjects[Number(id) as keyof typeof subjects] === teacher.subject[0]),
    ),
    subjectName: teacher.subject[0],
    areaID: teacher.areaID ?? 330102,
    area: teacher.area ?? '浙江省杭州市',
  };
}

/** Returns the classroom server of a person's school. For a parent, that of the first child with a classroom account. */
function serverOf(school: School, account: SampleAccount) {
  // Uses the school of the first class taught, even if the teacher's record names a school.
  // Without a class the result is undefined.
  if ('subject' in account) return schools.find(({ name }) => name === classesTaughtBy(account.uid)[0]?.school)?.server;
  // The filter runs over `school.children`, so the school's order decides which child of a parent
  // comes first, not the order in `account.children`.
  const pupils =
    'children' in account ? school.children.filter(({ uid }) => account.children.includes(uid)) : [account];
  return pupils.find(({ classroom }) => classroom)?.classroom?.server;
}

const stageKeys = ['primary', 'middle', 'high'];

/**
 * Stage numbers start at 1 and `stageKeys` at 0, hence the `- 1`: stages [1, 3] give entries for
 * `primary` and `high`.
 */
const openStages = (school: School, uid: number) =>
  Object.fromEntries(shelfOf(school, uid).stages.map((stage) => [stageKeys[stage - 1], { status: 1 }]));

/** Builds the reply of every sign-in route. */
export function accountReply(
  { school, server: asked }: Pick<Call, 'school'> & Partial<Pick<Call, 'server'>>,
  account: SampleAccount,
): Reply<typeof accountInfo> {
  // Uses the `uid` of the record, not the one in the reply, which `teacherInfo` replaces with the
  // result of `academyID`. The same session with `server` added gives `bvssk`.
  const session = { person: personOf(school, account), id: account.uid };
  const server = serverOf(school, account);
  // The kind of account is told by the fields present: `children` marks a parent, `subject` a
  // teacher, and what remains is a pupil. A `subject` field added to a child's record would send
  // it to `teacherInfo`.
  const info: Wire<typeof accountInfo> =
    'children' in account
      ? parentInfo(school, account)
      : 'subject' in account
        ? teacherInfo(account)
        : pupilInfo(school, account);
  if (asked === 'teaching') {
    // On zor's server, a pupil's `id` is the classroom uid, and a parent's children come without `bvinfo`.
    if ('classroom' in account && account.classroom) info.id = account.classroom.uid;
    info.children = info.children?.map((child) => ({ ...child, bvinfo: undefined }));
    info.isvip = Number(hasHelp(school, account.uid));
  }
  return {
    ssk: sessionOf(school, session),
    data: {
      ...info,
      syncWeikeExpire: openStages(school, account.uid),
      ...(server && { bvssk: sessionOf(school, { ...session, server }) }),
    },
  };
}

export const accountOf = ({ school, asker }: Call) => accounts(school).find(({ uid }) => uid === asker)!;
export const parentOf = ({ school, asker }: Call) => school.parents.find(({ uid }) => uid === asker)!;
/**
 * Matches the child's own `uid`. On classroom routes `asker` is the classroom uid instead, as
 * `handIn` in answering.ts shows, so this lookup does not fit there.
 */
export const childOf = ({ school, asker }: Call) => school.children.find(({ uid }) => uid === asker)!;

export const routes: Routes = {
  // Gives a device its session key: the one that it sent if that is known, otherwise a new anonymous one.
  'parents|selvo|tsapi/user/login': {
    for: 'nobody',
    answer: ({ school, ssk, origin }) => ({
      ssk: school.sessions.has(ssk) ? ssk : sessionOf(school, {}),
      socketioHost: origin,
    }),
  },

  'parents/user/signinBySsk': { for: 'parent', answer: (call) => accountReply(call, accountOf(call)) },
  'selvo/user/signinBySsk': { for: 'account', answer: (call) => accountReply(call, accountOf(call)) },
  'tsapi/user/SigninBySsk': { for: 'account', answer: (call) => accountReply(call, accountOf(call)) },

  'parents|selvo|tsapi/user/signout': {
    for: 'account',
    answer({ school, ssk }) {
      // Once the old key is gone, a later `login` that sends it no longer finds it and hands out a
      // new one. The reply already has an anonymous key, so the app can go on sending requests.
      school.sessions.delete(ssk);
      return { ssk: sessionOf(school, {}) };
    },
  },

  'parents/user/GetBvUserInfoBySSK': {
    for: 'pupil',
    // `data` is undefined for a child without a classroom account.
    answer: (call) => ({ data: classroomAccount(call, childOf(call)) }),
  },

  'shop/user/getAgreement': {
    for: 'nobody',
    answer: (): Reply<typeof agreementReply> => ({
      data: {
        agreement:
          '<h2>Marevo用户服务协议与隐私政策</h2>' +
          '<p>欢迎您使用Marevo。请您在使用前仔细阅读本协议。</p>' +
          '<h3>一、我们收集的信息</h3><p>为了向您展示孩子的作业、测试与学习报告，我们会处理您的账号信息以及孩子的学习记录。</p>' +
          '<h3>二、信息的使用</h3><p>这些信息只用于向您提供服务。未经您的同意，我们不会向第三方提供。</p>' +
          '<h3>三、您的权利</h3><p>您可以随时查看、更正您的信息，或注销账号。详见<a href="https://example.com/privacy">隐私政策全文</a>。</p>',
      },
    }),
  },
};
