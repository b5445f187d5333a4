import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  mapOf,
  shape,
  text,
  type Clean,
  type ID,
  type ReplyEnvelope,
} from '@/core/requests';
import type { Role } from '@/core/session';
import type { Classroom } from '@/kits/pupil';
import { rememberContacts } from './contacts';

export const classList = shape({
  class: listOf(
    shape({
      id,
      name: text,
      schoolTypeID: number,
      portraits: maybeText,
      groups: listOf(shape({ id, name: text })),
      /** The head teacher's name. */
      creater: maybeText,
      /** The class's member counts: one entry each for pupils, teachers and parents. */
      member: listOf(shape({ count: number })),
    }),
  ),
});
export type SchoolClass = Clean<typeof classList>['class'][number];

export const taughtSubjects = shape({
  list: listOf(shape({ schoolType: number, subject: listOf(shape({ id, title: text })) })),
});

export const person = {
  uid: id,
  /** The uid on the academy platform. */
  svuid: maybeId,
  name: text,
  uname: text,
  type: number,
  portraits: maybeText,
  isHeadTeacher: flag,
  /** The subjects that a teacher teaches. */
  subject: listOf(text),
  position: maybeText,
  phone: maybeText,
  email: maybeText,
  /** Id of the partner system that holds the person's account. */
  outsideHost: maybeId,
  children: listOf(shape({ uid: id, name: text, portraits: maybeText })),
};
export const memberList = shape({
  member: mapOf(
    shape({
      ...person,
      /** Linked parent accounts, if the platform sends them. */
      parent: maybe(listOf(shape(person))),
    }),
  ),
});
export type Member = Clean<typeof memberList>['member'][string];

/** Loads a child's classes, including the groups within each class. Pass `{}` as `params` to leave the groups out. */
export const getClasses = async ({ request, uid }: Classroom, params: { isGroup?: true } = { isGroup: true }) =>
  dataOf(classList, await request.jsonp('class/getList', { ...params, ...(!params.isGroup && { uid }) })).class;

/** Builds a picker's options: each class followed by its groups. */
export const withGroups = (classes: SchoolClass[]) =>
  classes.flatMap(({ id: classID, name, groups }) => [
    { id: classID, name },
    ...groups.map((group) => ({ id: group.id, name: `${name}-${group.name}` })),
  ]);

/** Loads the subjects taught at the child's school stage (primary, junior or senior). */
export async function getSubjects({ request, schoolTypeID }: Classroom) {
  const { list } = dataOf(taughtSubjects, await request.jsonp('prepare/getSubjectBySchoolType', { _host: 'BV3_HOST' }));
  const subjects = list.find(({ schoolType }) => schoolType === schoolTypeID)?.subject ?? [];
  return subjects.map(({ id: subjectID, title }) => ({ id: subjectID, name: title }));
}

/** Parses a class's members from a reply, and caches them and the students' parents as contacts. */
export function readMembers(reply: ReplyEnvelope): Member[] {
  const members = Object.values(dataOf(memberList, reply).member);
  rememberContacts(members.flatMap((one) => [one, ...(one.parent ?? [])]));
  return members;
}

/** Loads a class's members, optionally only those of one `Role`. */
export const getMembers = async ({ request }: Classroom, classid: ID, type?: Role) =>
  readMembers(await request.jsonp('class/getMember', { classid, type }));
