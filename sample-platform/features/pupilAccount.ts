import type { inviterRecord } from '@/features/account/pupilSignIn/invitation';
import type { lastPlay } from '@/kits/resources/playRecord';
import { accountNamed, digestOf } from '../school/accounts';
import { accountID, portraitOf, uidOf, type SampleChild } from '../school/people';
import type { School } from '../school/school';
import type { Call, Reply, Routes } from '../types';
import { accountReply } from './account';

const portrait = ({ classroom }: SampleChild) => (classroom ? portraitOf(classroom.uid) : '');

/** Returns the position in seconds at which each pupil stopped each video, by `uid-videoID`. */
const leftAt = (school: School) => school.feature('pupilAccount', () => ({}) as Record<string, number>);

/** Signs in to a sub-app by account name, phone number or e-mail address. Parents are accepted too; each app decides whom it admits. */
function signIn(call: Call): Reply {
  const { name, pwd } = call.params;
  const account = accountNamed(call.school, name);
  return account && pwd === digestOf(account) ? accountReply(call, account) : { status: 1, msg: '账号或密码错误' };
}

export const routes: Routes = {
  'selvo|tsapi/user/signin': { for: 'anybody', answer: signIn },

  // In the sample platform, a managed tablet's token is simply the pupil's account name.
  'selvo/user/signinByUcToken': {
    for: 'anybody',
    answer(call) {
      const account = accountNamed(call.school, call.params.token);
      return account ? accountReply(call, account) : { status: 1, msg: '登录失败' };
    },
  },

  'selvo/user/lastPlayRecord': {
    for: 'pupil',
    answer: ({ school, asker, params }): Reply<typeof lastPlay> => ({
      data: { dura: leftAt(school)[`${asker}-${params.cid}`] ?? 0 },
    }),
  },
  'selvo/user/savePlayRecord': {
    for: 'pupil',
    answer({ school, asker, params: { data } }) {
      leftAt(school)[`${asker}-${data.cid}`] = Number(data.dura);
      return {};
    },
  },

  'selvo/user/GetUserInfo': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof inviterRecord> {
      const child = school.children.find(({ uid }) => uid === uidOf(params.userID));
      return child
        ? { data: { id: accountID(child.uid), name: child.name, portraits: portrait(child) } }
        : { status: 1, msg: '用户不存在' };
    },
  },
};
