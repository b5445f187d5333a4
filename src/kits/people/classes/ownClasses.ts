import { dataOf, type ID } from '@/core/requests';
import { serviceManager } from '@/core/storage';
import { enterClassroom } from '@/kits/pupil';
import { classList, getMembers, MemberType, type Member, type SchoolClass } from './classes';

let asked: Promise<SchoolClass[]> | undefined;

/** After a class was created, joined or changed. */
export const forgetClasses = () => { asked = undefined; };
serviceManager.addService({ clearCache: forgetClasses });

async function load() {
  const { request } = await enterClassroom();
  return dataOf(classList, await request.jsonp('class/getList', { isGroup: true, isCount: true, isCountStudent: true })).class;
}

/** The classes of who is signed in, with groups and numbers of members. Screens share one request; a failure is not remembered. */
export function getOwnClasses(): Promise<SchoolClass[]> {
  if (!asked) {
    const present = load();
    asked = present;
    present.catch(() => { if (asked === present) forgetClasses(); });
  }
  return asked;
}

/** The students of one of the own classes. */
export const getStudents = async (classID: ID) => getMembers(await enterClassroom(), classID, MemberType.student);

export interface Section {
  initial: string;
  members: Member[];
}

/** In the order of their names' pinyin, under their initials. */
export async function byInitial(members: Member[]): Promise<Section[]> {
  const { pinyin } = await import('pinyin-pro');
  const spelt = members
    .map((member) => ({ member, spelling: pinyin(member.name, { toneType: 'none', separator: '', surname: 'head' }).toUpperCase() }))
    .sort((one, other) => one.spelling.localeCompare(other.spelling));
  const sections = new Map<string, Member[]>();
  for (const { member, spelling } of spelt) {
    const initial = spelling.charAt(0) || '#';
    sections.set(initial, [...sections.get(initial) ?? [], member]);
  }
  return [...sections].map(([initial, found]) => ({ initial, members: found }));
}
