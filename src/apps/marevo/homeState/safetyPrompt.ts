import { isWeiXin } from '@/core/native/environment';
import { link, useNavigation, type Link } from '@/core/navigation';
import { usePrompt, type Dialog } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { useUser } from '@/core/session';

const email = 2;
const phone = 1;

/**
 * Prompts the parent to bind a phone number or e-mail address, or to change the initial password, if needed.
 * Calls `onStay` if the chosen screen doesn't open, because the user has pressed back while it was loading, say.
 */
export function showSafetyPrompt(onStay?: () => void): Dialog | undefined {
  const account = useUser();
  const { info } = account;
  if (!info) return undefined;

  const open = (text: string, target: Link, isMain = false) => ({
    text,
    isMain,
    async action() {
      const navigation = useNavigation();
      await navigation.open(target);
      if (navigation.state?.name === 'main.home') onStay?.();
    },
  });
  const signOut = { text: '退出', action: () => void account.loginOut().catch(showFailure) };

  if (!info.email && !info.phone) {
    return usePrompt().open({
      title: '为了您的账号安全，请先绑定手机号或邮箱。',
      blockBack: true,
      buttons: [
        open('绑定邮箱', link('main.setEmailOrPhone', { type: email, force: true })),
        open('绑定手机', link('main.setEmailOrPhone', { type: phone, force: true })),
        ...(info.children.length ? [open('解绑孩子', link('main.setChild'))] : []),
        signOut,
      ],
    });
  }
  if (!info.isWeakPwd || isWeiXin()) return undefined;
  return usePrompt().open({
    body: '登录密码与初始密码一致，存在盗号风险，建议您立即修改密码。',
    blockBack: true,
    buttons: [signOut, open('修改密码', link('main.setPwd', { force: true }), true)],
  });
}
