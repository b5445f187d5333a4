import { appConf, resetAppHost } from '@/core/config/appConf';
import { serversOf, takeHandOff, type HandOff, type LaunchData } from '@/core/launcher/launchData';
import { hasNative } from '@/core/native/channel';
import { link, useNavigation, type Link } from '@/core/navigation';
import { useAppProfile, type SubApp } from '@/core/profile';
import { closeAllDialogs, usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { mayTakeOver } from './takeOver';

const invalid = () => new RequestFailure('reply', { msg: '打开方式无效，请返回后重新打开' });

const test = 1;

/**
 * Switches to the server that the main app has named. Throws if that server isn't one of this app's
 * configured ones, so that a forged URL can't send the session elsewhere.
 */
function moveTo(address: string) {
  const { name, followsServer = [] } = useAppProfile();
  const { subAppHosts, subAppSocket } = appConf;
  const place = subAppHosts[serversOf[name as SubApp]].indexOf(address);
  if (place < 0) throw invalid();
  appConf.serverType = place;
  resetAppHost(address, subAppHosts.course[place]!);
  if (followsServer.includes('push')) appConf.socket = subAppSocket[place]!;
  // The test server (index 1) receives uploads itself; production uses the configured upload host.
  if (followsServer.includes('uploads')) {
    appConf.UPLOAD_HOST = place === test ? `${address}/index.php?r=file/upload` : window.appConf!.UPLOAD_HOST!;
  }
}

/**
 * Returns the link for the state that the main app requested, translating aliases through the profile's
 * `outerNames`. Falls back to the home screen for an unknown state, a start-up state, or one that no link may open.
 */
function targetOf(asked = '', params: Record<string, unknown> = {}): Link {
  const { homeState, outerNames } = useAppProfile();
  const state = outerNames?.[asked] ?? asked;
  if (!['init', 'outsideLogin'].includes(state) && useNavigation().opensByLink(state)) return { state, params };
  if (asked) usePrompt().showTip('没有找到要打开的页面，已为您打开首页');
  return link(homeState);
}

/** Returns the link for a screen's URL path and query. */
function targetAt(path: string): Link {
  const { name, params, query } = useNavigation().router.resolve(path);
  return targetOf(String(name), { ...query, ...params });
}

/** True if only our own apps can have opened this page: it runs in the native app or in a same-origin iframe. */
function isOpenedByOwnApp() {
  try {
    return hasNative() || (window.parent !== window && window.parent.location.origin === location.origin);
  } catch {
    // Reading `window.parent.location` throws if the parent page is cross-origin.
    return false;
  }
}

/** True if the launch data name another server than the present one. */
const changesServer = ({ svHost, serverType }: LaunchData) =>
  (svHost && svHost !== appConf.domain) || (Number(serverType) === test && appConf.serverType !== test);

/** Signs in with the session that the URL has handed over. Resolves with a link to the requested screen. */
export async function enterHandOff({ ssk, data, path }: HandOff): Promise<Link> {
  if (!data || !ssk) throw invalid();
  // Only our own apps may change the server. Otherwise a link could send the user's session or password to the test server.
  if (changesServer(data) && !isOpenedByOwnApp()) throw invalid();
  if (data.svHost) moveTo(data.svHost);
  if (Number(data.serverType) === test) appConf.serverType = test;
  if (!isOpenedByOwnApp() && !(await mayTakeOver(ssk))) {
    // The user declined to switch accounts. Reload the app, so that it starts with their account.
    location.reload();
    return new Promise(() => {});
  }
  const account = useUser();
  // Clear the data that another account has left on this device, and its dialogs, because their buttons would act for
  // this one. Its requests in flight never settle now, so they can't hide their loading indicators themselves.
  if (account.user.ssk !== ssk) {
    closeAllDialogs();
    usePrompt().loading.hide();
    serviceManager.clearCache();
  }
  Object.assign(account.user, { hostSsk: data.hostSsk, hostType: data.hostType });
  account.useSession(ssk);
  const target = path ? targetAt(path) : targetOf(data.state, data.param);
  void useNavigation().prepare(target.state);
  await account.resumeSession({ isNew: true });
  return target;
}

let entry: (() => Promise<Link>) | undefined;

/**
 * If the main app passed a session in the URL (the "hand-off"), starts signing in
 * with it now, while the first screen is still being built.
 */
export function beginHandOff() {
  const handOff = takeHandOff();
  if (!handOff) return;
  let first: Promise<Link> | undefined = enterHandOff(handOff);
  first.catch(() => {});
  entry = () => {
    const entering = first ?? enterHandOff(handOff);
    first = undefined;
    return entering;
  };
}

/**
 * Returns a function that signs in with the session passed by the main app and resolves with the screen to open. Calling that
 * function again retries. Returns undefined if no session was passed or the function was already taken.
 */
export function takeEntry() {
  if (!entry) beginHandOff();
  const taken = entry;
  entry = undefined;
  return taken;
}
