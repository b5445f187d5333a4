import { link, type Link } from '@/core/navigation';
import type { RequestFailure } from '@/core/requests';
import { hasLostSession } from '@/core/requests/lostSession';
import { useUser } from '@/core/session';
import { hideSplashScreen } from '@/core/start/startApp';
import { serviceManager } from '@/core/storage';
import { mayTakeOver } from '@/features/account/entrance/takeOver';
import { usePage } from '@/ui/frame/usePage';
import { ownSystem, rememberSystem } from '../signIn/accountSystem';
import { enterApp } from '../signIn/finishSignIn';
import { takeAddressSession } from './addressSession';

/**
 * Signs in with the session that another page has handed over, or else with the one on
 * this device, and goes on from there. Without either, the sign-in screen asks.
 */
export function usePartnerSignIn(target: () => Link) {
  const account = useUser();
  let session = takeAddressSession();
  let held = account.user.ssk;
  void hideSplashScreen();

  /** Whoever was signed in here is not to stand beside another one's session. */
  function adopt() {
    if (session !== account.user.ssk) serviceManager.clearCache();
    account.useSession(session);
    held = session;
    session = '';
  }

  /** A session that has ended is of no use to the next try, which goes on as who is signed in here. */
  function forgetEnded(error: RequestFailure): never {
    if (hasLostSession(error)) session = '';
    throw error;
  }

  return usePage(async () => {
    if (session) {
      if (!await mayTakeOver(session).catch(forgetEnded)) return enterApp();
      adopt();
    }
    rememberSystem(ownSystem);
    // After a session has ended the device has another one, by which nobody is signed in.
    const isSignedIn = held && account.user.ssk === held && await account.resumeSession();
    await enterApp(isSignedIn ? target() : link('single.login', { reLogin: true }));
  });
}
