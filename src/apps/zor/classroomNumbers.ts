import { runMode } from '@/core/config/runMode';
import {
  listOf,
  maybeId,
  maybeNumber,
  requestSV,
  RequestFailure,
  sameId,
  shape,
  showFailure,
  text,
  type Clean,
  type ReplyEnvelope,
} from '@/core/requests';
import { classroomAccount, readAccount, Role, useUser, type AccountInfo, type ChildRecord } from '@/core/session';

export const schoolChildren = listOf(
  shape({
    id: maybeId,
    account: text,
    name: text,
    /** `userYear` is the year in which the child entered the school stage `schoolTypeID`. Both are needed to load the child's exams. */
    userYear: maybeNumber,
    schoolTypeID: maybeNumber,
  }),
);
type SchoolChild = Clean<typeof schoolChildren>[number];

/**
 * Tests of whether a child matches an entry of the school's list, most reliable
 * first. The account comes before the name because it is unique.
 */
const isSame: ((child: ChildRecord, listed: SchoolChild) => boolean)[] = [
  ({ account }, listed) => Boolean(account) && listed.account === account,
  ({ name, realName }, listed) => Boolean(listed.name) && [name, realName].includes(listed.name),
  ({ uid }, { id }) => sameId(id, uid),
];

/** Asks the academy for the child's classroom account. If that fails, returns the one known from an earlier sign-in. */
async function classroomAccountOf(child: ChildRecord) {
  // Skip the request if the child has no session, because it would then be sent with the parent's session.
  const reply =
    child.ssk &&
    (await requestSV
      .jsonp('user/GetBvUserInfoBySSK', { _host: 'PARENTS_HOST', ssk: child.ssk }, { timeout: 5000 })
      .catch(() => undefined));
  return reply ? classroomAccount(reply.data) : remembered(child).bvinfo;
}

/**
 * Matches each of the account's children with an entry of the school's list, where a child may have a
 * different name. The two lists may be in different orders, so position is never used.
 */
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
    for (const child of unpaired())
      keep(
        child,
        [...left].find((one) => matches(child, one)),
      );
  }
  if (!left.size) return matched;

  const accounts = new Map(
    await Promise.all(unpaired().map(async (child) => [child, await classroomAccountOf(child)] as const)),
  );
  for (const [child, account] of accounts)
    keep(
      child,
      [...left].find(({ id }) => sameId(id, account?.uid)),
    );

  // Pair by elimination if exactly one child and one school entry are left. Children for whom the academy returned an account don't count.
  const unknown = unpaired().filter((child) => !accounts.get(child));
  if (unknown.length === 1 && left.size === 1) keep(unknown[0]!, [...left][0]);
  return matched;
}

const withClassroom = (
  child: ChildRecord,
  { id: uid, userYear, schoolTypeID }: Partial<SchoolChild> = {},
): ChildRecord =>
  uid === undefined
    ? child
    : { ...child, bvinfo: { ...child.bvinfo, uid, userYear, schoolTypeID } as ChildRecord['bvinfo'] };

/** Returns the child with the classroom data stored at an earlier sign-in. Used as a fallback if the server returns none. */
function remembered(child: ChildRecord) {
  const before = useUser().info?.children.find((one) => sameId(one.uid, child.uid))?.bvinfo;
  return withClassroom(child, before && { ...before, id: before.uid });
}

/** Returns a parent's children with their classroom ids added, loaded from the school's server. */
export async function numbered({
  utype,
  bvssk,
  children,
}: Pick<AccountInfo, 'utype' | 'bvssk' | 'children'>): Promise<ChildRecord[]> {
  const isAsked = utype === Role.parent && bvssk && runMode() !== 'inside' && children.length;
  if (!isAsked) return children;
  try {
    const schoolList = schoolChildren(
      (await requestSV.jsonp('system/getRelevance', { _host: 'BV_HOST', ssk: bvssk })).data,
    );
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
