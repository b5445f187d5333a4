import { callNative, hasNative } from '@/core/native/channel';
import { RequestFailure, type ID } from '@/core/requests';

/**
 * Result codes of the payment app: `cancelled` by the user, or `refused`. After
 * any other failure code, the payment may have gone through.
 */
const cancelled = 6001;
const refused = 4000;

/** Milliseconds to wait for the payment app's result after the user has returned from it. */
const patience = 8000;

const unknownOutcome = () => new RequestFailure('unknown', { msg: '支付结果未知' });

/** True if the native app can make payments. False in browsers, and in builds for app stores that forbid them. */
export const canPay = () => hasNative('PaymentPlugin');

/**
 * Waits for a payment's result. Fails as "unknown" if none arrives within
 * `patience` ms after the user has returned from the payment app.
 */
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

/** Payment details for an order that isn't signed by a platform. */
export interface Trade {
  tradeName: string;
  detail: string;
  /** Callback URL that the payment service notifies once the order is paid. If absent, the native plugin's default is used. */
  notifyUrl?: string;
  tradeNo: ID;
  /** The price in yuan, not fen. */
  price: number;
}

/**
 * Opens the payment app. Resolves with true once paid, or false if the user cancels.
 * Rejects with an "unknown" failure if the outcome is unknown.
 */
async function settle(action: 'pay' | 'payTrade', order: unknown) {
  try {
    await untilBack(callNative<void>('PaymentPlugin', action, [order]));
    return true;
  } catch (error) {
    if (error instanceof RequestFailure) throw error;
    const { resultStatus, memo = '', msg } = error as { resultStatus?: number | string; memo?: string; msg?: string };
    if (Number(resultStatus) === cancelled) return false;
    // Without a status the payment app did not even open.
    if (resultStatus === undefined || Number(resultStatus) === refused)
      throw new RequestFailure('reply', { msg: msg || `支付失败:${memo}` });
    throw unknownOutcome();
  }
}

/** Pays an order that a platform has signed. */
export const pay = (signedOrder: string) => settle('pay', signedOrder);

export const payTrade = (trade: Trade) => settle('payTrade', trade);
