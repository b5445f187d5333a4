import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';

export interface ExamPapersOptions {
  /** Returns the link to a paper's answer sheet. */
  sheet: (paper: { examID: ID; subjectID?: string }) => Link;
  /** Returns the link to the screen where the pupil self-scores the written answers. */
  selfScoring: (paper: { aeid: ID; subjectID?: string }) => Link;
  report: (paper: { aeid: ID; examID: ID; subjectID?: string }) => Link;
  /**
   * Called before a paper is opened for answering. Returns true if the pupil may answer
   * papers. Before returning false, tell the user why.
   */
  isAdmitted?: () => Promise<boolean>;
  /** Link to the offer for the course that unlocks the paid papers. */
  offer: Link;
  /** Runs when the list is left by going back. */
  left?: () => void;
}

export const examPapersOptions = featureOptions<ExamPapersOptions>();
