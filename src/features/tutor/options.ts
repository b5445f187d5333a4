import { featureOptions } from '@/core/featureOptions';

export const tutorOptions = featureOptions<{
  /** The state of the conversation. */
  chat: string;
}>();
