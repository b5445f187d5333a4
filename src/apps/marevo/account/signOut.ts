import { isWeiXin } from '@/core/native/environment';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { useUser } from '@/core/session';

/** Opens the SMS code screen, where the parent verifies the phone number before setting a password. */
export const toNewPassword = () => useNavigation().go('single.phoneLogin', { type: 2 });

/** Signs out. A parent without a password is first invited to set one. */
export async function signOut() {
  const account = useUser();
  const leave = () => account.loginOut().catch(showFailure);
  if (isWeiXin() || account.info?.isUpdatePwd) return leave();
  usePrompt().open({
    body: '请设置账号登录密码，设置密码后可以使用手机密码登录',
    buttons: [
      { text: '退出', action: leave },
      { text: '设置密码', isMain: true, action: toNewPassword },
    ],
  });
}
