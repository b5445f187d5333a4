import { appConf } from '@/core/config/appConf';
import { localStorage } from '@/core/storage';

/** True if this version's welcome slides haven't been shown on this phone yet. Always false in browsers. */
export const needsWelcome = () =>
  appConf.terminalType === 0 && localStorage.get('tutorial_off') !== appConf.appVersion.version;
