import { edition } from '@/core/config/edition';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { link, type Link, type StateName } from '@/core/navigation';
import { hasDeviceManager } from '@/core/start/tablet';

/** A managed tablet signs its pupil in by itself. */
export async function firstState(): Promise<StateName> {
  if (edition() !== 'launcher') return 'single.login';
  const isManaged = !isAndroid() || !hasNative() || await hasDeviceManager();
  return isManaged ? 'launcherLogin' : 'single.login';
}

/** Where the ordinary sign-in leads on a managed tablet. */
export const managedSignIn = (): Link => link('launcherLogin', { type: 1 });
