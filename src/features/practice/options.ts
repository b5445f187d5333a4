import { featureOptions } from '@/core/featureOptions';
import type { PracticeKind } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import type { ReviewKind } from './kinds';

export interface PracticeOptions {
  /** The app's own practices beside `commonKinds`, and how they are read once they are finished. */
  kinds?: Record<string, PracticeKind>;
  reviews?: Record<string, ReviewKind>;
  /** The platform has the last answer of a run, and with it new figures for what the run belongs to. */
  closed?: (set: ExerciseSet) => unknown;
}

export const practiceOptions = featureOptions<PracticeOptions>();
