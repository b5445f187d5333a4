import { sendToNative } from '@/core/native/channel';

/** Locks the screen's orientation. Does nothing in browsers. */
export const lockScreen = (orientation: 'portrait' | 'landscape') =>
  sendToNative('ScreenOrientationPlugin', 'lock', [orientation]);
