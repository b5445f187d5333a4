import { call, hasNative } from '@/core/native/channel';
import { RequestFailure, type ID } from '@/core/requests';

/** The payment app's words for "the user turned back" and "refused". With any other, the money may be on its way. */
const cancelled = 6001;
const refused = 4000;

/** How long the payment app may keep silent once the user is back from it. */
const patience = 8000;

const unknownOutcome = () => new RequestFailure('unknown', { msg: '支付结果未知' });

/** False in browsers, and on phones whose store forbids payments. */
export const canPay = () => hasNative('PaymentPlugin');

/** Ends the wait for a payment app that never answers. */
async function untilBack<Result>(payment: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let giveUp = () => {};
  const silence = new Promise<never>((_, reject) => {
    giveUp = () => reject(unknownOutcome());
  });
  const stop = () => clearTimeout(timer);
  const start = () => {
    stop();
    timer = setTimeout(giveUp, patience);
  };
  document.addEventListener('pause', stop);
  document.addEventListener('resume', start);
  return Promise.race([payment, silence]).finally(() => {
    stop();
    document.removeEventListener('pause', stop);
    document.removeEventListener('resume', start);
  });
}

/** What an order is paid by where no platform signs it. */
export interface Trade {
  tradeName: string;
  detail: string;
  /** Where the payment service tells that it was paid; absent: where the phone's payment app always tells it. */
  notifyUrl?: string;
  tradeNo: ID;
  /** In yuan. */
  price: number;
}

/**
 * Opens the payment app. True once it is paid, false when the user turned back; an
 * "unknown" failure when nobody knows.
 */
async function settle(action: 'pay' | 'payTrade', order: unknown) {
  try {
    await untilBack(call<void>('PaymentPlugin', action, [order]));
    return true;
  } catch (error) {
    if (error instanceof RequestFailure) throw error;
    const { resultStatus, memo = '', msg } = error as { resultStatus?: number | string; memo?: string; msg?: string };
    if (Number(resultStatus) === cancelled) return false;
    // Without a status the payment app did not even open.
    if (resultStatus === undefined || Number(resultStatus) === refused) throw new RequestFailure('reply', { msg: msg || `支付失败:${memo}` });
    throw unknownOutcome();
  }
}

/** Hands over an order that a platform has signed. */
export const pay = (signedOrder: string) => settle('pay', signedOrder);

export const payTrade = (trade: Trade) => settle('payTrade', trade);
