import { createPinia } from 'pinia';
import { createApp, watch, type Component } from 'vue';
import { createWebHashHistory } from 'vue-router';
import { choosesServerProfile, configHost, applyServerProfile, serverProfiles } from '../config/appConf';
import { runMode } from '../config/runMode';
import { closePage } from '../launcher/closePage';
import { deviceReady } from '../native/channel';
import { isAndroid } from '../native/environment';
import { hideSplash, measureScreen } from '../native/system';
import { holdBackButton, pressBack, setNavigation } from '../navigation';
import { appBack } from '../navigation/appBack';
import { unlessKeyboardCloses, watchKeyboard } from '../navigation/keyboard';
import { createNavigation } from '../navigation/navigation';
import { useOutbox } from '../outbox';
import { setAppProfile, useAppProfile, type AppProfile } from '../profile';
import { offerNewRelease, showLoadFailure } from '../chunks/showLoadFailure';
import { sameId } from '../requests';
import { useUser, type UserRecord } from '../session';
import { localStorage, lokiService } from '../storage';
import { takeOverEarlierAccount } from '../storage/earlierVersions';
import { watchAbsence } from './absence';
import { watchErrors } from './errorMonitor';
import { watchViewport } from './viewport';

const startState = 'init';
const startTime = Date.now();
const usualSplash = 3000;

/** Hides the splash screen, at the earliest three seconds after the start or when the app's profile says. */
export async function hideSplashScreen() {
  await deviceReady();
  const { shortestSplash = usualSplash } = useAppProfile();
  setTimeout(hideSplash, Math.max(shortestSplash - (Date.now() - startTime), 0));
}

/** Disables the back key while the app is in the background and for 200 ms after it returns. */
function pauseBackButton() {
  let release = () => {};
  document.addEventListener('pause', () => {
    release();
    release = holdBackButton('paused');
  });
  document.addEventListener('resume', () => setTimeout(release, 200));
}

function applyStoredServerProfile() {
  const name = localStorage.get('appName');
  const profile = choosesServerProfile() && serverProfiles().find(({ key }) => key === name);
  if (profile) applyServerProfile(profile);
}

/**
 * Builds the app from its profile and opens the first screen. `begin` is called just
 * before that screen loads, so that slow work can start in parallel.
 */
export async function startApp(profile: AppProfile, root: Component, begin?: () => void) {
  setAppProfile(profile);
  document.title = profile.title;
  configHost();
  takeOverEarlierAccount();
  applyStoredServerProfile();
  const app = createApp(root).use(createPinia());
  watchErrors(app);

  // If the account changes in another tab, reload. Otherwise this page would use the new session with the old account's data.
  lokiService.onOtherPage<UserRecord>('user', (other, wasFrozen) => {
    const { info, user } = useUser();
    // A frozen page may also have missed that this user signed out, which ended the page's session, and in again.
    const isSameSession = !wasFrozen || other?.ssk === user.ssk;
    if (!info || (sameId(other?.info?.uid, info.uid) && isSameSession)) return;
    // If the other tab has signed out and this is a sub-app inside the main app, close it, because it cannot sign in by itself.
    if (!other?.info && runMode() === 'inside') closePage();
    else location.reload();
  });

  offerNewRelease();
  const navigation = createNavigation({
    ...profile,
    // Without an account, going home starts the app over and so leads to the sign-in, because home would report a lost session.
    get homeState() {
      return useUser().info ? profile.homeState : startState;
    },
    startState,
    leave: runMode() === 'inside' ? closePage : undefined,
    history: createWebHashHistory(),
    onLoadError: showLoadFailure,
  });
  setNavigation(navigation);
  holdBackButton('app', unlessKeyboardCloses(appBack));
  document.addEventListener('backbutton', pressBack);
  watchViewport();
  watchKeyboard();
  if (isAndroid()) pauseBackButton();

  await deviceReady();
  begin?.();
  void measureScreen().catch(console.warn);
  await navigation.start();
  app.mount('#appContainer');
  // Start the outbox, so that it sends what was still unsent when the app was last closed.
  useOutbox();
  watchAbsence();
  // Notify `appStarter` that a screen has appeared: it discards a hot update that never gets this far.
  watch(
    () => navigation.state?.name !== startState,
    (isThere) => isThere && document.dispatchEvent(new Event('firstscreen')),
    { immediate: true },
  );
  return app;
}
