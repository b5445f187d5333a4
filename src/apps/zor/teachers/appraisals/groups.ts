import { useMySocket } from '@/core/push/mySocket';
import { RequestFailure, sameId, showFailure, type RequestService } from '@/core/requests';
import { directions, sendAppraisal } from '@/features/appraisals/api';
import type { Member } from '@/kits/people/classes/classes';

/** What stands for the student's name in a text: the platform puts each one's own there. */
export const nameMark = '###';

/** Students who get the same text. */
export interface Group {
  no: number;
  text: string;
  students: Member[];
  /** The platform has taken it. */
  isSent?: boolean;
}

export const nextGroup = (groups: Group[]): Group => ({ no: (groups.at(-1)?.no ?? 0) + 1, text: '', students: [] });

export const isComplete = ({ text, students }: Group) => text !== '' && students.length > 0;

export const missingIn = (groups: Group[]) => groups.flatMap(({ text, students }, index) => [
  ...(students.length ? [] : [`第${index + 1}组,请选择发送人！`]),
  ...(text ? [] : [`第${index + 1}组,请填写评语！`]),
]);

export const isIn = ({ students }: Group, { uid }: Member) => students.some((one) => sameId(one.uid, uid));

const justNow = 600_000;

/** Whether the latest that went out has this one, although its answer was lost. */
async function hasArrived(request: RequestService, { text, students }: Group) {
  const latest = await directions.sent.list(request, 0, 20).catch(() => []);
  return latest.some((one) => one.date > Date.now() - justNow
    && text.split(nameMark).every((part) => one.text.includes(part))
    && students.every(({ name }) => one.people.some((title) => title.includes(name))));
}

async function sendGroup(request: RequestService, group: Group) {
  try {
    await sendAppraisal(request, group.text, group.students.map(({ uid }) => uid));
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport' || !(await hasArrived(request, group))) throw error;
  }
  group.isSent = true;
  const parents = new Set(group.students.flatMap(({ parent = [] }) => parent.map(({ uid }) => uid)));
  for (const peerID of parents) useMySocket().send('message', { Type: 'Banvo_APP', peerID });
}

/** Sends what has not arrived yet, one group after the other. A refused one is told and stops no other; true when all are there. */
export async function sendGroups(request: RequestService, groups: Group[]) {
  for (const group of groups.filter(({ isSent }) => !isSent)) await sendGroup(request, group).catch(showFailure);
  return groups.every(({ isSent }) => isSent);
}
