import type { ID, RequestService } from '@/core/requests';
import { sendOnceCheckingList, type UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { directions, sendAppraisal } from './api';

/** Placeholder in an appraisal's text. The platform replaces it with each student's name. */
export const nameMark = '###';

interface Outgoing {
  text: string;
  receivers: ID[];
  /** The receivers' names as the sent list shows them, if known. */
  names?: string[];
}

/** Sends an appraisal. After a lost reply, checks the list of sent appraisals before sending again, to avoid a duplicate. */
export const deliver = (request: RequestService, attempt: UnconfirmedSend, outgoing: Outgoing) =>
  sendOnceCheckingList(attempt, outgoing, {
    send: () => sendAppraisal(request, outgoing.text, outgoing.receivers),
    latest: async ({ text, names = [] }) =>
      (await directions.sent.list(request, 0, 20)).map((one) => ({
        id: one.id,
        isAlike: () =>
          text.split(nameMark).every((part) => one.text.includes(part)) &&
          names.every((name) => one.people.some((title) => title.includes(name))),
      })),
    question: ({ names = [] }) =>
      `修改前的评语已经发送${names.length ? `给${names[0]}${names.length > 1 ? '等' : ''}` : ''}，是否再发一条？`,
  });
