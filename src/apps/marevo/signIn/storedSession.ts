import { appConf } from '@/core/config/appConf';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { usePrompt } from '@/core/prompt';
import { requestSV, RequestFailure, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { wait } from '@/core/wait';
import { openDeviceSession } from './deviceSession';
import { finishSignIn } from './finishSignIn';

const signingIn = '自动登录中...';
const launcherPause = 5000;

/** Signs in with the session that this device holds, as long as the platform still returns the same one. */
async function tryStoredSession() {
  const account = useUser();
  const stored = account.user.ssk;
  const { ssk } = await account.deviceLogin();
  // Somebody has signed in by hand meanwhile.
  if (account.user.ssk !== ssk) return;
  if (ssk !== stored) {
    // What the earlier parent left behind goes; the new session stays.
    serviceManager.clearCache();
    account.useSession(ssk);
    account.saveUser();
    throw new RequestFailure('reply', { msg: '登录已失效,请重新登录' });
  }
  await account.signinBySsk();
  await finishSignIn();
}

async function resume() {
  const account = useUser();
  if (!account.user.ssk) return openDeviceSession();
  if (account.info) return usePrompt().loading.during(tryStoredSession(), signingIn);
  // The session of a device on which nobody has signed in: a try that nobody needs to hear of.
  return tryStoredSession().catch((error) => {
    if (!(error instanceof RequestFailure)) throw error;
  });
}

/** The text with which the maker's launcher started the app, if it did. */
async function launcherText() {
  if (!isAndroid() || !hasNative('UtilsPlugin')) return undefined;
  const extra = await utilsPlugin.getExtra(['data']).catch(() => undefined);
  return extra?.data;
}

/** Changes the launcher's session for one of the parent's own. */
async function exchange(bvssk: string, isLeft: () => boolean) {
  await wait(launcherPause);
  if (isLeft()) return;
  const { ssk } = await requestSV.jsonp('user/getSvUserSsk', { appKey: appConf.appKey, bvssk });
  useUser().useSession(ssk);
  await tryStoredSession();
}

/** What the sign-in screen does by itself when it opens. */
export async function startSession({ reLogin, ssk, isLeft }: { reLogin?: string; ssk?: string; isLeft: () => boolean }) {
  try {
    if (reLogin) return await openDeviceSession();
    if (ssk) return;
    const handedOver = await launcherText();
    if (handedOver) await usePrompt().loading.during(exchange(handedOver, isLeft), signingIn);
    else await resume();
  } catch (error) {
    showFailure(error);
  }
}
