/*
 * Manages the links between parents and children, and the grade and area stored for an account. A
 * link is a child's uid in the parent's `children` list, and the ways to add one (password, new
 * child, QR code) end in the same bind step. The QR code routes share one state per school: one
 * request records a time, and a later check compares it with the clock to decide whether the
 * simulated other person has reacted. Failures are replies with a status and a message, not
 * exceptions.
 */
import type { childRecord } from '@/core/session';
import type { completion } from '@/apps/marevo/children/api';
import type { areaReply, gradeReply } from '@/kits/people/schooling/changes';
import { createHash } from 'node:crypto';
import type { boundChild, createdChild } from '@/apps/marevo/addChild/api';
import type { codeState, issued as issuedOfPeople } from '@/kits/people/binding/bindingCode';
import { digestOf } from '../school/accounts';
import type { SampleChild, SampleParent } from '../school/people';
import { password } from '../school/people';
import type { School } from '../school/school';
import type { Call, Reply, Routes } from '../types';
import { accountOf, childOf, parentOf } from './account';
import { areaName } from './places';
import { codeProblem, decrypt } from './signIn';

/**
 * Grade ids start at 1, so a name is found at id - 1: id 1 gives '一年级' and id 10 gives '高一'. An id
 * outside 1 to 12 gets an empty name.
 */
const grades = [
  '一年级',
  '二年级',
  '三年级',
  '四年级',
  '五年级',
  '六年级',
  '初一',
  '初二',
  '初三',
  '高一',
  '高二',
  '高三',
];
const streams = ['', '理科', '文科', '综合'];

/** Returns the fields of a school grade, with the stream (such as "文科") for senior grades. */
function gradeOf(gradeID: unknown, stream: unknown) {
  const grade = Number(gradeID);
  // Grades up to 9 have no stream, so a given one is dropped, and a stream that isn't a number
  // counts as 0. Grade 10 with stream 2 gives schoolTypeID 3 and '文科'; grade 7 with the same
  // stream gives schoolTypeID 2 and an empty stream.
  const subSubjectID = grade > 9 ? Number(stream) || 0 : 0;
  return {
    gradeID: grade,
    gradeName: grades[grade - 1] ?? '',
    schoolTypeID: 1 + Number(grade > 6) + Number(grade > 9),
    subSubjectID,
    subSubject: streams[subSubjectID],
  };
}

/**
 * Returns the first parent whose list holds the child, or undefined if the child isn't linked.
 */
const holderOf = (school: School, uid: number) => school.parents.find(({ children }) => children.includes(uid));

/**
 * Adds the uid only if it is missing, so repeated calls create no duplicates; checkCode depends on
 * this. Links to other parents are left alone. The reply names the child, or gives the account if
 * the name is empty.
 */
const bind = (parent: SampleParent, child: SampleChild): Reply => {
  if (!parent.children.includes(child.uid)) parent.children.push(child.uid);
  return { data: { uid: child.uid, uname: child.name || child.account } };
};

/**
 * Links an existing child to the asking parent by the child's account or phone. The password is
 * checked first, as an MD5 hex digest of the password the sample children share. A child already
 * linked to this parent gives status 4. One held by another parent gives status 25 with that
 * parent's contact details, but only when verifyStatus is 1; otherwise the link is made.
 */
function relate(call: Call): Reply {
  const { account, pwd, verifyStatus } = call.params;
  const child = call.school.children.find((one) => [one.account, one.phone].includes(account));
  if (!child || pwd !== createHash('md5').update(password).digest('hex')) return { status: 1, msg: '账号或密码错误' };
  const parent = parentOf(call);
  const holder = holderOf(call.school, child.uid);
  if (holder === parent) return { status: 4, msg: '该孩子已经与您关联' };
  if (holder && Number(verifyStatus) === 1) {
    const { phone, email, account: paccount } = holder;
    return {
      status: 25,
      msg: '该孩子已经关联了家长',
      data: { stuRealName: child.name, ...(phone && { phone }), ...(email && { email }), paccount },
    };
  }
  return bind(parent, child);
}

/**
 * The same link made from the child's side: the pupil enters a parent's account or phone, and the
 * pupil's own record is bound to that parent.
 */
function relateParent(call: Call): Reply {
  const { account, pwd } = call.params;
  const parent = call.school.parents.find((one) => [one.account, one.phone].includes(account));
  if (!parent || pwd !== digestOf(parent)) return { status: 1, msg: '账号或密码错误' };
  return bind(parent, childOf(call));
}

function relateChild(call: Call): Reply<typeof createdChild> & Reply<typeof childRecord> {
  const { name, sex, gradeID, areaID, peopleSub, phone, code } = call.params;
  // The code is checked only when a phone is given, and before anything is created, so a wrong
  // code leaves no half-made child behind.
  const problem = phone && codeProblem(call.school, phone, code);
  if (problem) return problem;
  const { school } = call;
  // The new uid is one above the highest in use, so 2010 is followed by 2011. This needs at least
  // one child in the list. The account name is built from the uid and is therefore unique among
  // those made here.
  const uid = Math.max(...school.children.map((child) => child.uid)) + 1;
  const child: SampleChild = {
    uid,
    name,
    account: `marevo${uid}`,
    sex: Number(sex),
    areaID,
    school: '',
    class: '',
    phone,
    ...gradeOf(gradeID, peopleSub),
  };
  school.children.push(child);
  bind(parentOf(call), child);
  return { data: { realName: name, account: child.account, phone } };
}

function perfectChild(call: Call): Reply<typeof completion> {
  const { childID, sex, name, gradeID, areaID, peopleSub } = call.params;
  // The child must also be in the asking parent's list, so another parent's child gives the same
  // reply as an unknown uid.
  const child = call.school.children.find(
    ({ uid }) => uid === Number(childID) && parentOf(call).children.includes(uid),
  );
  if (!child) return { status: 1, msg: '没有找到该孩子' };
  const grade = gradeOf(gradeID, peopleSub);
  Object.assign(child, { name, sex: Number(sex), areaID, ...grade });
  return { data: { peopleSub: grade.subSubjectID, peopleSubName: grade.subSubject } };
}

/**
 * Returns the state of the QR codes that bind a parent and a child. The other person is simulated: `answerTime` ms after a
 * binding request is sent, the sample child accepts it. The same time after a user's own code is issued, a simulated user scans
 * it.
 */
const codesOf = (school: School) =>
  school.feature('bindingCodes', () => ({
    last: 0,
    /** The QR codes issued to users, by code. `at` is the time of issue; the flags record the owner's response to the simulated scan. */
    issued: {} as Record<string, { at: number; isAnswered?: boolean; isAccepted?: boolean }>,
    /** The time at which a parent sent the sample child a binding request, or 0. */
    askedAt: 0,
  }));

/**
 * In milliseconds. Both simulated reactions wait this long: the child accepting a request and
 * someone scanning an issued code.
 */
const answerTime = 4000;
/**
 * The uid of the child that the fixed sample code stands for. It must exist among the school's
 * children, since sampleChild returns the result as if it were always found.
 */
const childBehindCode = 2010;

const sampleChild = (school: School) => school.children.find(({ uid }) => uid === childBehindCode)!;

/**
 * Links the sample child at once, without the simulated wait that askChild starts.
 */
function bindNow(call: Call): Reply<typeof boundChild> {
  if (call.params.code !== 'MAREVO-ACCOUNT') return { status: 63, msg: '二维码已过期' };
  bind(parentOf(call), sampleChild(call.school));
  return { msg: '关联成功，现在可以查看孩子的学习情况了', data: { operation: 1, uid: childBehindCode, isSelvo: 1 } };
}

/**
 * Only notes the time of the request. The link itself is made by checkCode once answerTime has
 * passed, and a second request starts the wait again.
 */
function askChild({ school, params }: Call): Reply {
  if (params.code !== 'MAREVO-ACCOUNT') return { status: 63, msg: '二维码已过期' };
  codesOf(school).askedAt = Date.now();
  return {};
}

/**
 * Handles two kinds of code. For one issued by GetBingCode, it reports the simulated scan until
 * the owner answers through BingConfirm. For the fixed sample code, it plays the child's part: the
 * reply is empty until a request is answerTime old, and then this very check makes the link.
 */
function checkCode(call: Call): Reply<typeof codeState> {
  const {
    school,
    params: { code },
  } = call;
  const { issued, askedAt } = codesOf(school);
  const own = issued[code];
  if (own) {
    // Once the owner has answered, the scan is no longer reported. A declined code therefore gives
    // empty data, and an accepted one gives operation 1.
    const isAsking = !own.isAnswered && Date.now() - own.at > answerTime;
    if (own.isAccepted) return { data: { operation: 1 } };
    const asking = call.person === 'parent' ? 'zhoulele' : '周建国';
    return { data: isAsking ? { bingStatus: 2, scanUserName: asking, scanUserAccount: asking } : {} };
  }
  if (code !== 'MAREVO-ACCOUNT') return { status: 63, msg: '二维码已过期' };
  if (!askedAt || Date.now() - askedAt < answerTime) return { data: {} };
  // The request time isn't cleared, so later checks come through here again; bind keeps that from
  // adding the child twice.
  bind(parentOf(call), sampleChild(school));
  return { data: { operation: 1, userInfo: { name: 'zhoulele' } } };
}

export const routes: Routes = {
  'selvo/user/relate': {
    for: ['parent', 'pupil'],
    answer: (call) => (call.person === 'parent' ? relate(call) : relateParent(call)),
  },
  'selvo/user/relateChild': { for: 'parent', answer: relateChild },
  'parents/user/perfectChild': { for: 'parent', answer: perfectChild },
  'selvo/user/unrelate': {
    for: 'parent',
    answer(call) {
      const parent = parentOf(call);
      // Compares numbers, because the list holds numeric uids. A uid that isn't in the list
      // changes nothing, and the reply is the same.
      parent.children = parent.children.filter((uid) => uid !== Number(call.params.uid));
      return {};
    },
  },

  'selvo/user/setArea': {
    for: ['pupil', 'teacher'],
    answer(call): Reply<typeof areaReply> {
      const { areaID } = call.params;
      // The same object is stored in the account and sent back, so the reply shows what was saved.
      const place = { areaID, area: areaName(areaID) };
      Object.assign(accountOf(call), place);
      return { data: place };
    },
  },
  'selvo/user/setGrade': {
    for: 'pupil',
    answer(call): Reply<typeof gradeReply> {
      const grade = gradeOf(call.params.gradeID, call.params.subSubjectID);
      Object.assign(childOf(call), grade);
      return { data: grade };
    },
  },
  'parents/user/saveCloudSpaceUser': {
    for: 'parent',
    answer({ school, params }) {
      const child = school.children.find(({ uid }) => uid === Number(decrypt(params.data.svuid)));
      if (!child) return { status: 1, msg: '没有找到该孩子' };
      child.cloudSpaceStatus = 1;
      return {};
    },
  },

  'parents/user/SendAddChild': { for: 'parent', answer: bindNow },
  'parents/user/confirmReplace': { for: 'parent', answer: bindNow },
  'parents/user/SendBingCode': { for: 'parent', answer: askChild },
  'parents/user/CheckBingCode': { for: ['parent', 'pupil'], answer: checkCode },
  'parents/user/GetBingCode': {
    for: ['parent', 'pupil'],
    answer({ school, asker }): Reply<typeof issuedOfPeople> {
      const codes = codesOf(school);
      // The counter is raised before use, so the first code ends in 1 and no two codes of a school
      // are equal, even for the same user.
      const code = `MAREVO-${asker}-${++codes.last}`;
      codes.issued[code] = { at: Date.now() };
      return { data: { code } };
    },
  },
  'parents/user/BingConfirm': {
    for: ['parent', 'pupil'],
    answer(call) {
      const { code, status } = call.params;
      const own = codesOf(call.school).issued[code];
      if (!own) return { status: 63, msg: '二维码已过期' };
      // Set for a refusal too, so that checkCode stops reporting the scan either way. Any status
      // other than 1 counts as a refusal.
      own.isAnswered = true;
      if (Number(status) !== 1) return { msg: '已拒绝' };
      if (call.person === 'parent') {
        bind(parentOf(call), sampleChild(call.school));
      } else {
        // From now on, checkCode answers operation 1 for this code. The pupil is then bound to the
        // sample parent, who is looked up by name and must exist.
        own.isAccepted = true;
        bind(call.school.parents.find(({ name }) => name === '周建国')!, childOf(call));
      }
      return { msg: '已通过' };
    },
  },
};
