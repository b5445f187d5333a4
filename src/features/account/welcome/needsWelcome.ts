import { appConf } from '@/core/config/appConf';
import { localStorage } from '@/core/storage';

/** Whether this version has yet to greet somebody on this phone. Browsers are not greeted. */
export const needsWelcome = () => appConf.terminalType === 0 && localStorage.get('tutorial_off') !== appConf.appVersion.version;
