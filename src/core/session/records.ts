import {
  anything,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  mapOf,
  shape,
  sameId,
  text,
  type Clean,
  type ID,
} from '../requests/shape';
import { Role } from './role';

/** A server's base URL. Strips trailing slashes, because routes are appended. */
const server: typeof maybeText = (value) => maybeText(value)?.replace(/\/+$/, '');

/** A child's account on the classroom platform. Only its `uid` and school are known until the full account is requested. */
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
  /** Status of the child's classroom service: 0 normal, any other value suspended. */
  status: number,
  /** Whether the classroom account has been activated: 0 no, 1 yes. */
  activeStatus: maybeNumber,
  isNeedActive: maybeNumber,
  isUpdatePwd: number,
  isDeprecated: flag,
  class: maybe(listOf(shape({ id, name: text }))),
  /** Kind of file storage that this account's uploads go to. */
  uploadType: maybeText,
  outsideHost: maybeId,
});

export type ClassroomAccount = Clean<typeof classroomAccount> & { uid: ID };

/** Alternative field names that some replies use for a person, keyed by the usual name. */
const otherNames = {
  uid: 'id',
  portrait: 'portraits',
  gradeName: 'grade',
  schoolTypeName: 'schoolType',
  schoolID: 'schoolId',
};

type Told = Record<string, unknown>;

function underUsualNames(value: unknown): Told {
  const record = { ...(value as Told) };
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
  /** The child's classroom session. Present only if one server acts as both platforms. */
  bvssk: maybeText,
  uname: maybeText,
  name: maybeText,
  nickName: maybeText,
  realName: maybeText,
  sex: maybeNumber,
  account: maybeText,
  phone: maybeText,
  email: maybeText,
  /** A `SchoolStage`. */
  schoolTypeID: maybeNumber,
  gradeID: maybeNumber,
  gradeName: maybeText,
  /** A senior pupil's stream, such as arts or sciences. */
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
  /** Province, city and district as one string. */
  areaName: text,
  address: text,
  zipcode: maybeText,
});

/** A shipping address. Keeps undeclared fields, because an edited address must be sent back with all its fields. */
export const postAddress: typeof knownOfAddress = (value) => ({ ...(value as object), ...knownOfAddress(value) });
export type PostAddress = Clean<typeof postAddress>;

const serviceStatus = shape({ status: number, expire: maybeNumber });

/** A parent's, pupil's or teacher's account, as returned by a sign-in. */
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
  /** The account's `Role`. `readAccount` treats any unknown number as a parent. */
  utype: number,
  sex: maybeNumber,
  schoolTypeID: maybeNumber,
  schoolTypeName: maybeText,
  gradeID: maybeNumber,
  gradeName: maybeText,
  /** The subject that a teacher teaches. */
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
  /** A pupil's parents; `atype` is how each account was registered. */
  parents: listOf(
    personShape({ uid: maybeId, account: maybeText, name: maybeText, portrait: maybeText, atype: maybeNumber }),
  ),
  bvssk: maybeText,
  bvuid: maybeId,
  postAddress: listOf(postAddress),
  isWeakPwd: flag,
  isUpdatePwd: flag,
  isAgreeClause: maybeNumber,
  /** 1 once the pupil's course is bought. */
  isBuyCourse: maybeNumber,
  /** 1 for beta testers. */
  testUserType: maybeNumber,
  /** The pupil's membership, with a `ServiceStatus`. */
  vip: maybe(serviceStatus),
  coin: maybeNumber,
  /** The account's subscription to the "365" service. If its `ServiceStatus` is `neverBought`, a free trial is available. */
  serviceStatus365: maybe(serviceStatus),
  isvip: maybeNumber,
  /** Status and expiry of the account's access to video lessons, by school stage ("primary", "middle", "high"). */
  syncWeikeExpire: mapOf(serviceStatus),
  hasTextbook: maybeNumber,
  parentAppJump: anything,
  isJoinGrup: maybeNumber,
  uploadType: maybeText,
  outsideHost: maybeId,
});

export type AccountInfo = Omit<Clean<typeof accountInfo>, 'utype' | 'children'> & {
  utype: Role;
  children: ChildRecord[];
};

/** The signed-in account as stored on the device. */
export interface UserRecord {
  /** Its academy session. */
  ssk?: string;
  /** Its classroom session. */
  bvssk?: string;
  info?: AccountInfo;
  /** The child that a parent has selected; managed by `kits/pupil/family.ts`. */
  childS?: ChildRecord;
  /** The parent's session, if the main app has opened this sub-app for a child. Orders are placed with it. */
  hostSsk?: string;
  /** The app that opened this sub-app: 3 the main app, 1 another sub-app. */
  hostType?: number;
}

/**
 * Merges a person's fields from a reply (`told`) into the stored record (`known`), if both have the same `uid`.
 * Fields that the reply lacks keep their stored values, except sessions and the membership, which may have changed in another app.
 * An empty `name` counts as lacking, because a name that the platform refuses as a nickname is stored only on the phone.
 */
function beside(known: { uid?: ID } | undefined, told: Told): Told {
  if (!sameId(known?.uid, told.uid as ID)) return told;
  const mentioned = Object.entries(told).filter(([field, value]) => (field === 'name' ? value : value !== undefined));
  const outdated = { ssk: undefined, bvssk: undefined, serviceStatus365: undefined };
  return { ...known, ...outdated, ...Object.fromEntries(mentioned) };
}

function childBeside(known: ChildRecord[] = [], told: Told): Told {
  const before = known.find(({ uid }) => sameId(uid, told.uid as ID));
  return { ...beside(before, told), bvinfo: told.bvinfo && beside(before?.bvinfo, told.bvinfo as Told) };
}

/**
 * Parses an account from a reply. If `known` is the same account, it supplies the fields that
 * the reply lacks. A child's `bvinfo` is dropped if it has no `uid`.
 */
export function readAccount(data: unknown, known?: AccountInfo): AccountInfo {
  const told = underUsualNames(data);
  const same = sameId(known?.uid, told.uid as ID) ? known : undefined;
  const children = listOf(underUsualNames)(told.children).map((child) => childBeside(same?.children, child));
  const { utype, ...info } = accountInfo({ ...beside(same, told), children });
  return {
    ...info,
    utype: utype === Role.pupil || utype === Role.teacher ? utype : Role.parent,
    children: info.children.map(readChild),
  };
}

const readChild = ({ bvinfo, ...child }: Clean<typeof childRecord>): ChildRecord => ({
  ...child,
  ...(bvinfo?.uid !== undefined && { bvinfo: { ...bvinfo, uid: bvinfo.uid } }),
});
