import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

/** URL parameters of the practice: the exercise set as JSON, the index to start at, and the `PracticeModule`. */
export interface SimilarRun {
  data: string;
  index: number;
  module: number;
}

export interface WrongDetailOptions {
  /** Returns the link to the practice of similar exercises. */
  practice: (run: SimilarRun) => Link;
  /** If true, the practice replaces the wrong question in the history, so that going back returns to the list. */
  practiceReplaces?: boolean;
  /** If true, pupils can report an error in the exercise itself. */
  takesReports?: boolean;
}

export const wrongDetailOptions = featureOptions<WrongDetailOptions>();
