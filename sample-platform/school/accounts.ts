import { createHash } from 'node:crypto';
import type { Call, Person, Route, Session } from '../types';
import { accountID, password, type SampleChild, type SampleParent, type Teacher } from './people';
import type { School } from './school';

export type SampleAccount = SampleParent | SampleChild | Teacher;

export const accounts = ({ parents, children, teachers }: School): SampleAccount[] => [
  ...parents,
  ...children,
  ...teachers,
];

/** Returns the name of the person with this uid. */
export const nameOf = (school: School, uid: number) => accounts(school).find((one) => one.uid === uid)?.name;

/** Finds an account by its name, phone number or e-mail address. */
export const accountNamed = (school: School, name: string) =>
  accounts(school).find(({ account, phone, email }) => name && [account, phone, email].includes(name));

/** Returns the MD5 digest of an account's password, as the apps send it. A stored password that starts with `md5:` is already a digest. */
export const digestOf = ({ password: own = password }: SampleAccount) =>
  own.startsWith('md5:') ? own.slice(4) : own && createHash('md5').update(own).digest('hex');

export const personOf = (school: School, { uid }: SampleAccount): Person => {
  if (school.parents.some((one) => one.uid === uid)) return 'parent';
  return school.teachers.some((one) => one.uid === uid) ? 'teacher' : 'pupil';
};

const mainApp = 'phone.parents';
/** The `app` request parameter that zor sends. Unlike the other sub-apps, zor identifies pupils by `uid`, not by account id. */
const classroomApp = 'phone.Trevin';

/**
 * Returns the academy uid of the pupil whose id an academy request carries. Parents and zor
 * send the pupil's `uid`; the other sub-apps send the pupil's account id.
 */
export function pupilNamed({ server, school, person, params }: Call, number: unknown): number | undefined {
  const knowsUids = person !== 'pupil' || server === 'academy' || params.app === classroomApp;
  const knowsAccounts = params.app !== classroomApp;
  return school.children.find(
    ({ uid }) => (knowsUids && uid === Number(number)) || (knowsAccounts && accountID(uid) === Number(number)),
  )?.uid;
}

/**
 * Returns the caller's role, and the caller's uid on the route's platform. For a parent on the classroom platform,
 * this is a child's uid: that of the child given in `named`, or else of the first child.
 */
export function asking(
  school: School,
  { on }: Route,
  { person, id = 0 }: Session,
  named?: unknown,
): { person?: Person; asker: number } {
  if (on !== 'classroom' || !person || person === 'teacher') return { person, asker: id };
  const own = person === 'parent' ? (school.parents.find(({ uid }) => uid === id)?.children ?? []) : [id];
  const pupils = school.children.flatMap(({ uid, classroom }) =>
    classroom && own.includes(uid) ? [{ uid, asker: classroom.uid }] : [],
  );
  const wanted = pupils.find(({ uid, asker }) => [uid, asker].includes(Number(named))) ?? pupils[0];
  return { person, asker: wanted?.asker ?? 0 };
}

/**
 * Returns the parent who makes a classroom request. The main app sends the child's
 * session, so for its requests the parent is found through the child.
 */
export function parentAsking({ school, ssk, params }: Call): SampleParent | undefined {
  const id = school.sessions.get(ssk)?.id ?? 0;
  return school.parents.find(({ uid, children }) => uid === id || (params.app === mainApp && children.includes(id)));
}
