import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import type { StrengthenPoint } from './api';

export interface StrengtheningOptions {
  title: () => string;
  /**
   * API route that returns the exercises for an exam point. The practice screen
   * then runs them as the `PracticeModule` given in `module`.
   */
  startRoute: string;
  module: number;
  isFinished: (point: StrengthenPoint) => boolean;
  /**
   * Composable that returns the access check for a tapped subject area or exam point. If
   * the check denies access, it must show the user the reason itself.
   */
  useAdmission: () => (wanted: { isFree: boolean }) => Promise<boolean>;
  /** Returns the link to a point's earlier practices. */
  records: (point: StrengthenPoint) => Link;
  /**
   * If true, exam points and areas show star ratings. Tapping a point then always starts a
   * practice, and a separate button opens its earlier practices.
   */
  hasStars?: boolean;
  /**
   * Returns the link to the app's own screen for a practice's answers. If set, the
   * report also has buttons for the next point and for all points.
   */
  answers?: (aeid?: ID) => Link;
}

export const strengtheningOptions = featureOptions<StrengtheningOptions>();
