import { call, hasNative } from '@/core/native/channel';
import { RequestFailure } from '@/core/requests';

/** The payment app's word for "the user turned back". */
const cancelled = 6001;

/** False in browsers, and on phones whose store forbids payments. */
export const canPay = () => hasNative('PaymentPlugin');

/** Hands a signed order to the payment app. True once it is paid, false when the user turned back. */
export async function pay(signedOrder: string) {
  try {
    await call<void>('PaymentPlugin', 'pay', [signedOrder]);
    return true;
  } catch (error) {
    const { resultStatus, memo = '' } = error as { resultStatus?: number | string; memo?: string };
    if (Number(resultStatus) === cancelled) return false;
    throw new RequestFailure('reply', { msg: `支付失败:${memo}` });
  }
}
