import { handOver } from '@/core/storage';
import { PayoutKind, type PayoutAccount } from './api';

export const payoutKinds = [
  { id: PayoutKind.alipay, name: '支付宝' },
  { id: PayoutKind.bankCard, name: '银行卡' },
];

/** The account that has just been set up: the withdrawal goes to it. */
export const newPayoutAccount = handOver<PayoutAccount>();
