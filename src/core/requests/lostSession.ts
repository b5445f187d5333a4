import { canExitApp, exitApp } from '../native/system';
import { runMode } from '../config/runMode';
import { isIOS } from '../native/environment';
import { useNavigation } from '../navigation';
import { useAppProfile } from '../profile';
import { usePrompt } from '../prompt';
import { sessions } from '../session/sessions';
import { serviceManager } from '../storage';
import type { ReplyEnvelope } from './types';

let isAsking = false;

/**
 * True on the sign-in form and on the state that a lost session leads to, which may be a welcome page before that form.
 * Once the user has signed in there, it is false, although home has yet to open.
 */
export const isSigningIn = () =>
  !sessions.signIn && ['single.login', useAppProfile().signInState].includes(useNavigation().state?.name ?? '');

/** Ends the user's work on this device and opens the sign-in. */
export async function openSignIn() {
  serviceManager.clearCache();
  const earlierDialogs = usePrompt().dialogs.filter(({ blockBack }) => !blockBack);
  await useNavigation().go(useAppProfile().signInState, { reLogin: true }, { replace: true });
  // Close the dialogs only now, because code that waits for one may go back, which would cancel the sign-in.
  earlierDialogs.forEach((dialog) => dialog.close());
}

/**
 * Asks the user to close the sub-app, because inside the main app it cannot sign in by itself. Reopening it is no help
 * after an expired session: the main app passes the same one on until it signs in anew, as it does when it starts.
 */
function askToClose(body: string) {
  serviceManager.clearCache();
  const { leave } = useNavigation();
  usePrompt().open({
    body,
    isUnrelated: true,
    buttons: [{ text: '关闭', isMain: true, action: leave }],
    onDismissed: leave,
  });
}

/** Handles a session that the platform no longer recognises. */
function onSessionInvalid() {
  const { loadingText, showTip } = usePrompt();
  if (runMode() === 'inside' && !isSigningIn()) return askToClose('登录已失效，请重新启动应用');
  // Show a toast, unless the sign-in screen was only trying to sign in automatically. Such an attempt shows no loading overlay.
  if (!isSigningIn() || loadingText) showTip('登录失效，请重新登录');
  if (isSigningIn()) serviceManager.clearCache();
  else openSignIn();
}

/** Handles a forced sign-out: the account has signed in elsewhere (408) or its password was changed (409). */
function onSessionKicked(reply: ReplyEnvelope) {
  const body =
    reply.status === 408
      ? '账号在其他地点登录，您被强制下线;如非本人操作，请注意账号安全。'
      : reply.msg || '您的密码已被修改,请重新登录!';
  if (runMode() === 'inside') return askToClose(body);
  sessions.ssk = '';
  isAsking = true;
  const answered = (action: () => void) => () => {
    isAsking = false;
    // If the user was already signing in by hand, and is signed in now, only close the dialog.
    if (!sessions.ssk) action();
  };
  const again = { text: '重新登录', isMain: true, action: answered(openSignIn) };
  const exit = { text: '退出', action: answered(canExitApp() ? exitApp : openSignIn) };
  usePrompt().open({
    body,
    isUnrelated: true,
    buttons: isIOS() || runMode() === 'launcher' ? [again] : [exit, again],
    onDismissed: again.action,
  });
}

const reactions: Record<number, (reply: ReplyEnvelope) => void> = {
  401: onSessionInvalid,
  405: onSessionInvalid,
  408: onSessionKicked,
  409: onSessionKicked,
};

export const hasLostSession = ({ status = 0 }: ReplyEnvelope) => status in reactions;

/** Notifies the user once, however many requests report the lost session, and navigates to the sign-in. */
export function onSessionLost(reply: ReplyEnvelope) {
  if (!isAsking) reactions[reply.status!]!(reply);
  // End the user's work at once, so that other requests that report the same loss are ignored.
  sessions.signIn = undefined;
  usePrompt().loading.hide();
}
