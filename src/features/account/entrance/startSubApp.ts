import { runMode } from '@/core/config/runMode';
import { closePage } from '@/core/launcher/closePage';
import { receiveHandOff, storageInside } from '@/core/launcher/launchData';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import type { AppProfile, SubApp } from '@/core/profile';
import { runStartDuties } from '@/core/start/duties';
import { startApp } from '@/core/start/startApp';
import { wait } from '@/core/wait';
import { nameReferer } from '@/device/mediaReferer';
import AppFrame from '@/ui/frame/AppFrame.vue';
import { beginHandOff } from './enterHandOff';
import { checkSessionOnResume } from './checkSession';

const updatePause = 3000;

async function checkUpdate(uid?: string | number) {
  await wait(updatePause);
  const { systemFactory } = await import('@/device/update');
  return systemFactory.autoCheckUpdate(uid);
}

/** Starts a sub-app, on its own or at the screen that the main app requests. */
export async function startSubApp(profile: AppProfile) {
  void nameReferer();
  receiveHandOff();
  // The main app may pass a new session in the URL while this app is running. This listener is added
  // before the router's, so it removes the session before the router sees it.
  window.addEventListener('popstate', () => {
    if (receiveHandOff() && !hasNative()) closePage();
  });
  const isInside = runMode() === 'inside';
  await startApp(
    { ...profile, ...(isInside && { storagePrefix: storageInside(profile.name as SubApp) }) },
    AppFrame,
    beginHandOff,
  );
  if (isAndroid()) utilsPlugin.clearCache();
  checkSessionOnResume();
  // Inside the main app, skip the update check: the sub-app is updated with the main app.
  await runStartDuties(isInside ? {} : { checkUpdate });
}
