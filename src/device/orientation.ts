import { send } from '@/core/native/channel';

/** Locks the screen's orientation. Does nothing in browsers. */
export const lockScreen = (orientation: 'portrait' | 'landscape') => send('ScreenOrientationPlugin', 'lock', [orientation]);
