import { exclusive } from '@/core/exclusive';
import { RequestFailure, sameId, type ID } from '@/core/requests';
import { sendWithRepeatWarning } from '@/core/sendWithRepeatWarning';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { payTrade } from '@/device/payment';
import { updateAccount } from '@/kits/people/account/updateAccount';
import { placeOrder, submitOrder, type HelpMembership } from './api';

export const isMember = () => useUser().info?.isvip === 1;

interface OpenOrder {
  orderID: ID;
  membership: HelpMembership;
}

const place = 'helpOrder';
const keptOrder = () => lokiService.getUserKey<OpenOrder>(place);
const keepOrder = (order?: OpenOrder) => lokiService.setUserKey(place, order);

/**
 * Submits an order and returns its id. The stored order is reused until it is paid. This prevents
 * paying twice, because the payment service accepts only one payment per order.
 */
async function openOrder(membership: HelpMembership): Promise<ID> {
  const kept = keptOrder();
  const isSame = kept && sameId(kept.membership.id, membership.id) && kept.membership.price === membership.price;
  try {
    const orderID = isSame ? kept.orderID : await placeOrder(membership);
    if (!orderID) throw new RequestFailure('reply');
    if (!isSame) keepOrder({ orderID, membership });
    await submitOrder(orderID);
    return orderID;
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind === 'silent') throw error;
    if (error.kind === 'reply') {
      // Forget the rejected order. If it was left from an earlier attempt, place a new one.
      // If that attempt may have been paid, `sendWithRepeatWarning` in `buyMembership` asks before paying again.
      keepOrder();
      if (isSame) return openOrder(membership);
    }
    throw new RequestFailure('reply', { msg: '订单提交失败!' });
  }
}

/**
 * Buys the membership. Resolves with true once the account is a member. Resolves with false if the user
 * cancels the payment, or if `isWanted` returns false before the payment starts.
 */
export const buyMembership = exclusive(async (membership: HelpMembership, isWanted: () => boolean) => {
  // Reload the account first: the membership may have been paid on another phone, or by a payment with an unknown outcome.
  const account = useUser();
  await account.signinBySsk();
  if (isMember()) return true;
  const tradeNo = await openOrder(membership);
  if (!isWanted()) return false;
  const { name, price } = membership;
  const paid = sendWithRepeatWarning(
    () => payTrade({ tradeNo, tradeName: name, detail: name, price: price / 100 }),
    '支付结果未知。如果已经付款，会员稍后会自动开通，请勿重复付款',
    // Reload the account without waiting: if the payment arrived after all, this unlocks the help.
    () => void account.signinBySsk().catch(() => {}),
    { name: 'help', id: tradeNo, isCancelled: (isPaid) => !isPaid },
  );
  const isKept = await updateAccount(paid.then((isPaid) => (isPaid ? { isvip: 1 } : undefined)));
  if (isKept) keepOrder();
  return isKept;
});
