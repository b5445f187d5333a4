import { createHash } from 'node:crypto';
import type { Call, Person, Route, Session } from '../types';
import { accountID, password, type SampleChild, type SampleParent, type Teacher } from './people';
import type { School } from './school';

export type SampleAccount = SampleParent | SampleChild | Teacher;

export const accounts = ({ parents, children, teachers }: School): SampleAccount[] => [...parents, ...children, ...teachers];

/** By what somebody types to sign in. */
export const accountNamed = (school: School, name: string) =>
  accounts(school).find(({ account, phone, email }) => name && [account, phone, email].includes(name));

/** As the apps send it. A password that came as its digest is kept so. */
export const digestOf = ({ password: own = password }: SampleAccount) =>
  (own.startsWith('md5:') ? own.slice(4) : own && createHash('md5').update(own).digest('hex'));

export const personOf = (school: School, { uid }: SampleAccount): Person => {
  if (school.parents.some((one) => one.uid === uid)) return 'parent';
  return school.teachers.some((one) => one.uid === uid) ? 'teacher' : 'pupil';
};

const mainApp = 'phone.parents';
/** The one app whose pupils go by the uid, too. */
const classroomApp = 'phone.Trevin';

/** The pupil whom a request to the academy names. Parents know children by their uid; a pupil's own app has to name the account. */
export function pupilNamed({ server, school, person, params }: Call, number: unknown): number | undefined {
  const knowsUids = person !== 'pupil' || server === 'academy' || params.app === classroomApp;
  const knowsAccounts = params.app !== classroomApp;
  return school.children.find(({ uid }) => (knowsUids && uid === Number(number)) || (knowsAccounts && accountID(uid) === Number(number)))?.uid;
}

/** Who asks on a route's platform. In a classroom a parent asks for a child: the one that is named, or else the first. */
export function asking(school: School, { on }: Route, { person, id = 0 }: Session, named?: unknown): { person?: Person; asker: number } {
  if (on !== 'classroom' || !person || person === 'teacher') return { person, asker: id };
  const own = person === 'parent' ? school.parents.find(({ uid }) => uid === id)?.children ?? [] : [id];
  const pupils = school.children.flatMap(({ uid, classroom }) => (classroom && own.includes(uid) ? [{ uid, asker: classroom.uid }] : []));
  const wanted = pupils.find(({ uid, asker }) => [uid, asker].includes(Number(named))) ?? pupils[0];
  return { person, asker: wanted?.asker ?? 0 };
}

/** The parent whose session a call in a classroom carries; in the main app parents come with the child's. */
export function parentAsking({ school, ssk, params }: Call): SampleParent | undefined {
  const id = school.sessions.get(ssk)?.id ?? 0;
  return school.parents.find(({ uid, children }) => uid === id || (params.app === mainApp && children.includes(id)));
}
