import { useMySocket } from '@/core/push/mySocket';
import { sameId, showFailure, type RequestService } from '@/core/requests';
import type { UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { deliver } from '@/features/messages/appraisals/deliver';
import type { Member } from '@/kits/people/classes/classes';

/** One comment (`text`) and the students whose parents will receive it. */
export interface Group {
  no: number;
  text: string;
  /** The edited `text` while the teacher is still typing and has not confirmed it. */
  next?: string;
  students: Member[];
  /** True once the server has accepted the group's comment. */
  isSent?: boolean;
  /** The last try to send this group. It is used to avoid a duplicate if that try's reply was lost. */
  attempt?: UnconfirmedSend;
}

export const nextGroup = (groups: Group[]): Group => ({ no: (groups.at(-1)?.no ?? 0) + 1, text: '', students: [] });

export const isComplete = ({ text, students }: Group) => text !== '' && students.length > 0;

export const missingIn = (groups: Group[]) =>
  groups.flatMap(({ text, students }, index) => [
    ...(students.length ? [] : [`第${index + 1}组,请选择发送人！`]),
    ...(text ? [] : [`第${index + 1}组,请填写评语！`]),
  ]);

export const isIn = ({ students }: Group, { uid }: Member) => students.some((one) => sameId(one.uid, uid));

async function sendGroup(request: RequestService, group: Group) {
  const { text, students } = group;
  group.attempt ??= {};
  await deliver(request, group.attempt, {
    text,
    receivers: students.map(({ uid }) => uid),
    names: students.map(({ name }) => name),
  });
  group.isSent = true;
  const parents = new Set(group.students.flatMap(({ parent = [] }) => parent.map(({ uid }) => uid)));
  for (const peerID of parents) useMySocket().send('message', { Type: 'Banvo_APP', peerID });
}

/** Sends the unsent groups one by one. If one fails, shows the error and goes on with the rest. Resolves with true if all are sent. */
export async function sendGroups(request: RequestService, groups: Group[]) {
  for (const group of groups.filter(({ isSent }) => !isSent)) await sendGroup(request, group).catch(showFailure);
  return groups.every(({ isSent }) => isSent);
}
