import { send } from '@/core/native/channel';

/** Holds the screen upright or on its side, whatever way the phone is turned. Browsers are left alone. */
export const lockScreen = (orientation: 'portrait' | 'landscape') => send('ScreenOrientationPlugin', 'lock', [orientation]);
