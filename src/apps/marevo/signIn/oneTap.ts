import { ref, watchEffect } from 'vue';
import { appConf } from '@/core/config/appConf';
import { isIOS } from '@/core/native/environment';
import { usePrompt } from '@/core/prompt';
import { maybeText, requestP, RequestFailure, shape, showFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { yjyzPlugin } from '@/device/plugins/yjyzPlugin';
import { finishSignIn, signInOnce } from './finishSignIn';

/** The platform's `loginMode` value for one-tap sign-in. */
const oneTap = 4;
const tooOften = 74;

/** Shapes of the one-tap plugin's result, whose fields differ between iOS and Android. */
const tokens = {
  ios: shape({ operatorToken: maybeText, operatorType: maybeText, token: maybeText }),
  android: shape({ seqId: maybeText, operator: maybeText, tag: maybeText }),
};

/** Converts the carrier's tokens from the plugin into the platform's request fields. */
function proofOf(answer: string) {
  const told = JSON.parse(answer);
  const { operatorToken, operatorType, token } = tokens.ios(told);
  const { seqId, operator, tag } = tokens.android(told);
  return isIOS() ? { opToken: operatorToken, operator: operatorType, token } : { opToken: seqId, operator, token: tag };
}

async function mobmyPreLogin() {
  await yjyzPlugin.init(appConf.oneTap!);
  await yjyzPlugin.preVerify();
}

/** Returns a ref that is true if one-tap sign-in is available: the platform allows it, and the carrier knows the phone's number. */
export function useOneTap() {
  const isOffered = ref(false);
  watchEffect(async () => {
    const isTaken =
      useUser().loginDeviceData.loginMode.includes(oneTap) && yjyzPlugin.isThere() && Boolean(appConf.oneTap?.appKey);
    isOffered.value =
      isTaken &&
      (await mobmyPreLogin().then(
        () => true,
        () => false,
      ));
  });
  return isOffered;
}

/**
 * Converts a plugin error to a `RequestFailure`. An error without a message means that
 * the user closed the plugin's screen, so that failure is silent.
 */
function refusalOf(error?: string | { message?: string }) {
  const msg = typeof error === 'string' ? error : error?.message;
  return new RequestFailure(msg ? 'reply' : 'silent', { msg });
}

async function mobmyLogin() {
  const answer = await yjyzPlugin
    .verify({
      title: '用户服务协议与隐私政策',
      url: new URL('page/html/disclaimers.html', document.baseURI).href,
    })
    .catch((error) => {
      throw refusalOf(error);
    });
  await signInOnce(async () => {
    const sent = requestP.post('user/SecVerifyLogin', { ...proofOf(answer), type: 1 });
    useUser().loginEnd(await usePrompt().loading.during(sent, '设备登录中...'));
    await finishSignIn();
  });
}

/** One-tap sign-in: signs in with this phone's number, verified by the carrier. */
export async function toWithoutPsw() {
  try {
    await mobmyLogin();
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.status !== tooOften) return showFailure(error);
    void usePrompt().alert({
      body: `您的手机一键登录操作过于频繁，请稍后再试，或者更换其他登录方式。如有问题请联系平台客服${appConf.serviceHotline ?? ''}`,
    });
  }
}
