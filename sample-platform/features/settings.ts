import { randomInt } from 'node:crypto';
import type { codeUse, dynamicCode } from '@/apps/marevo/signInCode/api';
import type { School } from '../school/school';
import type { Reply, Routes } from '../types';

/** Returns the time at which each child's sign-in code was issued, by classroom uid. */
const codesOf = (school: School) =>
  school.feature('signInCodes', () => ({ issued: {} as Record<number, number> })).issued;

/** The simulated child signs in this many ms after the code was issued. */
const signInTime = 15_000;

export const routes: Routes = {
  'selvo/system/feedback': {
    for: 'account',
    answer: ({ params }) => (params.text || params.recordTypes ? {} : { status: 1, msg: '内容不能为空' }),
  },

  'dsapi/user/getStudentDynamicCode': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, asker }): Reply<typeof dynamicCode> {
      codesOf(school)[asker] = Date.now();
      return { data: { code: String(randomInt(100_000, 1_000_000)) } };
    },
  },
  'dsapi/user/checkStudentDynamicCode': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, asker }): Reply<typeof codeUse> {
      const isUsed = Date.now() - (codesOf(school)[asker] ?? Date.now()) > signInTime;
      return { data: { status: Number(isUsed), loginMsg: isUsed ? '孩子已在学生端登录成功' : '' } };
    },
  },
};
