import { exclusive } from '@/core/exclusive';
import { sendWithRepeatWarning } from '@/core/sendWithRepeatWarning';
import { returnRsa } from '@/core/text/crypto';

/**
 * Sends a new password and its repetition, each RSA-encrypted, with `post`. Only one at a time, because an older password
 * that arrives late would replace the new one.
 */
export const sendPassword = exclusive(
  async (password: string, post: (data: { pwd: string; repeatPwd: string }) => Promise<unknown>) => {
    const data = { pwd: await returnRsa(password), repeatPwd: await returnRsa(password) };
    await sendWithRepeatWarning(
      () => post(data),
      '网络中断，新密码可能已生效，请重新设置一次',
      () => {},
    );
  },
);
