import { exclusive } from '@/core/exclusive';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, sameId, type ID } from '@/core/requests';
import { sendOnce } from '@/core/sendOnce';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { payTrade } from '@/device/payment';
import { keepInAccount } from '@/kits/people/account/keepInAccount';
import { placeOrder, submitOrder, type HelpMembership } from './api';

export const isMember = () => useUser().info?.isvip === 1;

interface OpenOrder {
  orderID: ID;
  membership: HelpMembership;
  /** The payment app was opened with it, and nobody knows how that ended. */
  mayBePaid?: boolean;
}

const place = 'helpOrder';
const keptOrder = () => lokiService.getUserKey<OpenOrder | undefined>(place);
const keepOrder = (order?: OpenOrder) => lokiService.setUserKey(place, order);

const asksAgain = () => usePrompt().confirm({
  title: '结果未知', body: '上次支付的结果还不清楚。如果已经付款，会员稍后会自动开通，请勿重复付款', ok: '没有付款，重新购买', cancel: '稍后再看',
});

/** An order goes on until it is paid: the payment service takes no second payment for the same one. */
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
      // Refused because it is paid, before the membership has begun?
      const mayBePaid = isSame && kept.mayBePaid;
      if (mayBePaid && !await asksAgain()) throw new RequestFailure('silent');
      // One that the platform no longer takes stands in nobody's way.
      keepOrder();
      if (mayBePaid) return openOrder(membership);
    }
    throw new RequestFailure('reply', { msg: '订单提交失败!' });
  }
}

/** Opens the payment app; from then on the order counts as perhaps paid, until it is known not to be. */
async function payOrder(tradeNo: ID, membership: HelpMembership) {
  const { name, price } = membership;
  const before = keptOrder();
  const isUnpaid = () => {
    if (keptOrder()?.orderID === tradeNo) keepOrder(before);
  };
  keepOrder({ orderID: tradeNo, membership, mayBePaid: true });
  try {
    const isPaid = await payTrade({ tradeNo, tradeName: name, detail: name, price: price / 100 });
    if (!isPaid) isUnpaid();
    return isPaid;
  } catch (error) {
    if (error instanceof RequestFailure && error.kind === 'reply') isUnpaid();
    throw error;
  }
}

/** True once the account is a member; false when the user turned back in the payment app, or before it opened. */
export const buyMembership = exclusive(async (membership: HelpMembership, isWanted: () => boolean) => {
  // Paid on another phone, or by a payment whose end nobody knew.
  await useUser().signinBySsk();
  if (isMember()) return true;
  const tradeNo = await openOrder(membership);
  if (!isWanted()) return false;
  const paid = sendOnce(() => payOrder(tradeNo, membership), '支付结果未知。如果已经付款，会员稍后会自动开通，请勿重复付款', () => {});
  const isKept = await keepInAccount(paid.then((isPaid) => (isPaid ? { isvip: 1 } : undefined)));
  if (isKept) keepOrder();
  return isKept;
});
