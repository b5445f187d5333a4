import { link, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { hideSplashScreen } from '@/core/start/startApp';
import { serviceManager } from '@/core/storage';
import { usePage } from '@/ui/frame/usePage';
import { ownSystem, rememberSystem } from '../signIn/accountSystem';
import { enterApp } from '../signIn/finishSignIn';
import { takeSession } from './addressSession';

/**
 * Signs in with the session that another page has handed over, or else with the one on
 * this device, and goes on from there. Without either, the sign-in screen asks.
 */
export function useHandOver(target: () => Link) {
  const account = useUser();
  const session = takeSession();
  if (session) {
    // Whoever was signed in here is not to stand beside another one's session.
    if (session !== account.user.ssk) serviceManager.clearCache();
    account.useSession(session);
  }
  rememberSystem(ownSystem);
  void hideSplashScreen();
  const held = account.user.ssk;
  return usePage(async () => {
    // After a session has ended the device has another one, by which nobody is signed in.
    const isSignedIn = held && account.user.ssk === held && await account.resumeSession();
    await enterApp(isSignedIn ? target() : link('single.login', { reLogin: true }));
  });
}
