import { featureOptions } from '@/core/featureOptions';
import type { StrengthenPoint } from './api';

export interface StrengtheningOptions {
  title: string;
  /** Hands out a point's exercises, which are played under the number of that kind of practice. */
  startRoute: string;
  module: number;
  isFinished: (point: StrengthenPoint) => boolean;
  /** Called by a screen while that is set up. The result says on a tap whether the pupil may go on; if not, it has told what to do. */
  useAdmission: () => () => Promise<boolean>;
}

export const strengtheningOptions = featureOptions<StrengtheningOptions>();
