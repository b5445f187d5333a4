import { appConf } from '@/core/config/appConf';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { usePrompt } from '@/core/prompt';
import { requestSV, RequestFailure, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { wait } from '@/core/wait';
import { sessionIn, takeHandedSession } from './handedSession';
import { mayTakeOver } from './takeOver';

const signingIn = '自动登录中...';
const launcherPause = 5000;

export interface SessionStart {
  /** After a sign-out or a lost session nothing is tried. */
  reLogin?: string;
  /** A session that the screen has brought itself. */
  ssk?: string;
  isLeft: () => boolean;
  /** Leads on once somebody is signed in. */
  finish: () => Promise<unknown>;
}

async function tryStoredSession({ finish }: SessionStart) {
  if (await useUser().resumeSession()) await finish();
}

async function resume(start: SessionStart) {
  const account = useUser();
  if (!account.user.ssk) return account.openDeviceSession();
  if (account.info) return usePrompt().loading.during(tryStoredSession(start), signingIn);
  // The session of a device on which nobody has signed in: a try that nobody needs to hear of.
  return tryStoredSession(start).catch((error) => {
    if (!(error instanceof RequestFailure)) throw error;
  });
}

let triedText: string | undefined;

/** The text with which the maker's launcher started the app, if it did. Each is tried once, not whenever the sign-in shows. */
async function launcherText() {
  if (!isAndroid() || !hasNative('UtilsPlugin')) return undefined;
  const extra = await utilsPlugin.getExtra(['data']).catch(() => undefined);
  if (extra?.data === triedText) return undefined;
  triedText = extra?.data;
  return triedText;
}

/** Changes the launcher's session for one of this app's own. */
async function exchange(bvssk: string, start: SessionStart) {
  await wait(launcherPause);
  if (start.isLeft()) return;
  const { ssk } = await requestSV.jsonp('user/getSvUserSsk', { appKey: appConf.appKey, bvssk });
  // Somebody may have signed in by hand meanwhile.
  if (start.isLeft()) return;
  useUser().useSession(ssk);
  await tryStoredSession(start);
}

/** Another of the maker's apps has opened this one for its own account, which counts once the platform knows it. */
async function enterWith(ssk: string, { isLeft, finish }: SessionStart) {
  await useUser().signinWith(ssk, () => !isLeft());
  if (!isLeft()) await finish();
}

/** What the sign-in screen does by itself when it opens. */
export async function startSession(start: SessionStart) {
  try {
    const given = takeHandedSession();
    if (given && await mayTakeOver(given)) return await usePrompt().loading.during(enterWith(given, start), signingIn);
    if (start.reLogin) return await useUser().openDeviceSession();
    if (start.ssk) return;
    const handedOver = await launcherText();
    const ssk = sessionIn(handedOver);
    if (ssk) await usePrompt().loading.during(enterWith(ssk, start), signingIn);
    else if (handedOver) await usePrompt().loading.during(exchange(handedOver, start), signingIn);
    else await resume(start);
  } catch (error) {
    showFailure(error);
  }
}
