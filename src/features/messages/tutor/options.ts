import { featureOptions } from '@/core/featureOptions';

export const tutorOptions = featureOptions<{
  /** Name of the chat screen's state. */
  chat: string;
  /** If true, the tutor screen and the tutor chat show a refresh button. */
  refreshes?: boolean;
}>();
