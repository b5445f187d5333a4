import { onScopeDispose, ref } from 'vue';
import { appConf } from '@/core/config/appConf';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { maybe, shape, text } from '@/core/requests';
import { useUser } from '@/core/session';
import { broadcastPlugin } from '@/device/plugins/broadcastPlugin';
import { finishSignIn } from '@/features/account/pupilSignIn/firstPlace';

const managerInfo = shape({ user: maybe(shape({ token: text })) });

/** Who uses the tablet, as its device manager knows; nothing while nobody is signed in there. */
const managedToken = async () => managerInfo(await utilsPlugin.getManagerInfo().catch(() => undefined)).user?.token;

/** Signs in whoever the managed tablet's device manager names. Its own sign-in opens over this one. */
export function useLauncherSignIn(isAgain: boolean) {
  const account = useUser();
  const hasFailed = ref(false);

  async function signIn(token?: string) {
    hasFailed.value = false;
    try {
      if (!token) throw new Error('Nobody is signed in on this tablet');
      await account.deviceLogin();
      await account.signinByUcToken(token);
      await finishSignIn();
    } catch (error) {
      console.warn(error);
      hasFailed.value = true;
    }
  }

  function askManager(isChange: boolean) {
    hasFailed.value = false;
    utilsPlugin.startActivityByAction({
      action: 'com.qelv.manager.login', newTask: true, categoryDefault: true, extra: { type: Number(isChange) },
    }).catch(() => {
      hasFailed.value = true;
    });
  }

  async function onManagerDone() {
    const token = await managedToken();
    // Without one somebody has turned away: the next broadcast may bring it.
    if (token) await signIn(token);
  }

  if (broadcastPlugin.isThere()) {
    onScopeDispose(broadcastPlugin.listen('com.qelv.action.loginEnd', onManagerDone));
    askManager(isAgain);
  } else {
    void signIn(appConf.managerToken);
  }

  return { hasFailed, askManager, retry: async () => signIn(await managedToken()) };
}
