import { useNavigation, visitAgain } from '../navigation';
import { useOverlays } from '../overlays';
import { usePrompt } from '../prompt';
import { useUser } from '../session';

const long = 10 * 60_000;
const between = 60_000;

/** Somebody is listening, or in the middle of something that lies over the screen. */
function isBusy() {
  const isPlaying = [...document.querySelectorAll('audio, video')].some((player) => !(player as HTMLMediaElement).paused);
  return isPlaying || useOverlays().overlays.length + usePrompt().dialogs.length > 0;
}

/**
 * Whoever takes up the phone in the morning would see yesterday's screen. A long absence
 * counts as a return to it, and what is known of the account is asked for again before.
 */
export function watchAbsence() {
  let lastSeen = Date.now();
  let isPaused = false;

  /** False where it has to wait: for the network, or for what the user is at. */
  async function welcome() {
    const account = useUser();
    if (!account.info) return true;
    if (isBusy()) return false;
    const { current } = useNavigation();
    const isKnown = await account.signinBySsk().then(() => true, () => false);
    if (isKnown && useNavigation().current === current) await visitAgain();
    return isKnown;
  }

  async function look() {
    if (document.hidden || isPaused) return;
    const before = lastSeen;
    lastSeen = Date.now();
    if (lastSeen - before >= long && !await welcome()) lastSeen = before;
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
  // A computer that slept tells nobody; what had to wait gets its turn.
  setInterval(look, between);
}
