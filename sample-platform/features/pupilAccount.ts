import { createHash } from 'node:crypto';
import type { inviterRecord } from '@/features/pupilSignIn/invitation';
import type { lastPlay } from '@/kits/resources/playRecord';
import { password, portraitOf, type SampleChild } from '../school/people';
import { sessionOf, type School } from '../school/school';
import type { Call, Reply, Routes } from '../types';
import { childOf } from './account';

const md5 = (text: string) => createHash('md5').update(text).digest('hex');
const senior = 3;
const portrait = ({ classroom }: SampleChild) => (classroom ? portraitOf(classroom.uid) : '');

/** Where each pupil has left each video, in seconds. */
const leftAt = (school: School) => school.feature('pupilAccount', () => ({} as Record<string, number>));

/** A pupil's own account, as the academy's apps for pupils sign it in. */
const accountReply = ({ school }: Pick<Call, 'school'>, child: SampleChild): Reply => ({
  ssk: sessionOf(school, { kind: 'child', uid: child.uid }),
  data: {
    id: child.uid,
    uid: child.uid,
    utype: 1,
    account: child.account,
    name: child.name,
    realName: child.name,
    portraits: portrait(child),
    schoolTypeID: child.schoolTypeID,
    gradeID: child.gradeID,
    school: child.school,
    area: '浙江省杭州市',
    ...(child.schoolTypeID === senior && { subSubjectID: 1, subSubject: '理科' }),
  },
});

function signIn(call: Call): Reply {
  const { name, pwd } = call.params;
  const child = call.school.children.find(({ account }) => account === name);
  return child && pwd === md5(password) ? accountReply(call, child) : { status: 1, msg: '账号或密码错误' };
}

export const routes: Routes = {
  'selvo/user/signin': { for: 'anybody', answer: signIn },
  'selvo/user/signinBySsk': { for: 'child', answer: (call) => accountReply(call, childOf(call)) },

  // A managed tablet's token is here the pupil's account.
  'selvo/user/signinByUcToken': {
    for: 'anybody',
    answer(call) {
      const child = call.school.children.find(({ account }) => account === call.params.token);
      return child ? accountReply(call, child) : { status: 1, msg: '登录失败' };
    },
  },

  'selvo/user/signout': {
    for: 'child',
    answer({ school, ssk }) {
      school.sessions.delete(ssk);
      return {};
    },
  },

  'selvo/user/lastPlayRecord': {
    for: 'child',
    answer: ({ school, session, params }): Reply<typeof lastPlay> => ({ data: { dura: leftAt(school)[`${session!.uid}-${params.cid}`] ?? 0 } }),
  },
  'selvo/user/savePlayRecord': {
    for: 'child',
    answer({ school, session, params: { data } }) {
      leftAt(school)[`${session!.uid}-${data.cid}`] = Number(data.dura);
      return {};
    },
  },

  'selvo/user/GetUserInfo': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof inviterRecord> {
      const child = school.children.find(({ uid }) => uid === Number(params.userID));
      return child ? { data: { id: child.uid, name: child.name, portraits: portrait(child) } } : { status: 1, msg: '用户不存在' };
    },
  },
};
