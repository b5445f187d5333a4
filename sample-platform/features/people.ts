import type { SampleChild, SampleParent } from '../school/people';
import type { Call, Reply, Routes } from '../types';
import { childOf, parentOf } from './account';
import { codeProblem } from './signIn';

/** Who a parent's or a child's session belongs to. */
const personOf = (call: Call): SampleParent | SampleChild => (call.session?.kind === 'child' ? childOf(call) : parentOf(call));

const contactField = (type: unknown) => (Number(type) === 1 ? 'phone' : 'email');

function bindAccount(call: Call): Reply {
  const { account, code, type } = call.params;
  const problem = codeProblem(call.school, account, code);
  if (problem) return problem;
  const field = contactField(type);
  const isTaken = [...call.school.parents, ...call.school.children].some((one) => one[field] === account);
  if (isTaken) return { status: 4, msg: '该账号已被其他用户绑定' };
  personOf(call)[field] = account;
  return {};
}

function removePhoneEmail(call: Call): Reply {
  const { account, code, unbindType } = call.params;
  const problem = codeProblem(call.school, account, code);
  if (problem) return problem;
  const person = personOf(call);
  person[contactField(unbindType)] = '';
  return { account: ('account' in person && person.account) || person.email || person.phone || `marevo${person.uid}` };
}

export const routes: Routes = {
  'parents/user/bindAccount': { for: 'anybody', answer: bindAccount },
  'parents/user/removePhoneEmail': { for: 'anybody', answer: removePhoneEmail },

  'selvo/user/setRealName': {
    for: 'anybody',
    answer(call) {
      const { name } = call.params;
      Object.assign(personOf(call), { name, ...(call.session?.kind === 'parent' && { uname: name }) });
      return {};
    },
  },

  'parents/user/setPortraitsUrl': {
    for: 'anybody',
    answer(call) {
      const { url } = call.params;
      personOf(call).portrait = url;
      return { data: { portraits: url } };
    },
  },

  'parents/user/cancelUser': {
    for: 'parent',
    answer(call) {
      call.school.parents.splice(call.school.parents.indexOf(parentOf(call)), 1);
      return {};
    },
  },
};
