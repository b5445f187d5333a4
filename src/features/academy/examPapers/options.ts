import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';

export interface ExamPapersOptions {
  /** Where a paper is answered. */
  sheet: (paper: { examID: ID; subjectID?: string }) => Link;
  /** Where the pupil scores what was written in one. */
  selfScoring: (paper: { aeid: ID; subjectID?: string }) => Link;
  report: (paper: { aeid: ID; examID: ID; subjectID?: string }) => Link;
  /** Says on a tap whether the pupil may answer papers at all; if not, it has told what to do. */
  isAdmitted?: () => Promise<boolean>;
  /** Where the course is bought that the other papers belong to. */
  offer: Link;
  /** Runs when the list is left by going back. */
  left?: () => void;
}

export const examPapersOptions = featureOptions<ExamPapersOptions>();
