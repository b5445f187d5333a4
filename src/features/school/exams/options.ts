import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';

export interface ExamsOptions {
  /** If true, a subject's report shows the pupil's rank in the class and in the year group. */
  showsRanks?: boolean;
  /** If true, a subject's report shows the pupil given by `uid` in its URL, for teachers. By default it is always the current pupil's. */
  showsAnyPupil?: boolean;
  /** If true, the type filter offers joint exams, which several schools hold together. */
  hasJointExams?: boolean;
  /** Returns the link to the diagnosis of the pupil's weak points in a subject. */
  diagnosis?: (subject: { id?: ID; uid?: ID; from: string }) => Link;
  /** Returns true if the signed-in user may comment on the answers. */
  mayComment?: () => boolean;
}

export const examsOptions = featureOptions<ExamsOptions>();
