import { edition } from '@/core/config/edition';
import { listOf, maybeId, maybeNumber, requestSV, RequestFailure, sameId, shape, showFailure, text, type Clean, type ReplyEnvelope } from '@/core/requests';
import { classroomAccount, readAccount, Role, useUser, type AccountInfo, type ChildRecord } from '@/core/session';

export const schoolChildren = listOf(shape({
  id: maybeId, account: text, name: text,
  /** The year in which the child entered this school stage, and the stage. Together they select the child's exams. */
  userYear: maybeNumber, schoolTypeID: maybeNumber,
}));
type SchoolChild = Clean<typeof schoolChildren>[number];

/**
 * Ways to match a child with an entry of the school's list, most reliable first: an account
 * is unique, while a name may be spelt differently or match a sibling.
 */
const isSame: ((child: ChildRecord, listed: SchoolChild) => boolean)[] = [
  ({ account }, listed) => Boolean(account) && listed.account === account,
  ({ name, realName }, listed) => Boolean(listed.name) && [name, realName].includes(listed.name),
  ({ uid }, { id }) => sameId(id, uid),
];

/** Asks the academy for the child's classroom account. If that fails, returns the one known from an earlier sign-in. */
async function classroomAccountOf(child: ChildRecord) {
  // Without the child's own session the request would carry the parent's.
  const reply = child.ssk && await requestSV.jsonp('user/GetBvUserInfoBySSK', { _host: 'PARENTS_HOST', ssk: child.ssk }, { timeout: 5000 }).catch(() => undefined);
  return reply ? classroomAccount(reply.data) : remembered(child).bvinfo;
}

/** Pairs the account's children with the school's list, where they may have other names. Never pairs by order, because that swaps children. */
async function recognise(children: ChildRecord[], schoolList: SchoolChild[]) {
  const matched = new Map<ChildRecord, SchoolChild>();
  const left = new Set(schoolList);
  const unpaired = () => children.filter((child) => !matched.has(child));
  const keep = (child: ChildRecord, one?: SchoolChild) => {
    if (!one) return;
    matched.set(child, one);
    left.delete(one);
  };
  for (const matches of isSame) {
    for (const child of unpaired()) keep(child, [...left].find((one) => matches(child, one)));
  }
  if (!left.size) return matched;

  const accounts = new Map(await Promise.all(unpaired().map(async (child) => [child, await classroomAccountOf(child)] as const)));
  for (const [child, account] of accounts) keep(child, [...left].find(({ id }) => sameId(id, account?.uid)));

  /** For children without a reply from the academy: pairs them only if exactly one fits on each side. */
  const keepOnly = (fits: (one: ChildRecord | SchoolChild) => boolean) => {
    const [own, listed] = [unpaired().filter((child) => !accounts.get(child) && fits(child)), [...left].filter(fits)];
    if (own.length === 1 && listed.length === 1) keep(own[0]!, listed[0]);
  };
  for (const { schoolTypeID } of schoolList) if (schoolTypeID) keepOnly((one) => one.schoolTypeID === schoolTypeID);
  keepOnly(() => true);
  return matched;
}

const withClassroom = (child: ChildRecord, { id: uid, userYear, schoolTypeID }: Partial<SchoolChild> = {}): ChildRecord =>
  (uid === undefined ? child : { ...child, bvinfo: { ...child.bvinfo, uid, userYear, schoolTypeID } as ChildRecord['bvinfo'] });

/** Returns the child with its stored classroom data: the fallback when the school returns none. */
function remembered(child: ChildRecord) {
  const before = useUser().info?.children.find((one) => sameId(one.uid, child.uid))?.bvinfo;
  return withClassroom(child, before && { ...before, id: before.uid });
}

/** Returns a parent's children with their classroom ids, which only the school's server knows. */
export async function numbered({ utype, bvssk, children }: Pick<AccountInfo, 'utype' | 'bvssk' | 'children'>): Promise<ChildRecord[]> {
  const isAsked = utype === Role.parent && bvssk && edition() !== 'inside' && children.length;
  if (!isAsked) return children;
  try {
    const schoolList = schoolChildren((await requestSV.jsonp('system/getRelevance', { _host: 'BV_HOST', ssk: bvssk })).data);
    if (!schoolList.length) return children.map(remembered);
    const matched = await recognise(children, schoolList);
    return children.map((child) => withClassroom(child, matched.get(child)));
  } catch (error) {
    const before = children.map(remembered);
    if (before.some(({ bvinfo }) => bvinfo)) return before;
    // No ids are stored yet. On a network error, fail the sign-in; if the server
    // rejects the request, go on without the children's classrooms.
    if (error instanceof RequestFailure && error.kind === 'transport') throw error;
    showFailure(error);
    return children;
  }
}

export async function withClassroomNumbers(reply: ReplyEnvelope): Promise<ReplyEnvelope> {
  return reply.data ? { ...reply, data: { ...reply.data, children: await numbered(readAccount(reply.data)) } } : reply;
}
