import { exclusive } from '@/core/exclusive';
import { useNavigation } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { sendWithRepeatWarning } from '@/core/sendWithRepeatWarning';
import { checkPsw } from '@/core/session';
import { toFen } from '@/core/text/money';
import { requestWithdrawal } from './api';

/** Returns the error message for a typed amount, or an empty string if it can be withdrawn. */
export function amountError(amount: string, balance: number) {
  const fen = toFen(amount);
  if (!fen) return '请输入有效金额！';
  return fen > balance ? '提现金额不能大于账户余额' : '';
}

/** Checks the password, then requests the withdrawal. Only one withdrawal can run at a time. */
export const withdraw = exclusive(async (accountID: ID, amount: string, password: string) => {
  await checkPsw(password);
  return sendWithRepeatWarning(
    () => requestWithdrawal(accountID, toFen(amount)),
    '网络中断，提现申请可能已提交，请先查看申请记录，以免重复提现',
    () => useNavigation().go('main.withdrawRecord'),
    { name: 'withdrawal' },
  );
});
