import { edition } from '@/core/config/edition';
import { listOf, maybeId, requestSV, RequestFailure, sameId, shape, showFailure, text, type Clean, type ID, type ReplyEnvelope } from '@/core/requests';
import { readAccount, useUser, type AccountInfo, type ChildRecord } from '@/core/session';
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

const withNumber = (child: ChildRecord, uid?: ID): ChildRecord =>
  (uid === undefined ? child : { ...child, bvinfo: { ...child.bvinfo, uid } as ChildRecord['bvinfo'] });

/** What was known before, for when the school does not say. */
const rememberedNumber = ({ uid }: ChildRecord) => useUser().info?.children.find((one) => sameId(one.uid, uid))?.bvinfo?.uid;

/** A parent's children with the numbers that they have in the classroom, which only the school tells. */
export async function numbered({ utype, bvssk, children }: Pick<AccountInfo, 'utype' | 'bvssk' | 'children'>): Promise<ChildRecord[]> {
  const isAsked = utype === Role.parent && bvssk && edition() !== 'inside' && children.length;
  if (!isAsked) return children;
  try {
    const known = schoolChildren((await requestSV.jsonp('system/getRelevance', { _host: 'BV_HOST', ssk: bvssk })).data);
    return children.map((child) => withNumber(child, known.length ? numberOf(child, known) : rememberedNumber(child)));
  } catch (error) {
    const remembered = children.map((child) => withNumber(child, rememberedNumber(child)));
    if (remembered.some(({ bvinfo }) => bvinfo)) return remembered;
    // Without a network there is no first sign-in either; a refusal leaves the account without its children's classrooms.
    if (error instanceof RequestFailure && error.kind === 'transport') throw error;
    showFailure(error);
    return children;
  }
}

export async function withClassroomNumbers(reply: ReplyEnvelope): Promise<ReplyEnvelope> {
  return reply.data ? { ...reply, data: { ...reply.data, children: await numbered(readAccount(reply.data)) } } : reply;
}
