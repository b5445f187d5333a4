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

  /** Switches to the handed-over session. Clears the previous user's data first, so that it isn't mixed with the new session. */
  function adopt() {
    if (session !== account.user.ssk) serviceManager.clearCache();
    account.useSession(session);
    held = session;
    session = '';
  }

  /** Drops the handed-over session if it has expired, so that a retry continues as the current user. */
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
    // When a session expires, the device gets a new, anonymous one. Resume only if the session is still `held`.
    const isSignedIn = held && account.user.ssk === held && await account.resumeSession();
    await enterApp(isSignedIn ? target() : link('single.login', { reLogin: true }));
  });
}
