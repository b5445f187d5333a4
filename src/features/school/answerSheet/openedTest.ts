import { sameId, type ID } from '@/core/requests';
import { handOver } from '@/core/storage';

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

/** The class test that is being opened. */
export const openedTest = handOver<OpenedTest>();

/** Its list shows what has become of it. */
export function tellTestList(examID: ID, news: Pick<OpenedTest, 'answerStatus' | 'aeid'>) {
  const test = openedTest.value;
  if (test && sameId(test.examID, examID)) Object.assign(test, news);
}
