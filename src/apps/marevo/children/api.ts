import { dataOf, maybeNumber, maybeText, requestP, requestSV, shape, type Params } from '@/core/requests';
import { childRecord, type ChildRecord } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import { childFields, type ChildDraft } from './childForm';

export const completion = shape({ peopleSub: maybeNumber, peopleSubName: maybeText });

/** Completes a child's profile. Resolves with the senior-school stream (such as "文科") as the platform names it. */
export async function completeChild({ uid }: ChildRecord, draft: ChildDraft) {
  const reply = await requestP.jsonp('user/perfectChild', { childID: uid, ...childFields(draft) });
  const { subSubjectID, subSubject } = draft.grade;
  const { peopleSub = subSubjectID, peopleSubName = subSubject } = dataOf(completion, reply);
  return { subSubjectID: peopleSub, subSubject: peopleSubName };
}

/** Completes a child's profile and gives the child a phone number. */
export async function relatePhone({ bvinfo }: ChildRecord, fields: Params) {
  const reply = await requestSV.jsonp('user/relateChild', { childID: bvinfo?.uid, ...fields });
  const { name, sex, gradeID, areaID, phone } = dataOf(childRecord, reply);
  return { name, sex, gradeID, areaID, phone };
}

/** Opens a learning space ("学习空间") account for a child. */
export async function openLearningSpace({ uid }: ChildRecord, { account, pwd }: { account: string; pwd: string }) {
  const data = { account: await returnRsa(account), pwd: await returnRsa(pwd), svuid: await returnRsa(uid) };
  await requestP.post('user/saveCloudSpaceUser', { data });
}
