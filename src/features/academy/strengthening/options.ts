import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { StrengthenPoint } from './api';

export interface StrengtheningOptions {
  title: () => string;
  /** Route that returns a point's exercises. They are played as the `PracticeModule` in `module`. */
  startRoute: string;
  module: number;
  isFinished: (point: StrengthenPoint) => boolean;
  /** Composable that returns the access check for a tapped area or point. If access is denied, the check must show the user why. */
  useAdmission: () => (wanted: { isFree: boolean }) => Promise<boolean>;
  /** Returns the link to a point's earlier practices. */
  records: (point: StrengthenPoint) => Link;
  /** If true, points and areas show star ratings; a tap always starts a practice, and a separate button opens the records. */
  hasStars?: boolean;
  /**
   * Returns the link to the app's own screen for a practice's answers. If set, the
   * report also has buttons for the next point and for all points.
   */
  answers?: (aeid?: ID) => Link;
}

export const strengtheningOptions = featureOptions<StrengtheningOptions>();
