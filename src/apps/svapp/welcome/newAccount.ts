import { usePrompt } from '@/core/prompt';
import type { ReplyEnvelope } from '@/core/requests';
import { ServiceStatus, useUser } from '@/core/session';
import { lengthRule, type PasswordRule } from '@/kits/people/verification/passwordRule';

export const passwordRule: PasswordRule = {
  ...lengthRule,
  hint: '密码由6~12位字符组成',
  allows: (password) => password.length >= 6 && password.length <= 12,
  refusal: '密码长度必须不小于6，不大于12',
};

const day = 86_400_000;

/** Shows the length of the free trial, if the new account has one. Counts from the server's time, because the phone's clock may be wrong. */
export async function tellFreeDays({ systime }: ReplyEnvelope) {
  const { status, expire = 0 } = useUser().info?.vip ?? {};
  const rest = expire - (systime ?? Date.now());
  if (status !== ServiceStatus.active || rest <= 0) return;
  await usePrompt().alert({ body: `恭喜，您已获得Querlo·赢${Math.round(rest / day)}天课程体验资格，\n快来体验吧！` });
}
