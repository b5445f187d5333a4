import { appConf } from '@/core/config/appConf';
import { useNavigation } from '@/core/navigation';
import { dataOf, requestSV, type ID } from '@/core/requests';
import { sendWithRepeatWarning, type Trace } from '@/core/sendWithRepeatWarning';
import { payTrade } from '@/device/payment';
import { isPaid } from '@/features/money/orders/api';
import { submittedOrder, type PlanOrder } from './api';

export type PayWay = 'online' | 'coins';

/** The platform's `paytype` values. */
const [coinsOnly, online, coinsAndRest] = [1, 2, 3];

export const coversAll = ({ coin, coinTotal }: Pick<PlanOrder, 'coin' | 'coinTotal'>) => coin >= coinTotal;

/**
 * Tells `sendWithRepeatWarning` how to remember a payment whose outcome is unknown. All plans use the same name,
 * so after such a payment the pupil must confirm before paying for any plan.
 */
const trace: Trace = { name: 'plan', isListed: isPaid };

const seePurchases = () => useNavigation().go('main.myAccount');

/** Pays an order. Resolves with false if the pupil cancelled in the payment app, or left the screen before that app opened. */
export async function payPlan(
  order: PlanOrder,
  way: PayWay,
  { postID, couponMapID = '', isWanted }: { postID?: ID; couponMapID?: ID; isWanted: () => boolean },
) {
  const paytype = way === 'online' ? online : coversAll(order) ? coinsOnly : coinsAndRest;
  const submitted = dataOf(
    submittedOrder,
    await requestSV.jsonp('order/submit', { orderID: order.orderID, postID, couponMapID, paytype }),
  );
  if (submitted.paytype === coinsOnly) {
    await sendWithRepeatWarning(
      () => requestSV.jsonp('order/appPay', { orderID: submitted.orderID }),
      '网络中断，金币可能已经支付，请先查看购买记录',
      seePurchases,
      trace,
    );
    return true;
  }
  return (
    isWanted() &&
    sendWithRepeatWarning(
      () =>
        payTrade({
          tradeName: order.item[0]?.name ?? '',
          detail: '',
          notifyUrl: `${appConf.domain}/fastpaynotify.php`,
          tradeNo: submitted.orderIDStr,
          price: submitted.payCny / 100,
        }),
      '支付结果未知，请先查看购买记录，以免重复付款',
      seePurchases,
      { ...trace, id: order.orderID, isCancelled: (hasPaid) => !hasPaid },
    )
  );
}
