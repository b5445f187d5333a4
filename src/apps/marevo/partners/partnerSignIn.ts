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
 * Signs in with the session handed over in the URL, or else with the one stored on this device,
 * then navigates to `target`. Without either, opens the sign-in screen.
 */
export function usePartnerSignIn(target: () => Link) {
  const account = useUser();
  let session = takeAddressSession();
  let held = account.user.ssk;
  void hideSplashScreen();

  /** Switches to the session from the URL. Clears the previous user's data first, so that it isn't mixed with the new user's. */
  function adopt() {
    if (session !== account.user.ssk) serviceManager.clearCache();
    account.useSession(session);
    held = session;
    session = '';
  }

  /**
   * Forgets the session from the URL if the error shows that it has expired, so that
   * a retry continues as the current user. Always rethrows.
   */
  function forgetEnded(error: RequestFailure): never {
    if (hasLostSession(error)) session = '';
    throw error;
  }

  return usePage(async (isCurrent) => {
    if (session) {
      const isWanted = await mayTakeOver(session, () => !isCurrent()).catch(forgetEnded);
      // The user may have pressed back during the check.
      if (!isCurrent()) return;
      if (!isWanted) return enterApp();
      adopt();
    }
    rememberSystem(ownSystem);
    // If the session key differs from `held`, the session has expired and the device got an anonymous one. Don't try to resume that.
    const isSignedIn = held && account.user.ssk === held && (await account.resumeSession());
    await enterApp(isSignedIn ? target() : link('single.login', { reLogin: true }));
  });
}
