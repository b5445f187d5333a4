import { sameId, type ID } from '@/core/requests';
import { keptHandOver } from '@/core/storage';

/** A class test as its list knows it; what the answer sheet writes into it shows there. */
export interface OpenedTest {
  name?: string;
  examID?: ID;
  aeid?: ID;
  /** 0: begun by the pupil or scanned in a lesson; others were given. */
  type?: number;
  /** The scanned test that it belongs to. */
  scanid?: ID;
  /** 0 not begun, 1 answers saved, 2 handed in. */
  answerStatus?: number;
  /** The teacher releases the answers later, and has done so. */
  openAnswerType?: boolean;
  openAnswerStatus?: boolean;
}

/** The class test that was opened last. Phones load the page anew while it is answered. */
export const openedTest = keptHandOver<OpenedTest>('openedTest');

/** It, where it is the one with this record or paper. */
export function openedTestOf({ aeid, examID }: Pick<OpenedTest, 'aeid' | 'examID'>) {
  const test = openedTest.value;
  return sameId(test?.aeid, aeid) || sameId(test?.examID, examID) ? test : undefined;
}

/** Its list shows what has become of it. */
export const tellTestList = (paper: Pick<OpenedTest, 'aeid' | 'examID'>, news: Pick<OpenedTest, 'answerStatus' | 'aeid'>) =>
  Object.assign(openedTestOf(paper) ?? {}, news);
