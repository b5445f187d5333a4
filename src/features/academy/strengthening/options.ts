import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { StrengthenPoint } from './api';

export interface StrengtheningOptions {
  title: () => string;
  /** Hands out a point's exercises, which are played under the number of that kind of practice. */
  startRoute: string;
  module: number;
  isFinished: (point: StrengthenPoint) => boolean;
  /** Called by a screen while that is set up. The result says on a tap whether the pupil may go on to an area or point; if not, it has told what to do. */
  useAdmission: () => (wanted: { isFree: boolean }) => Promise<boolean>;
  /** Where a point's earlier practices are listed. */
  records: (point: StrengthenPoint) => Link;
  /** Stars rate points and areas. A tap practises a point, and its records have a button of their own. */
  hasStars?: boolean;
  /** Where the answers of a practice are read, if not from its report. That then leads on to the next point, too. */
  answers?: (aeid?: ID) => Link;
}

export const strengtheningOptions = featureOptions<StrengtheningOptions>();
