import { callNative, hasNative } from '@/core/native/channel';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, showFailure } from '@/core/requests';
import { bindWx, createSskByUnionID, getWeChatUserInfo, useUser, type WeChatInfo } from '@/core/session';
import { untilSignOut } from '@/core/storage';
import { ensureSession } from '@/features/account/entrance/deviceSession';
import { finishSignIn, signInOnce } from './finishSignIn';

const service = 'WeChatPlugin';
const notBound = 407;

/** The WeChat account to bind after the SMS sign-in. Never passed in the URL, because a crafted link could bind a stranger's account. */
export const weChatPerson = untilSignOut<WeChatInfo>();

const failWith = (msg: string) => (): never => {
  throw new RequestFailure('reply', { msg });
};

async function signInAs(info: WeChatInfo) {
  const account = useUser();
  const reply = await createSskByUnionID(info.unionid).catch((error) => {
    if (error instanceof RequestFailure && error.status === notBound) return undefined;
    return failWith('微信登录异常')();
  });
  if (!reply) {
    weChatPerson.value = info;
    return useNavigation().go('single.phoneLogin', { type: 3 });
  }
  account.useSession(reply.ssk);
  await account.signinBySsk().catch(failWith('微信登录失败'));
  return finishSignIn();
}

async function signIn(code: string) {
  await ensureSession();
  const info = await getWeChatUserInfo(code);
  return info ? signInAs(info) : failWith('微信授权失败')();
}

/** Requests authorisation from WeChat. Resolves with a code that the platform exchanges for the user's profile. */
export const authorise = async () =>
  (
    await callNative<{ code: string }>(service, 'auth', ['snsapi_userinfo', `_${Date.now()}`]).catch(
      failWith('操作异常'),
    )
  ).code;

/** Signs in with WeChat. If the WeChat account isn't bound to a parent yet, opens the screen to bind a phone number. */
export async function signInWithWeChat() {
  const prompt = usePrompt();
  if (!hasNative(service)) return prompt.showTip('请在手机上的Marevo应用中使用微信登录');
  try {
    const code = await authorise();
    await prompt.loading.during(
      signInOnce(() => signIn(code)),
      '设备登录中...',
    );
  } catch (error) {
    showFailure(error);
  }
}

/** Binds a WeChat account to the signed-in parent. A parent without a name gets the WeChat nickname. */
export async function bindWeChat({ unionid, openid, nickname, headimgurl }: WeChatInfo) {
  await bindWx({ unionid, openid, nickname, headimgurl });
  const account = useUser();
  if (!account.info) return;
  account.info.uname ||= nickname;
  account.info.nickname ||= nickname;
  account.saveUser();
}
