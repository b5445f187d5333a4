import { canExitApp, exitApp } from '../native/system';
import { isIOS } from '../native/environment';
import { useNavigation } from '../navigation';
import { useProfile } from '../profile';
import { usePrompt } from '../prompt';
import { sessions } from '../session/sessions';
import { serviceManager } from '../storage';
import type { ReplyEnvelope } from './types';

let losses = 0;
let isAsking = false;

/** How often a session was lost in this run; calls sent before the last loss fail silently. */
export const lossCount = () => losses;

const goToSignIn = () => void useNavigation().go(useProfile().signInState, { reLogin: true });

function signInAgain() {
  serviceManager.clearCache();
  goToSignIn();
}

/** The platform no longer knows the session. */
export function onSessionInvalid() {
  losses++;
  const prompt = usePrompt();
  serviceManager.clearCache();
  prompt.loading.hide();
  if (useNavigation().state?.name === useProfile().signInState) return;
  prompt.showTip('登录失效，请重新登录');
  goToSignIn();
}

/** The account signed in elsewhere (408) or its password was changed (409): one dialog, however many calls hear of it. */
export function onSessionKicked(reply: Partial<ReplyEnvelope>) {
  losses++;
  const prompt = usePrompt();
  prompt.loading.hide();
  sessions.ssk = '';
  if (isAsking) return;
  isAsking = true;
  const answered = (action: () => void) => () => {
    isAsking = false;
    action();
  };
  const again = { text: '重新登录', isMain: true, action: answered(signInAgain) };
  const exit = { text: '退出', action: answered(canExitApp() ? exitApp : signInAgain) };
  prompt.open({
    body: reply.status === 408
      ? '账号在其他地点登录，您被强制下线;如非本人操作，请注意账号安全。'
      : reply.msg || '您的密码已被修改,请重新登录!',
    buttons: isIOS() ? [again] : [exit, again],
  });
}
