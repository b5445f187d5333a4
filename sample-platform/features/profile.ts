/*
 * Lets account holders read and change their own profile: name, school, subject and password.
 * Changes are written straight into the object that `accountOf` returns for the caller. Choices
 * such as the school arrive as ids, but the account stores their names. Each route that can refuse
 * a request does so before its first change, so a refused request leaves the account as it was.
 */
import { $verify } from '@/core/text/verify';
import type { schoolList } from '@/kits/people/schooling/schools';
import { digestOf } from '../school/accounts';
import { schools } from '../school/people';
import { subjects, type SubjectID } from '../school/subjects';
import type { Call, Reply, Routes } from '../types';
import { accountOf } from './account';

/** The schools that can be chosen in a profile. Not all have a classroom server. */
const known = [
  ...schools,
  { id: 703, name: '朝阳小学' },
  { id: 704, name: '江滨外国语学校' },
  { id: 705, name: '第二中学' },
  { id: 706, name: '育才实验学校' },
];

function rename(call: Call, name: string) {
  const account = accountOf(call);
  // A parent's account, recognised by its `children`, keeps the name in `name`; other accounts
  // keep it in `nick`.
  Object.assign(account, { ['children' in account ? 'name' : 'nick']: name });
}

export const routes: Routes = {
  'selvo/system/getRelevance': {
    for: ['pupil', 'teacher'],
    // Finds the parents whose `children` contain the asker's uid. A parent without an account name
    // is listed by phone number, and `atype` tells the two cases apart: 0 for an account name, 1
    // for a phone number.
    answer: ({ school, asker }) => ({
      data: school.parents
        .filter(({ children }) => children.includes(asker))
        .map(({ uid, account, phone, name, portrait }) => ({
          uid,
          account: account || phone,
          name,
          portraits: portrait,
          atype: account ? 0 : 1,
        })),
    }),
  },

  'selvo|tsapi/system/getSchoolList': {
    for: 'account',
    // The type isn't a filter: each school is returned with the type that was asked for. Apps send
    // it under either of two names, and a missing or unreadable value becomes 1.
    answer: ({ params }): Reply<typeof schoolList> => ({
      data: {
        school: known.map(({ id, name }) => ({
          id,
          name,
          schoolTypeID: Number(params.schoolTypeID ?? params.schooltype) || 1,
        })),
      },
    }),
  },

  'selvo/user/setSchool': {
    for: ['pupil', 'teacher'],
    answer(call) {
      const school = known.find(({ id }) => id === Number(call.params.schoolID));
      if (!school) return { status: 1, msg: '学校不存在' };
      // Stores the school's name, not its id, so a renamed entry in `known` doesn't change
      // existing accounts.
      Object.assign(accountOf(call), { school: school.name, schoolTypeID: Number(call.params.schoolTypeID) });
      return {};
    },
  },

  'selvo/user/setTeacherSubject': {
    for: 'teacher',
    answer(call) {
      const { schoolTypeID, subjectID } = call.params;
      // `subject` is a list, so the single chosen title is wrapped in one.
      Object.assign(accountOf(call), {
        schoolTypeID: Number(schoolTypeID),
        subject: [subjects[Number(subjectID) as SubjectID]],
      });
      return {};
    },
  },

  /** Completes the caller's profile. If a parent sends `childUID`, the school is that child's. */
  'tsapi/user/Perfect': {
    for: 'account',
    answer(call) {
      const { name, schoolID, schoolTypeID, gradeID, childUID } = call.params.data;
      const school = known.find(({ id }) => id === Number(schoolID));
      if (!school) return { status: 1, msg: '学校不存在' };
      // Without `childUID` the number is `NaN`, which equals no uid, so the school goes into the
      // caller's own account.
      const child = call.school.children.find(({ uid }) => uid === Number(childUID));
      Object.assign(child ?? accountOf(call), {
        school: school.name,
        schoolTypeID: Number(schoolTypeID),
        gradeID: Number(gradeID),
      });
      // The name belongs to the caller even if the school was stored for a child.
      rename(call, name);
      return {};
    },
  },

  'selvo|tsapi/user/setNick': {
    for: 'account',
    answer(call) {
      if (!$verify.nickname(call.params.nick)) return { status: 1, msg: '昵称格式不正确' };
      rename(call, call.params.nick);
      return {};
    },
  },

  'selvo|tsapi/user/setPwd': {
    for: 'account',
    answer(call) {
      const account = accountOf(call);
      // The old password arrives as a digest and is compared with the digest of the stored one.
      if (digestOf(account) !== call.params.oldpwd) return { status: 1, msg: '旧密码不正确' };
      // The new password is a digest too; the `md5:` prefix records that in the account.
      account.password = `md5:${call.params.newpwd}`;
      return {};
    },
  },
};
