import { appConf } from '@/core/config/appConf';
import { runMode } from '@/core/config/runMode';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { useNavigation } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { requestSV, RequestFailure, showFailure } from '@/core/requests';
import { hasLostSession } from '@/core/requests/lostSession';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { md5 } from '@/core/text/crypto';
import { wait } from '@/core/wait';
import { sessionIn, takeHandedSession } from './handedSession';
import { mayTakeOver } from './takeOver';

const signingIn = '自动登录中...';
const launcherPause = 5000;

export interface SessionStart {
  /** Set after a sign-out or a lost session; the stored session is then not tried. */
  reLogin?: string;
  /** A session from the sign-in screen's URL. If set, the automatic sign-in is skipped, because that screen handles this session itself. */
  ssk?: string;
  isLeft: () => boolean;
  /** Opens the next screen once the user is signed in. */
  finish: () => Promise<unknown>;
}

/**
 * Runs an automatic sign-in under the loading indicator. If the user presses back, it counts as left, because the user
 * then signs in by hand, perhaps with another account, and a late reply must not open home.
 * If the connection fails, asks whether to retry, because the session is probably still valid. A retry without asking
 * could keep the user waiting for another 30 seconds.
 */
function signInVisibly<Result>(start: SessionStart, signIn: (start: SessionStart) => Promise<Result>): Promise<Result> {
  let isGivenUp = false;
  const isLeft = () => isGivenUp || start.isLeft();
  async function finish() {
    // Load home before the last check, because it can't be given up once it opens.
    await useNavigation().prepare(useAppProfile().homeState);
    if (!isLeft()) await start.finish();
  }
  return usePrompt()
    .loading.toOpen(signIn({ ...start, isLeft, finish }), signingIn)
    .finally(() => {
      isGivenUp = true;
    })
    .catch(async (error) => {
      // The loading indicator keeps taps off the form, but not the keyboard.
      const isByHand = start.isLeft() || Boolean((document.activeElement as HTMLInputElement | null)?.value);
      if (error.kind !== 'transport' || isByHand) throw error;
      const question = { title: '自动登录失败', body: error.msg, ok: '重试', cancel: '手动登录' };
      if (await usePrompt().confirm(question)) return signInVisibly(start, signIn);
      throw new RequestFailure('silent');
    });
}

async function tryStoredSession({ isLeft, finish }: SessionStart) {
  if ((await useUser().resumeSession()) && !isLeft()) await finish();
}

async function resume(start: SessionStart) {
  const account = useUser();
  if (!account.user.ssk) return account.openDeviceSession();
  if (account.info) return signInVisibly(start, tryStoredSession);
  // There is only a device session with no account, so try it silently and ignore request failures.
  return tryStoredSession(start).catch((error) => {
    if (!(error instanceof RequestFailure)) throw error;
  });
}

let triedText: string | undefined;

/** Key of the digest of the last session that was passed in a launch text although it had ended. */
const endedSession = 'endedLaunchSession';
const markEnded = (ssk?: string) => lokiService.setKey(endedSession, ssk && md5(ssk));
const isMarked = (ssk = '') => lokiService.getKey(endedSession) === md5(ssk);

/**
 * Returns the text (Android intent extra) that the tablet's launcher or another of our apps passed when it started this
 * app. Each text is returned only once, so that reopening the sign-in screen doesn't use it again. A text whose session has
 * ended isn't returned after a restart either, because Android passes it again when it restarts an app that it had closed.
 */
async function launcherText() {
  if (!isAndroid() || !hasNative('UtilsPlugin')) return undefined;
  // A session that has ended is no longer stored. If the marked one is, the app was closed before the reply.
  if (isMarked(useUser().user.ssk)) markEnded();
  const extra = await utilsPlugin.getExtra(['data']).catch(() => undefined);
  if (extra?.data === triedText) return undefined;
  triedText = extra?.data;
  return isMarked(sessionIn(triedText)) ? undefined : triedText;
}

/**
 * Like `mayTakeOver`, for a session from the app that started this one. That can be any app, and even a web page, except
 * on a managed tablet, where the launcher decides who is signed in.
 */
const mayLaunchWith = async (ssk: string, { isLeft }: SessionStart) =>
  runMode() === 'launcher' || mayTakeOver(ssk, isLeft);

/**
 * Exchanges the classroom session from the tablet's launcher for a session of this app, and signs in with it, or
 * with the stored session if the user declines to switch accounts.
 */
async function exchange(bvssk: string, start: SessionStart) {
  await wait(launcherPause);
  if (start.isLeft()) return;
  const { ssk } = await requestSV.jsonp('user/getSvUserSsk', { appKey: appConf.appKey, bvssk });
  const isWanted = ssk && (await mayLaunchWith(ssk, start));
  // The user may have signed in manually meanwhile.
  if (start.isLeft()) return;
  if (isWanted) useUser().useSession(ssk);
  await tryStoredSession(start);
}

/**
 * Signs in with a session that another of our apps has passed. The current account is
 * replaced only after the platform has confirmed that session.
 */
async function enterWith(ssk: string, { isLeft, finish }: SessionStart) {
  await useUser().signinWith(ssk, () => !isLeft());
  if (!isLeft()) await finish();
}

/**
 * Signs in with the session in the text that another of our apps passed when it started this one. Returns false if the user
 * declines to switch accounts.
 */
async function launchWith(ssk: string, start: SessionStart) {
  // If this is also the stored session and it has ended, the request never settles, so mark it before the try.
  if (ssk === useUser().user.ssk) markEnded(ssk);
  try {
    const isWanted = await signInVisibly(start, (own) => mayLaunchWith(ssk, own));
    if (isWanted) await signInVisibly(start, (own) => enterWith(ssk, own));
    markEnded();
    return isWanted;
  } catch (error) {
    markEnded(hasLostSession(error as RequestFailure) ? ssk : undefined);
    throw error;
  }
}

/**
 * Tries to sign in automatically when the sign-in screen opens. Uses the first that exists: a session from the URL
 * that opened the app, one from the app or launcher that started it, or the stored session.
 */
export async function startSession(start: SessionStart) {
  try {
    const given = takeHandedSession();
    if (given && (await signInVisibly(start, ({ isLeft }) => mayTakeOver(given, isLeft))))
      return await signInVisibly(start, (own) => enterWith(given, own));
    if (start.reLogin) return await useUser().openDeviceSession();
    if (start.ssk) return;
    const fromLauncher = await launcherText();
    const ssk = sessionIn(fromLauncher);
    if (ssk) {
      if (!(await launchWith(ssk, start))) await resume(start);
    } else if (fromLauncher && useAppProfile().takesLauncherSession)
      await signInVisibly(start, (own) => exchange(fromLauncher, own));
    else await resume(start);
  } catch (error) {
    showFailure(error);
  }
}
