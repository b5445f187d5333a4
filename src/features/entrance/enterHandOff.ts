import { appConf, resetAppHost } from '@/core/config/appConf';
import type { HandOff } from '@/core/launcher/launchData';
import { link, useNavigation, type Link } from '@/core/navigation';
import { useProfile } from '@/core/profile';
import { RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { isSafeLine } from '@/core/session/sessions';
import { serviceManager } from '@/core/storage';

const invalid = () => new RequestFailure('reply', { msg: '打开方式无效，请返回后重新打开' });

/** Moves to the server that the main app names. Its session goes to no other than the configured ones. */
function moveTo(address: string) {
  const { subAppHosts } = appConf;
  const places = Object.values(subAppHosts).map((hosts) => hosts.indexOf(address));
  const place = places.find((index) => index >= 0);
  if (place === undefined || !isSafeLine(address)) throw invalid();
  resetAppHost(address, subAppHosts.course[place]!);
}

/** The screen that was asked for, if this app has it; the entrance itself is none. */
function targetOf(state: unknown, params: Record<string, unknown> = {}): Link {
  const { router } = useNavigation();
  const isScreen = typeof state === 'string' && !['init', 'outsideLogin'].includes(state) && router.hasRoute(state);
  return isScreen ? { state, params } : link(useProfile().homeState);
}

/** Signs in with the session that the main app has handed over; resolves with the screen that it asks for. */
export async function enterHandOff({ ssk, data }: HandOff): Promise<Link> {
  if (!data || !ssk) throw invalid();
  if (data.svHost) moveTo(data.svHost);
  if (data.serverType) appConf.serverType = Number(data.serverType);
  const account = useUser();
  // What another account has left on this device is not for this one.
  if (account.user.ssk !== ssk) serviceManager.clearCache();
  Object.assign(account.user, { hostSsk: data.hostSsk, hostType: data.hostType });
  account.useSession(ssk);
  await account.resumeSession();
  return targetOf(data.state, data.param);
}
