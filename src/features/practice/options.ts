import { featureOptions } from '@/core/featureOptions';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';

export interface PracticeOptions {
  /** The platform has the last answer of a run, and with it new figures for what the run belongs to. */
  closed?: (set: ExerciseSet) => unknown;
}

export const practiceOptions = featureOptions<PracticeOptions>();
