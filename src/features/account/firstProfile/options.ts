import { featureOptions } from '@/core/featureOptions';

export interface FirstProfileOptions {
  /** Shows a welcome message to a new pupil on the home screen. */
  welcome?: () => unknown;
  /** The school stages for which this app has a course: 1 primary, 2 junior, 3 senior. */
  stages?: number[];
}

export const firstProfileOptions = featureOptions<FirstProfileOptions>({});
