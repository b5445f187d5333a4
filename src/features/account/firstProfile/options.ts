import { featureOptions } from '@/core/featureOptions';

export interface FirstProfileOptions {
  /** Shows a welcome message to a new pupil on the home screen. */
  welcome?: () => unknown;
  /**
   * Each `SchoolStage` whose grades are offered. If omitted, a pupil whose stage is
   * known gets only that one, until a grade is picked. Then all are offered, so that a wrong grade can be corrected.
   */
  stages?: number[];
}

export const firstProfileOptions = featureOptions<FirstProfileOptions>({});
