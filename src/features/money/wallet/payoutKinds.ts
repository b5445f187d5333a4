import { untilSignOut } from '@/core/storage';
import { PayoutKind, type PayoutAccount } from './api';

export const payoutKinds = [
  { id: PayoutKind.alipay, name: '支付宝' },
  { id: PayoutKind.bankCard, name: '银行卡' },
];

/** Formats a payout account for a list. The number comes first, so that truncating a long name doesn't hide it. */
export const payoutText = ({ account, accountName }: PayoutAccount) => `${account} ${accountName}`;

/** The payout account that was just added; the withdrawal screen selects it. */
export const newPayoutAccount = untilSignOut<PayoutAccount>();
