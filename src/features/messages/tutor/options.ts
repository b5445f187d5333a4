import { featureOptions } from '@/core/featureOptions';

export const tutorOptions = featureOptions<{
  /** The state of the conversation. */
  chat: string;
  /** Both screens can be loaded anew by hand. */
  refreshes?: boolean;
}>();
