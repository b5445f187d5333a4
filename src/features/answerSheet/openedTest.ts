import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';

/** A class test as its list knows it; what the answer sheet writes into it shows there. */
export interface OpenedTest {
  examID?: ID;
  aeid?: ID;
  /** 0: begun by the pupil or scanned in a lesson; others were given. */
  type?: number;
  /** The scanned test that it belongs to. */
  scanid?: ID;
  /** 0 not begun, 1 answers saved, 2 handed in. */
  answerStatus?: number;
}

/** The class test that is being opened. */
export const openedTest = handOver<OpenedTest>();
