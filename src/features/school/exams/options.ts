import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';

export interface ExamsOptions {
  /** The report of a subject tells the pupil's place in class and grade. */
  showsRanks?: boolean;
  /** Several schools may hold an exam together. */
  hasJointExams?: boolean;
  /** Where the pupil's weak points in a subject are told. */
  diagnosis?: (subject: { id?: ID; uid?: ID; from: string }) => Link;
  /** Whoever is signed in may comment on the answers. */
  mayComment?: () => boolean;
}

export const examsOptions = featureOptions<ExamsOptions>();
