import type { Component } from 'vue';
import { featureOptions } from '@/core/featureOptions';
import type { OwnRun, PracticeKind } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import type { ReviewKind } from './kinds';

export interface PracticeOptions {
  /** The app's own kinds of practice, added to `commonKinds`. In the same way, `reviews` is added to `commonReviews`. */
  kinds?: Record<string, PracticeKind>;
  reviews?: Record<string, ReviewKind>;
  /** Returns this app's overrides for a practice run. `module` is the kind of practice. */
  run?: (module: string) => OwnRun;
  /** Returns a component to show below each answered item's score. It gets the props `question` and `item`. */
  beside?: (module: string, set: ExerciseSet) => Component | undefined;
  /** If true, the review screen also has a favourite button. */
  favours?: boolean;
  /** Called once the server has received the last answer of a practice run, so that the app can reload the figures that depend on it. */
  closed?: (set: ExerciseSet) => unknown;
}

export const practiceOptions = featureOptions<PracticeOptions>();
