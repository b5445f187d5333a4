import { dataOf, flag, id, listOf, maybe, maybeId, maybeText, number, recordsOf, shape, text, type Clean, type ID, type ReplyEnvelope } from '@/core/requests';
import type { Role } from '@/core/session';
import type { Classroom } from '@/kits/pupil';
import { rememberContacts } from './contacts';

export const classList = shape({
  class: listOf(shape({
    id, name: text, schoolTypeID: number, portraits: maybeText,
    groups: listOf(shape({ id, name: text })),
    /** The head teacher. */
    creater: maybeText,
    /** How many pupils, teachers and parents. */
    member: listOf(shape({ count: number })),
  })),
});
export type SchoolClass = Clean<typeof classList>['class'][number];

export const taughtSubjects = shape({
  list: listOf(shape({ schoolType: number, subject: listOf(shape({ id, title: text })) })),
});

export const person = {
  uid: id,
  /** On the academy platform. */
  svuid: maybeId,
  name: text, uname: text, type: number, portraits: maybeText, isHeadTeacher: flag,
  /** The subjects that a teacher teaches. */
  subject: listOf(text), position: maybeText,
  phone: maybeText, email: maybeText,
  /** The partner's server where somebody has an account. */
  outsideHost: maybeId,
  children: listOf(shape({ uid: id, name: text, portraits: maybeText })),
};
export const memberList = shape({ member: recordsOf(shape({
  ...person,
  /** Linked accounts, where the platform tells them. */
  parent: maybe(listOf(shape(person))),
})) });
export type Member = Clean<typeof memberList>['member'][string];

/** A child's classes, and with `isGroup` the groups in them. */
export const getClasses = async ({ request, uid }: Classroom, params: { isGroup?: true } = { isGroup: true }) =>
  dataOf(classList, await request.jsonp('class/getList', { ...params, ...(!params.isGroup && { uid }) })).class;

/** Classes, each followed by its groups, to choose from. */
export const withGroups = (classes: SchoolClass[]) =>
  classes.flatMap(({ id: classID, name, groups }) => [{ id: classID, name }, ...groups.map((group) => ({ id: group.id, name: `${name}-${group.name}` }))]);

/** The subjects of the child's kind of school. */
export async function getSubjects({ request, schoolTypeID }: Classroom) {
  const { list } = dataOf(taughtSubjects, await request.jsonp('prepare/getSubjectBySchoolType', { _host: 'BV3_HOST' }));
  const subjects = list.find(({ schoolType }) => schoolType === schoolTypeID)?.subject ?? [];
  return subjects.map(({ id: subjectID, title }) => ({ id: subjectID, name: title }));
}

/** A class's members as a reply tells them. They are remembered, students' parents too. */
export function readMembers(reply: ReplyEnvelope): Member[] {
  const members = Object.values(dataOf(memberList, reply).member);
  rememberContacts(members.flatMap((one) => [one, ...one.parent ?? []]));
  return members;
}

/** A class's members, or those of one type. */
export const getMembers = async ({ request }: Classroom, classid: ID, type?: Role) => readMembers(await request.jsonp('class/getMember', { classid, type }));
