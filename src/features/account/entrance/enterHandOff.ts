import { appConf, resetAppHost } from '@/core/config/appConf';
import { serversOf, takeHandOff, type HandOff } from '@/core/launcher/launchData';
import { link, useNavigation, type Link } from '@/core/navigation';
import { useProfile, type SubApp } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { isSafeLine } from '@/core/session/sessions';
import { serviceManager } from '@/core/storage';
import { mayTakeOver } from './takeOver';

const invalid = () => new RequestFailure('reply', { msg: '打开方式无效，请返回后重新打开' });

const test = 1;

/**
 * Switches to the server named by the main app. Throws unless it is configured for
 * this app, so that the session can't be sent elsewhere.
 */
function moveTo(address: string) {
  const { name, followsServer = [] } = useProfile();
  const { subAppHosts, subAppSocket } = appConf;
  const place = subAppHosts[serversOf[name as SubApp]].indexOf(address);
  if (place < 0 || !isSafeLine(address)) throw invalid();
  appConf.serverType = place;
  resetAppHost(address, subAppHosts.course[place]!);
  if (followsServer.includes('push')) appConf.socket = subAppSocket[place]!;
  // A test server receives uploads itself.
  if (followsServer.includes('uploads')) {
    appConf.UPLOAD_HOST = place === test ? `${address}/index.php?r=file/upload` : window.appConf!.UPLOAD_HOST!;
  }
}

/** Resolves the requested state, which may be an external alias (`outerNames`). Unknown states and the entry screens fall back to home. */
function targetOf(asked = '', params: Record<string, unknown> = {}): Link {
  const { homeState, outerNames } = useProfile();
  const state = outerNames?.[asked] ?? asked;
  if (!['init', 'outsideLogin'].includes(state) && useNavigation().router.hasRoute(state)) return { state, params };
  if (asked) usePrompt().showTip('没有找到要打开的页面，已为您打开首页');
  return link(homeState);
}

/** Signs in with the session that the main app has handed over. Resolves with a link to the requested screen. */
export async function enterHandOff({ ssk, data }: HandOff): Promise<Link> {
  if (!data || !ssk) throw invalid();
  if (data.svHost) moveTo(data.svHost);
  if (Number(data.serverType) === test) appConf.serverType = test;
  if (!await mayTakeOver(ssk)) {
    // The user declined: reload, so that the current account returns to its own server.
    location.reload();
    return new Promise(() => {});
  }
  const account = useUser();
  // Clear the data that another account has left on this device.
  if (account.user.ssk !== ssk) serviceManager.clearCache();
  Object.assign(account.user, { hostSsk: data.hostSsk, hostType: data.hostType });
  account.useSession(ssk);
  const target = targetOf(data.state, data.param);
  useNavigation().prepare(target.state);
  await account.resumeSession({ isNew: true });
  return target;
}

let entry: (() => Promise<Link>) | undefined;

/** Starts the hand-off's sign-in early, while the first screen is still being built. */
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
 * Returns the hand-off's sign-in function, only once; undefined if there was no hand-off. The
 * function resolves with the screen to open, and calling it again retries.
 */
export function takeEntry() {
  if (!entry) beginHandOff();
  const taken = entry;
  entry = undefined;
  return taken;
}
