/*
 * Starts the app: it settles the address first, then calls `startApp` with the profile and frame,
 * and runs the start duties once that has finished. The polyfills are imported first so that they
 * run before the other modules.
 */
import '@/core/start/polyfills';
import { appConf } from '@/core/config/appConf';
import { startApp } from '@/core/start/startApp';
import { runStartDuties } from '@/core/start/duties';
import { nameReferer } from '@/device/mediaReferer';
import { showConfirm } from '@/kits/people/consent/consent';
import AppFrame from '@/ui/frame/AppFrame.vue';
import '@/ui/theme/theme.css';
import { clearAddress } from './partners/addressSession';
import { marevo } from './profile';

// In WeChat's browser (`terminalType` 2), always start with the WeChat sign-in.
if (!appConf.isTest && appConf.terminalType === 2 && !location.hash.includes('wxLogin'))
  history.replaceState(null, '', '#/wxLogin');
clearAddress();
void nameReferer();
void startApp(marevo, AppFrame).then(() =>
  runStartDuties({
    askConsent: showConfirm,
    // Loads the update code only when a check is made.
    checkUpdate: async (uid) => (await import('@/device/update')).systemFactory.autoCheckUpdate(uid),
  }),
);
