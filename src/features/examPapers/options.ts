import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';

export interface ExamPapersOptions {
  /** Where a paper is answered. */
  sheet: (examID: ID) => Link;
  /** Where the pupil scores what was written in one. */
  selfScoring: (aeid: ID) => Link;
  report: (aeid: ID) => Link;
  /** Where the course is bought that the other papers belong to. */
  offer: Link;
}

export const examPapersOptions = featureOptions<ExamPapersOptions>();
