import { appConf } from '../config/appConf';
import { hasNative } from '../native/channel';
import { isAndroid, isCrosswalk, isIOS } from '../native/environment';
import { analytics, askForNotifications, setUserAgent } from '../native/system';
import { utilsPlugin } from '../native/utilsPlugin';
import { useNavigation } from '../navigation';
import { isMainApp, useAppProfile } from '../profile';
import { usePrompt } from '../prompt';
import { useUser } from '../session';
import { wait } from '../wait';
import { isCustomized } from './tablet';

const installer = 'com.qelv.installer';

export interface StartDuties {
  /** Resolves once the user has accepted the agreement. */
  askConsent?: () => Promise<void>;
  checkUpdate?: (uid?: string | number) => Promise<unknown>;
}

/** Detects a managed tablet by its installer app. If that app is present, sets `isCustomized` and wakes the installer with broadcasts. */
async function greetInstaller() {
  const answer = await utilsPlugin.checkAppInstall(installer, false);
  if (answer.status !== 0) return;
  isCustomized.value = true;
  if (isCrosswalk()) return;
  utilsPlugin.sendBroadcast(`${installer}.receiver.start`, true);
  await wait(6000);
  utilsPlugin.sendBroadcast(`${installer}_oneHour`, false);
}

/** Appends the app's key to the web view's user agent, so that servers can recognise the app in requests for images and frames too. */
function nameApp() {
  const name = ` app/${appConf.appKey}`;
  if (!navigator.userAgent.includes(name)) setUserAgent(navigator.userAgent + name);
}

function reportPages() {
  const isPage = (name: unknown): name is string => Boolean(name) && name !== 'init';
  const { router, state } = useNavigation();
  // Tracking starts after the first screen was entered, so report that one here.
  if (isPage(state?.name)) analytics.pageStart(state.name);
  router.afterEach((to, from, failure) => {
    if (failure) return;
    if (isPage(from.name)) analytics.pageEnd(from.name);
    if (isPage(to.name)) analytics.pageStart(to.name);
  });
}

/**
 * Runs the start-up tasks, such as the update check and analytics. If the app asks
 * for consent to its terms, the tasks wait for that consent.
 */
export async function runStartDuties({ askConsent, checkUpdate }: StartDuties) {
  if (appConf.openRemote) setTimeout(() => usePrompt().showTip('云端代码测试版,重启app可测试最新功能'), 2500);
  await askConsent?.();
  await wait(1000);
  if (!hasNative()) return;
  // Failures of these tasks are only logged.
  const quietly = (duty: Promise<unknown>) => void duty.catch(console.warn);
  // Only an app that receives push messages shows notifications.
  if (isIOS() && useAppProfile().push?.receive) quietly(askForNotifications());
  quietly(
    wait(2000).then(() => {
      const { info } = useUser();
      return checkUpdate?.(info?.uid);
    }),
  );
  quietly(greetInstaller());
  if (isAndroid() && !isMainApp()) quietly(wait(4000).then(nameApp));
  reportPages();
}
