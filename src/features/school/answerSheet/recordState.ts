import { dataOf, number, sameId, shape, type ID } from '@/core/requests';
import { getClassTests, TestKind } from '@/features/school/classTests/classTests';
import { getHomework } from '@/features/school/homework/detail';
import { isPaperDone } from '@/features/school/homework/items';
import type { Classroom } from '@/kits/pupil';
import type { OpenedTest } from './openedTest';

/** The status of a pupil's answer record on the platform. */
export interface RecordState {
  aeid?: ID;
  isHandedIn: boolean;
  /** Id of the record in progress. A homework that was handed in has one, too, while it is redone. */
  unfinished?: ID;
}

export interface Occasion {
  classroom: Classroom;
  params: { assignmentId?: string; itemid?: string };
  /** Set if the paper is a class test. */
  test?: OpenedTest;
}

export const storedRecord = shape({ result: number });

/** Checks whether the platform has stored answers for the record `aeid`, either saved or handed in. */
export const isStored = async ({ request }: Classroom, aeid?: ID) =>
  dataOf(storedRecord, await request.jsonp('exam/hasSave', { aeid })).result === 1;

/** Treats an id of 0 as no id. */
export const validID = (id?: ID) => (Number(id) > 0 ? id : undefined);

/**
 * Looks up whether the paper is handed in: in the list of class tests for a class test,
 * otherwise in the homework's tasks. Returns undefined if the paper isn't found.
 * `present` is the answer record that the paper has now. A class test may have got it only after its list was loaded.
 */
export async function getRecordState(
  { classroom, params, test }: Occasion,
  present = test?.aeid,
): Promise<RecordState | undefined> {
  if (test) {
    const { list } = await getClassTests(classroom, {
      typeID: Number(test.type ?? TestKind.scanned),
      start: 0,
      len: 50,
    });
    // Prefer the `scanid`, because two tests with the same paper may share an answer record.
    const listed =
      list.find(({ scanid }) => sameId(validID(scanid), test.scanid)) ??
      list.find(({ aeid }) => sameId(validID(aeid), present));
    if (!listed) return undefined;
    const aeid = validID(listed.aeid);
    const isHandedIn = listed.answerStatus === 2;
    return { aeid, isHandedIn, unfinished: isHandedIn ? undefined : aeid };
  }
  if (!params.assignmentId) return undefined;
  const item = (await getHomework(classroom, params.assignmentId))?.items.find(({ assignmentItemID }) =>
    sameId(assignmentItemID, params.itemid),
  );
  if (!item) return undefined;
  const unfinished = validID(item.doingAeid);
  const isDone = isPaperDone(item);
  return { aeid: isDone ? validID(item.aeid) : unfinished, isHandedIn: isDone, unfinished };
}

/**
 * Checks whether the answer record `aeid` is handed in; returns undefined if that is unknown. `isStored` alone can't
 * tell, because it is also true for answers that were only saved, so `getRecordState` decides. If that doesn't find
 * the paper, stored answers count as handed in if this device sent a hand-in (`wasSent`).
 */
export async function isHandedIn(occasion: Occasion, aeid: ID | undefined, wasSent: boolean) {
  if (!(await isStored(occasion.classroom, aeid))) return false;
  // Search for `aeid` only after a hand-in from here, because another test with the same paper may share that record.
  const state = await getRecordState(occasion, wasSent ? aeid : occasion.test?.aeid);
  if (!state) return wasSent || undefined;
  return state.isHandedIn && (!state.aeid || sameId(state.aeid, aeid));
}
