import { featureOptions } from '@/core/featureOptions';

export interface FirstProfileOptions {
  /** Greets a new pupil on the home screen. */
  welcome?: () => unknown;
  /** Only pupils of these stages have a course here: 1 primary, 2 junior, 3 senior. */
  stages?: number[];
}

export const firstProfileOptions = featureOptions<FirstProfileOptions>({});
