import type { Component } from 'vue';
import { featureOptions } from '@/core/featureOptions';
import type { OwnRun, PracticeKind } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import type { ReviewKind } from './kinds';

export interface PracticeOptions {
  /** The app's own practices beside `commonKinds`, and how they are read once they are finished. */
  kinds?: Record<string, PracticeKind>;
  reviews?: Record<string, ReviewKind>;
  /** What this app's runs do in another way, by the module's number. */
  run?: (module: string) => OwnRun;
  /** Stands below each answered item's score, with `question` and `item` as its properties. */
  beside?: (module: string, set: ExerciseSet) => Component | undefined;
  /** Exercises can be kept among the favourites also while they are read. */
  favours?: boolean;
  /** The platform has the last answer of a run, and with it new figures for what the run belongs to. */
  closed?: (set: ExerciseSet) => unknown;
}

export const practiceOptions = featureOptions<PracticeOptions>();
