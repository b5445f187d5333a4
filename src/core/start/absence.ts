import { countLongAbsence, useNavigation, visitAgain } from '../navigation';
import { useOverlays } from '../overlays';
import { usePrompt } from '../prompt';
import { useUser } from '../session';

const long = 10 * 60_000;
const between = 60_000;

/** True if audio or video is playing, or an overlay or dialog is open. */
function isBusy() {
  const isPlaying = [...document.querySelectorAll('audio, video')].some(
    (player) => !(player as HTMLMediaElement).paused,
  );
  return isPlaying || useOverlays().overlays.length + usePrompt().dialogs.length > 0;
}

/**
 * Refreshes the account and runs the top screen's return hooks when the user comes back after ten minutes or more.
 * This prevents stale data, for example the next morning.
 */
export function watchAbsence() {
  let lastSeen = Date.now();
  let isPaused = false;

  /**
   * Refreshes the account and the top screen. Returns false if that must be retried
   * later, because the user is busy or the request failed.
   */
  async function welcome() {
    const account = useUser();
    if (!account.info) return true;
    if (isBusy()) return false;
    const { current } = useNavigation();
    const isKnown = await account.signinBySsk().then(
      () => true,
      () => false,
    );
    if (!isKnown) return false;
    // If the user has moved on meanwhile, don't run the new screen's hooks, because it was opened just now.
    if (useNavigation().current === current) await visitAgain();
    countLongAbsence();
    return true;
  }

  async function look() {
    if (document.hidden || isPaused) return;
    const before = lastSeen;
    lastSeen = Date.now();
    if (lastSeen - before >= long && !(await welcome())) lastSeen = before;
  }

  document.addEventListener('visibilitychange', look);
  document.addEventListener('pause', () => {
    isPaused = true;
  });
  document.addEventListener('resume', () => {
    isPaused = false;
    void look();
  });
  window.addEventListener('online', look);
  // Also check periodically: waking from sleep fires no event on a computer, and a postponed refresh must be retried.
  setInterval(look, between);
}
