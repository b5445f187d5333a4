import { featureOptions } from '@/core/featureOptions';

export interface FirstProfileOptions {
  /** Greets a new pupil on home. */
  welcome?: () => unknown;
}

export const firstProfileOptions = featureOptions<FirstProfileOptions>({});
