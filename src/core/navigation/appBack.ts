import { runMode } from '../config/runMode';
import { canExitApp, exitApp } from '../native/system';
import { utilsPlugin } from '../native/utilsPlugin';
import { appTips, useAppProfile } from '../profile';
import { usePrompt } from '../prompt';
import { sessions } from '../session/sessions';
import { useNavigation } from './index';

const exitWindow = 2000;
let presses = 0;

/** Default handler of the back key, used when no dialog or screen has registered its own. */
export function appBack() {
  const navigation = useNavigation();
  const { homeState, signInState } = useAppProfile();
  const name = navigation.state?.name;
  if (name === homeState || name === signInState) return leave[runMode()]();
  if (!/login/i.test(name ?? '')) return void navigation.back();
  // On a sign-in screen, ignore the history: leave if we run inside the main app, otherwise open the home or the main sign-in screen.
  if (runMode() === 'inside') navigation.leave();
  else void navigation.go(sessions.account ? homeState : signInState);
}

const leave = { standalone: pressToExit, launcher: () => {}, inside: () => useNavigation().leave() };

function pressToExit() {
  presses++;
  if (presses >= 2 && canExitApp()) {
    if (useAppProfile().endsProcess && !navigator.userAgent.includes('TBS')) utilsPlugin.exitProcess();
    exitApp();
  }
  usePrompt().showTip(appTips().pressAgain);
  setTimeout(() => {
    presses = 0;
  }, exitWindow);
}
