import { dataOf, number, sameId, shape, type ID } from '@/core/requests';
import { getClassTests, TestKind } from '@/features/school/classTests/classTests';
import { getHomework } from '@/features/school/homework/detail';
import type { Classroom } from '@/kits/pupil';
import type { OpenedTest } from './openedTest';

/** What the platform has of a pupil's answers to a paper. */
export interface RecordState {
  aeid?: ID;
  isHandedIn: boolean;
}

export interface Occasion {
  classroom: Classroom;
  params: { assignmentId?: string; itemid?: string };
  /** The class test, where it is one. */
  test?: OpenedTest;
}

export const storedRecord = shape({ result: number });

/** Whether the platform has stored the paper that was handed in. */
export const isStored = async ({ request }: Classroom, aeid?: ID) =>
  dataOf(storedRecord, await request.jsonp('exam/hasSave', { aeid })).result === 1;

/** An id of 0 names none. */
export const validID = (id?: ID) => (Number(id) > 0 ? id : undefined);

/** As the homework or the list of class tests has it; undefined where neither can tell. */
export async function getRecordState({ classroom, params, test }: Occasion): Promise<RecordState | undefined> {
  if (test) {
    const { list } = await getClassTests(classroom, { typeID: Number(test.type ?? TestKind.scanned), start: 0, len: 50 });
    const listed = list.find(({ scanid, aeid }) => sameId(scanid, test.scanid) || sameId(validID(aeid), test.aeid));
    return listed && { aeid: validID(listed.aeid), isHandedIn: listed.answerStatus === 2 };
  }
  if (!params.assignmentId) return undefined;
  const item = (await getHomework(classroom, params.assignmentId))?.items.find(({ assignmentItemID }) => sameId(assignmentItemID, params.itemid));
  return item && { aeid: validID(item.status ? item.aeid : item.doingAeid), isHandedIn: item.status };
}

/**
 * Whether this record has been handed in; undefined where nobody can tell. What is stored may
 * be answers that were only saved, unless it was sent from here to be handed in.
 */
export async function isHandedIn(occasion: Occasion, aeid: ID | undefined, wasSent: boolean) {
  if (!await isStored(occasion.classroom, aeid)) return false;
  const state = await getRecordState(occasion).catch(() => undefined);
  if (!state) return wasSent || undefined;
  return state.isHandedIn && (!state.aeid || sameId(state.aeid, aeid));
}
