import { runMode } from '@/core/config/runMode';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { link, type Link, type StateName } from '@/core/navigation';
import { hasDeviceManager } from '@/core/start/tablet';

/** Returns the first state: the launcher's automatic sign-in on a managed tablet, otherwise the ordinary sign-in. */
export async function firstState(): Promise<StateName> {
  if (runMode() !== 'launcher') return 'single.login';
  const isManaged = !isAndroid() || !hasNative() || (await hasDeviceManager());
  return isManaged ? 'launcherLogin' : 'single.login';
}

/** Returns the link to the launcher's sign-in. On a managed tablet, the ordinary sign-in screen redirects there. */
export const managedSignIn = (): Link => link('launcherLogin', { type: 1 });
