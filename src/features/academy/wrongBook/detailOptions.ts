import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

/** The run in `data`, begun at `index`, under the number of its kind. */
export interface SimilarRun {
  data: string;
  index: number;
  module: number;
}

export interface WrongDetailOptions {
  /** Where similar exercises are practised. */
  practice: (run: SimilarRun) => Link;
  /** Pupils can tell what is wrong with the exercise itself. */
  takesReports?: boolean;
}

export const wrongDetailOptions = featureOptions<WrongDetailOptions>();
