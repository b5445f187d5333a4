import { featureOptions } from '@/core/featureOptions';

export const tutorOptions = featureOptions<{
  /** Name of the chat screen's state. */
  chat: string;
  /** Shows a refresh button on both screens. */
  refreshes?: boolean;
}>();
