import { useNavigation } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { requestP } from '@/core/requests';
import { onSessionLost } from '@/core/requests/lostSession';
import { useUser } from '@/core/session';

const pause = 5000;

/** Checks whether the session is still valid whenever the app returns to the foreground, and goes to the sign-in if it isn't. */
export function checkSessionOnResume() {
  let lastCheck = Date.now();

  async function check() {
    const account = useUser();
    const { ssk } = account.user;
    const { signInState } = useAppProfile();
    if (!account.info || useNavigation().state?.name === signInState || Date.now() - lastCheck <= pause) return;
    lastCheck = Date.now();
    const reply = await requestP.jsonp('user/login').catch(() => undefined);
    // Ignore the reply if a user has signed in or out meanwhile.
    if (!reply || reply.ssk === ssk || account.user.ssk !== ssk) return;
    onSessionLost({ status: 401 });
  }

  document.addEventListener('resume', check);
}
