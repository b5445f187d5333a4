import { sameId, type ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { hasUnscored, type Sheet } from './sheets';

/** The teacher's last grading position, stored across restarts: the question and the answer on screen. */
interface Place {
  eid?: ID;
  answer?: ID;
}

const key = 'gradingPlace';
const last = () => lokiService.getUserKey<Place>(key, {});

export const stayAt = (eid: ID, { answers }: Sheet) =>
  lokiService.setUserKey(key, { eid, answer: answers.find(({ id }) => id !== undefined)?.id });

export const wasLast = (eid: ID) => sameId(last().eid, eid);

/** Returns the index of the last viewed sheet if it is still unscored, else 0. */
export function startOf(eid: ID, sheets: Sheet[]) {
  const { answer } = last();
  return wasLast(eid)
    ? Math.max(
        0,
        sheets.findIndex((sheet) => hasUnscored(sheet) && sheet.answers.some(({ id }) => sameId(id, answer))),
      )
    : 0;
}
