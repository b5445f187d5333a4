import { handOver } from '@/core/storage';
import { PayoutKind, type PayoutAccount } from './api';

export const payoutKinds = [
  { id: PayoutKind.alipay, name: '支付宝' },
  { id: PayoutKind.bankCard, name: '银行卡' },
];

/** The number comes first: a long name is cut, and it must not take the number with it. */
export const payoutText = ({ account, accountName }: PayoutAccount) => `${account} ${accountName}`;

/** The account that has just been set up: the withdrawal goes to it. */
export const newPayoutAccount = handOver<PayoutAccount>();
