/*
 * Changes the account of the signed-in person: contacts, name, portrait, and for parents the
 * removal of the account. The handlers edit the object that `accountOf` returns in place. Binding
 * and removing a contact both have the code checked by `codeProblem` first, and change nothing if
 * it reports a problem.
 */
import type { portraitReply } from '@/kits/people/portrait/setPortraits';
import { accounts, digestOf } from '../school/accounts';
import type { Call, Reply, Routes } from '../types';
import { accountOf, parentOf } from './account';
import { codeProblem } from './signIn';

/**
 * Type 1, as text or number, means the phone; any other value means the email.
 */
const contactField = (type: unknown) => (Number(type) === 1 ? 'phone' : 'email');

function bindAccount(call: Call): Reply {
  const { account, code, type, pwd } = call.params;
  // `pwd` is compared with a digest, so the client must send the digest and not the typed
  // password.
  if (pwd && pwd !== digestOf(accountOf(call))) return { status: 1, msg: '密码错误，请重新输入' };
  const problem = codeProblem(call.school, account, code);
  if (problem) return problem;
  const field = contactField(type);
  const isTaken = accounts(call.school).some((one) => one[field] === account);
  if (isTaken) return { status: 4, msg: '该账号已被其他用户绑定' };
  accountOf(call)[field] = account;
  return {};
}

function removePhoneEmail(call: Call): Reply {
  const { account, code, unbindType } = call.params;
  const problem = codeProblem(call.school, account, code);
  if (problem) return problem;
  const person = accountOf(call);
  person[contactField(unbindType)] = '';
  // The contact is cleared first, so the name returned can't be the one just removed. The first of
  // account, email and phone that isn't empty is used, and `marevo` with the uid if none is left.
  return { account: person.account || person.email || person.phone || `marevo${person.uid}` };
}

export const routes: Routes = {
  'parents|selvo|tsapi/user/bindAccount': { for: 'account', answer: bindAccount },
  'parents/user/removePhoneEmail': { for: 'account', answer: removePhoneEmail },

  'selvo|tsapi/user/setRealName': {
    for: 'account',
    answer(call) {
      const { name } = call.params;
      // For a parent, `uname` changes along with the name; for others the spread of false adds
      // nothing.
      Object.assign(accountOf(call), { name, ...(call.person === 'parent' && { uname: name }) });
      return {};
    },
  },

  'parents|selvo|tsapi/user/setPortraitsUrl': {
    for: 'account',
    answer(call): Reply<typeof portraitReply> {
      const { url } = call.params;
      accountOf(call).portrait = url;
      return { data: { portraits: url } };
    },
  },

  'parents/user/cancelUser': {
    for: 'parent',
    answer(call) {
      // `indexOf` compares by identity, so `parentOf` has to return the very object held in this
      // list.
      call.school.parents.splice(call.school.parents.indexOf(parentOf(call)), 1);
      return {};
    },
  },
};
