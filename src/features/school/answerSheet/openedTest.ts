import { sameId, type ID } from '@/core/requests';
import { keptHandOver } from '@/core/storage';

/** A class test's entry in its list. The answer sheet updates it in place, so the list shows the changes. */
export interface OpenedTest {
  name?: string;
  examID?: ID;
  aeid?: ID;
  /** The `TestKind`: 0 if started by the pupil or scanned in a lesson; other kinds were assigned. */
  type?: number;
  /** Id of the scanned test that this entry belongs to. */
  scanid?: ID;
  /** 0 not begun, 1 answers saved, 2 handed in. */
  answerStatus?: number;
  /** `openAnswerType`: the teacher releases the answers later. `openAnswerStatus`: they have been released. */
  openAnswerType?: boolean;
  openAnswerStatus?: boolean;
}

/** The class test that was opened last. It is stored because phones may reload the page while the test is being answered. */
export const openedTest = keptHandOver<OpenedTest>('openedTest');

/** Returns the opened test if it matches this record or paper. */
export function openedTestOf({ aeid, examID }: Pick<OpenedTest, 'aeid' | 'examID'>) {
  const test = openedTest.value;
  return sameId(test?.aeid, aeid) || sameId(test?.examID, examID) ? test : undefined;
}

/** Updates the opened test's list entry with its new status. */
export const tellTestList = (paper: Pick<OpenedTest, 'aeid' | 'examID'>, news: Pick<OpenedTest, 'answerStatus' | 'aeid'>) =>
  Object.assign(openedTestOf(paper) ?? {}, news);
