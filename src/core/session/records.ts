import { anything, flag, id, listOf, maybe, maybeId, maybeNumber, maybeText, number, recordsOf, shape, sameId, text, type Clean, type ID } from '../requests/shape';
import { Role } from './role';

/** Addresses are built by adding to it. */
const server: typeof maybeText = (value) => maybeText(value)?.replace(/\/+$/, '');

/** A child's account on the classroom platform. Until it is asked for, only its `uid` and school are known. */
export const classroomAccount = shape({
  uid: maybeId,
  /** The child's classroom session. */
  ssk: maybeText,
  /** The classroom server of this child's school. */
  host: server,
  uname: maybeText,
  name: maybeText,
  realName: maybeText,
  portrait: maybeText,
  school: maybeText,
  schoolTypeID: maybeNumber,
  userYear: maybeNumber,
  /** 0 normal; anything else: the child's classroom service is suspended. */
  status: number,
  /** 0 not activated, 1 activated. */
  activeStatus: maybeNumber,
  isNeedActive: maybeNumber,
  isUpdatePwd: number,
  isDeprecated: flag,
  class: maybe(listOf(shape({ id, name: text }))),
  /** Which store its uploads go to, and the partner it belongs to. */
  uploadType: maybeText,
  outsideHost: maybeId,
});

export type ClassroomAccount = Clean<typeof classroomAccount> & { uid: ID };

/** Some replies have other names for what they tell of a person. */
const otherNames = { uid: 'id', portrait: 'portraits', gradeName: 'grade', schoolTypeName: 'schoolType', schoolID: 'schoolId' };

type Told = Record<string, unknown>;

function underUsualNames(value: unknown): Told {
  const record = { ...value as Told };
  for (const [name, other] of Object.entries(otherNames)) if (record[other]) record[name] ||= record[other];
  return record;
}

function personShape<F extends Parameters<typeof shape>[0]>(fields: F) {
  const person = shape(fields);
  return ((value) => person(underUsualNames(value))) as typeof person;
}

export const childRecord = personShape({
  uid: id,
  /** The child's academy session. */
  ssk: maybeText,
  /** The child's classroom session, where both platforms are one. */
  bvssk: maybeText,
  uname: maybeText,
  name: maybeText,
  nickName: maybeText,
  realName: maybeText,
  sex: maybeNumber,
  account: maybeText,
  phone: maybeText,
  email: maybeText,
  /** 1 primary, 2 junior, 3 senior. */
  schoolTypeID: maybeNumber,
  gradeID: maybeNumber,
  gradeName: maybeText,
  /** The senior stream. */
  subSubjectID: maybeNumber,
  subSubject: maybeText,
  areaID: maybeId,
  area: maybeText,
  schoolID: maybeId,
  school: maybeText,
  userYear: maybeNumber,
  class: maybeText,
  portrait: maybeText,
  isBuyCourse: maybeNumber,
  cloudSpaceStatus: maybeNumber,
  bvinfo: maybe(classroomAccount),
});

export type ChildRecord = Omit<Clean<typeof childRecord>, 'bvinfo'> & { bvinfo?: ClassroomAccount };

const knownOfAddress = shape({
  id: maybeId,
  receiveUser: text,
  phone: text,
  areaID: maybeId,
  /** Province, city and district in one. */
  areaName: text,
  address: text,
  zipcode: maybeText,
});

/** Where what was bought is sent to. A changed one goes back whole, with what only the platform knows of it. */
export const postAddress: typeof knownOfAddress = (value) => ({ ...value as object, ...knownOfAddress(value) });
export type PostAddress = Clean<typeof postAddress>;

const serviceStatus = shape({ status: number, expire: maybeNumber });

/** An account as a sign-in answers it: a parent's, a pupil's or a teacher's. */
export const accountInfo = personShape({
  uid: maybeId,
  id: maybeId,
  account: maybeText,
  uname: maybeText,
  name: maybeText,
  nickname: maybeText,
  realName: maybeText,
  portrait: maybeText,
  phone: maybeText,
  email: maybeText,
  /** A `Role`. `readAccount` takes any other number for a parent. */
  utype: number,
  sex: maybeNumber,
  schoolTypeID: maybeNumber,
  schoolTypeName: maybeText,
  gradeID: maybeNumber,
  gradeName: maybeText,
  /** What a teacher teaches. */
  subjectID: maybeNumber,
  subjectName: maybeText,
  /** A senior pupil's stream. */
  subSubjectID: maybeNumber,
  subSubject: maybeText,
  areaID: maybeId,
  area: maybeText,
  schoolID: maybeId,
  school: maybeText,
  userYear: maybeNumber,
  /** The names of a pupil's classes. */
  classList: maybe(listOf(text)),
  children: listOf(childRecord),
  /** A pupil's parents; `atype` tells how each account came to be. */
  parents: listOf(personShape({ uid: maybeId, account: maybeText, name: maybeText, portrait: maybeText, atype: maybeNumber })),
  bvssk: maybeText,
  bvuid: maybeId,
  postAddress: listOf(postAddress),
  isWeakPwd: flag,
  isUpdatePwd: flag,
  isAgreeClause: maybeNumber,
  /** 1 once the pupil's course is bought. */
  isBuyCourse: maybeNumber,
  /** 1 for accounts that try out what is new. */
  testUserType: maybeNumber,
  /** The pupil's membership: 1 it runs, 2 it has ended. */
  vip: maybe(serviceStatus),
  coin: maybeNumber,
  /** The same for the 365 service, with 0 while its free trial can be had. */
  serviceStatus365: maybe(serviceStatus),
  isvip: maybeNumber,
  /** By "primary", "middle" and "high": whether that stage's lessons are open. */
  syncWeikeExpire: recordsOf(serviceStatus),
  hasTextbook: maybeNumber,
  parentAppJump: anything,
  isJoinGrup: maybeNumber,
  uploadType: maybeText,
  outsideHost: maybeId,
});

export type AccountInfo = Omit<Clean<typeof accountInfo>, 'utype' | 'children'> & { utype: Role; children: ChildRecord[] };

/** The signed-in account as it is kept on the device. */
export interface UserRecord {
  /** Its academy session. */
  ssk?: string;
  /** Its classroom session. */
  bvssk?: string;
  info?: AccountInfo;
  /** The child that a parent has selected; `kits/family` looks after it. */
  childS?: ChildRecord;
  /** The parent's session, where the main app has opened this one for a child: orders are the parent's. */
  hostSsk?: string;
  /** 3: opened by the main app. */
  hostType?: number;
}

/**
 * What a reply tells, beside what was `known` of the same account: what it does not mention
 * stays as it was. A session holds only as long as replies bring it.
 */
function beside(known: { uid?: ID } | undefined, told: Told): Told {
  if (!sameId(known?.uid, told.uid as ID)) return told;
  const mentioned = Object.entries(told).filter(([, value]) => value !== undefined);
  return { ...known, ssk: undefined, bvssk: undefined, ...Object.fromEntries(mentioned) };
}

function childBeside(known: ChildRecord[] = [], told: Told): Told {
  const before = known.find(({ uid }) => sameId(uid, told.uid as ID));
  return { ...beside(before, told), bvinfo: told.bvinfo && beside(before?.bvinfo, told.bvinfo as Told) };
}

/** An account as a reply tells it, or as it becomes of the one that is `known`; a classroom account without its `uid` is none. */
export function readAccount(data: unknown, known?: AccountInfo): AccountInfo {
  const told = underUsualNames(data);
  const same = sameId(known?.uid, told.uid as ID) ? known : undefined;
  const children = listOf(underUsualNames)(told.children).map((child) => childBeside(same?.children, child));
  const { utype, ...info } = accountInfo({ ...beside(same, told), children });
  return { ...info, utype: utype === Role.pupil || utype === Role.teacher ? utype : Role.parent, children: info.children.map(readChild) };
}

const readChild = ({ bvinfo, ...child }: Clean<typeof childRecord>): ChildRecord =>
  ({ ...child, ...(bvinfo?.uid !== undefined && { bvinfo: { ...bvinfo, uid: bvinfo.uid } }) });
