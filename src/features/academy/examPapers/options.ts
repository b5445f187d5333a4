import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';

export interface ExamPapersOptions {
  /** Returns the link to a paper's answer sheet. */
  sheet: (paper: { examID: ID; subjectID?: string }) => Link;
  /** Returns the link to the screen where the pupil self-scores the written answers. */
  selfScoring: (paper: { aeid: ID; subjectID?: string }) => Link;
  report: (paper: { aeid: ID; examID: ID; subjectID?: string }) => Link;
  /** Checks on each tap whether the pupil may answer papers at all. If not, it must show the user why. */
  isAdmitted?: () => Promise<boolean>;
  /** Link to buy the course that unlocks the papers that are not free. */
  offer: Link;
  /** Runs when the list is left by going back. */
  left?: () => void;
}

export const examPapersOptions = featureOptions<ExamPapersOptions>();
