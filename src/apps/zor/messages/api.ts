import {
  dataOf,
  id,
  flag,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { Role } from '@/core/session';
import { person } from '@/kits/people/classes/classes';
import type { Contact } from '@/kits/people/classes/contacts';
import { getClassroom } from '@/kits/pupil';

/** Host of the message routes. They are called through `requestSV`, so that a parent gets their own messages, not the child's. */
const _host = 'BV_HOST';
const systemMessages = 1;

const message = shape({
  _id: id,
  typeID: number,
  subTypeID: number,
  title: text,
  /** Name of the assigned lesson. */
  weikeName: text,
  weikeID: maybeId,
  assignmentItemID: maybeId,
  message: text,
  date: number,
  isRead: flag,
  /** In a homework message, the assignment's id. */
  value: maybeId,
  examinationID: maybeId,
  /** In a message to a parent, the classroom id of the child concerned. */
  childID: maybeId,
  /** Job title of the person who changed a setting outside the app. `operator` is that person's name and `login` their account. */
  position: text,
  operator: text,
  login: text,
});
export type SystemMessage = Clean<typeof message>;

export const messageList = shape({ list: listOf(message) });
export const messageView = maybe(message);

export const pageLength = 20;

export const getMessages = async (start: number, len: number) =>
  dataOf(messageList, await requestSV.jsonp('news/listMsg', { _host, catalogID: systemMessages, start, len })).list;
export const getMessage = async (_id: ID) => dataOf(messageView, await requestSV.jsonp('news/viewMsg', { _host, _id }));
export const readMessage = (_id: ID) => requestSV.jsonp('news/readMsg', { _host, _id });
export const deleteMessage = (_id: ID) => requestSV.post('news/delMsg', { _host, _id });

export const messageCentre = shape({
  systemMsg: shape({ unreadCount: number, lastMsg: maybe(shape({ title: text, date: number })) }),
});
export type MessageCentre = Clean<typeof messageCentre>['systemMsg'];

export const getMessageCentre = async () =>
  dataOf(messageCentre, await requestSV.jsonp('message/homePage', { _host })).systemMsg;

const named = (field: string) => listOf((one: unknown) => text((one as Record<string, unknown> | null)?.[field]));
const colleague = shape({
  uid: id,
  name: text,
  portrait: maybeText,
  subject: named('subjectName'),
  grade: named('gradeName'),
});

function readColleague(record: unknown): Contact {
  const { uid, name, portrait, subject, grade } = colleague(record);
  return { uid, name, portraits: portrait, type: Role.teacher, subject: [...grade, ...subject] };
}

export interface StaffGroup {
  title: string;
  groups: { title?: string; people: Contact[] }[];
}

/** Returns the school's teachers grouped by job title. Some groups have subgroups, others are flat lists. */
export async function getStaff(): Promise<StaffGroup[]> {
  const { request } = await getClassroom();
  const { data } = await request.jsonp('class/getUserPositionMap');
  return Object.entries(data ?? {}).map(([title, group]: [string, unknown]) => ({
    title,
    groups: Array.isArray(group)
      ? [{ people: group.map(readColleague) }]
      : Object.entries(group ?? {}).map(([name, people]) => ({
          title: name,
          people: Object.values(people ?? {}).map(readColleague),
        })),
  }));
}

export const contactCard = maybe(shape({ ...person, parent: listOf(shape(person)) }));

export async function getContact(uid: ID) {
  const { request } = await getClassroom();
  return dataOf(contactCard, await request.jsonp('class/getUserInfo', { uid }));
}
