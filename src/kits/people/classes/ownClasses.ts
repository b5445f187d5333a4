import { loadOnce } from '@/core/loadOnce';
import { dataOf, type ID } from '@/core/requests';
import { Role } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { getClassroom, requestPV } from '@/kits/pupil';
import { classList, readMembers, type Member, type SchoolClass } from './classes';

/**
 * Loads the signed-in user's classes, with groups and member counts, once for all screens.
 * Call `getOwnClasses.forget()` after a class was created, joined or changed.
 */
export const getOwnClasses = loadOnce(async (): Promise<SchoolClass[]> => {
  const { request } = await getClassroom();
  return dataOf(classList, await request.jsonp('class/getList', { isGroup: true, isCount: true, isCountStudent: true }))
    .class;
});
serviceManager.addService({ clearCache: getOwnClasses.forget });

/**
 * Loads the members of one of the signed-in teacher's or pupil's own classes. Unlike for a
 * parent's child, the request goes to `T_HOST` with the academy session.
 */
export const getOwnMembers = async (classid: ID, type?: Role) =>
  readMembers(await requestPV.jsonp('class/getMember', { _host: 'T_HOST', classid, type }));

export const getStudents = (classID: ID) => getOwnMembers(classID, Role.pupil);

export interface Section {
  initial: string;
  members: Member[];
}

/** Sorts members by the pinyin of their names and groups them by initial. */
export async function byInitial(members: Member[]): Promise<Section[]> {
  const { pinyin } = await import('pinyin-pro');
  const spelt = members
    .map((member) => ({
      member,
      spelling: pinyin(member.name, { toneType: 'none', separator: '', surname: 'head' }).toUpperCase(),
    }))
    .sort((one, other) => one.spelling.localeCompare(other.spelling));
  const sections = new Map<string, Member[]>();
  for (const { member, spelling } of spelt) {
    const initial = spelling.charAt(0) || '#';
    sections.set(initial, [...(sections.get(initial) ?? []), member]);
  }
  return [...sections].map(([initial, found]) => ({ initial, members: found }));
}
