import { sameId, type ID } from '@/core/requests';
import { storedNextScreenData } from '@/core/storage';

/** A class test's entry in its list. The answer sheet updates it in place, so the list shows the changes. */
export interface OpenedTest {
  name?: string;
  examID?: ID;
  aeid?: ID;
  /** The `TestKind`: 0 if the pupil started the test or it was scanned in a lesson. Any other value means that a teacher assigned it. */
  type?: number;
  /** Id of the scanned test that this entry belongs to. */
  scanid?: ID;
  /** The pupil's progress: 0 not begun, 1 answers saved, 2 handed in. */
  answerStatus?: number;
  /**
   * `openAnswerType` is true if the reference answers stay hidden until the teacher
   * releases them. `openAnswerStatus` is true once they are released.
   */
  openAnswerType?: boolean;
  openAnswerStatus?: boolean;
}

/** The class test that was opened last. It is persisted because a phone may reload the app while the test is being answered. */
export const openedTest = storedNextScreenData<OpenedTest>('openedTest');

/** Returns the class test that was opened last, if it has the given `aeid` or `examID`. */
export function openedTestOf({ aeid, examID }: Pick<OpenedTest, 'aeid' | 'examID'>) {
  const test = openedTest.value;
  return sameId(test?.aeid, aeid) || sameId(test?.examID, examID) ? test : undefined;
}

/** Updates the opened test's list entry with its new status. */
export const tellTestList = (
  paper: Pick<OpenedTest, 'aeid' | 'examID'>,
  news: Pick<OpenedTest, 'answerStatus' | 'aeid'>,
) => Object.assign(openedTestOf(paper) ?? {}, news);
