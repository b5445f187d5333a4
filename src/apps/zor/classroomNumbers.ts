import { edition } from '@/core/config/edition';
import { listOf, maybeId, requestSV, RequestFailure, sameId, shape, showFailure, text, type Clean, type ID, type ReplyEnvelope } from '@/core/requests';
import { readAccount, type AccountInfo, type ChildRecord } from '@/core/session';
import { Role } from './roles';

export const schoolChildren = listOf(shape({ id: maybeId, account: text, name: text }));
type SchoolChild = Clean<typeof schoolChildren>[number];

/** The same child among those that the school knows: an account is one's own, a name may be a sister's in another spelling. */
function numberOf({ account, name, realName, uid }: ChildRecord, known: SchoolChild[]): ID | undefined {
  const found = known.find((one) => account && one.account === account)
    ?? known.find((one) => one.name && [name, realName].includes(one.name))
    ?? known.find(({ id }) => sameId(id, uid));
  return found?.id;
}

async function askSchool(ssk: string) {
  try {
    return schoolChildren((await requestSV.jsonp('system/getRelevance', { _host: 'BV_HOST', ssk })).data);
  } catch (error) {
    // Without a network there is no sign-in either; a refusal leaves the account without its children's classrooms.
    if (error instanceof RequestFailure && error.kind === 'transport') throw error;
    showFailure(error);
    return [];
  }
}

/** A parent's children with the numbers that they have in the classroom, which only the school tells. */
export async function numbered({ utype, bvssk, children }: Pick<AccountInfo, 'utype' | 'bvssk' | 'children'>): Promise<ChildRecord[]> {
  const isAsked = utype === Role.parent && bvssk && edition() !== 'inside' && children.length;
  if (!isAsked) return children;
  const known = await askSchool(bvssk);
  return children.map((child) => {
    const uid = numberOf(child, known);
    return uid === undefined ? child : { ...child, bvinfo: { ...child.bvinfo, uid } as ChildRecord['bvinfo'] };
  });
}

export async function withClassroomNumbers(reply: ReplyEnvelope): Promise<ReplyEnvelope> {
  return reply.data ? { ...reply, data: { ...reply.data, children: await numbered(readAccount(reply.data)) } } : reply;
}
