import { onScopeDispose, ref } from 'vue';
import { appConf } from '@/core/config/appConf';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { maybe, shape, text } from '@/core/requests';
import { useUser } from '@/core/session';
import { broadcastPlugin } from '@/device/plugins/broadcastPlugin';
import { finishSignIn } from '@/features/account/pupilSignIn/firstPlace';

const managerInfo = shape({ user: maybe(shape({ token: text })) });

/** Returns the token of the user signed in to the tablet's device manager, or undefined if there is none. */
const managedToken = async () => managerInfo(await utilsPlugin.getManagerInfo().catch(() => undefined)).user?.token;

/**
 * Signs in with the account that the tablet's device manager (a separate app on managed
 * tablets) provides. That app's sign-in screen opens on top of this one.
 */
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
    utilsPlugin
      .startActivityByAction({
        action: 'com.qelv.manager.login',
        newTask: true,
        categoryDefault: true,
        extra: { type: Number(isChange) },
      })
      .catch(() => {
        hasFailed.value = true;
      });
  }

  async function onManagerDone() {
    const token = await managedToken();
    // If there is no token, the user cancelled the device manager's sign-in; wait for its next `loginEnd` broadcast.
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
