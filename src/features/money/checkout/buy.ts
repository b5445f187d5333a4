import { appConf } from '@/core/config/appConf';
import { exclusive } from '@/core/exclusive';
import { useNavigation } from '@/core/navigation';
import { dataOf, id, RequestFailure, shape, text, type Clean, type ID, type RequestService } from '@/core/requests';
import { sendWithRepeatWarning } from '@/core/sendWithRepeatWarning';
import { pay } from '@/device/payment';
import { orderTrace, type Sought } from './unpaidCheck';

export interface Purchase {
  /** Request service for the academy platform. It must send the payer's session, unless `payer` is set. */
  request: RequestService<'SV_HOST'>;
  /**
   * The payer's session, if the payer isn't the signed-in account. It is sent as an explicit
   * `ssk` parameter, so that its expiry doesn't sign the user out.
   */
  payer?: string;
  goods: Sought['goods'];
  /** Id of the pupil that the purchase is for. */
  uid?: ID;
  /** What to buy: a product's raw record as the platform returned it, or a parsed `PriceOption`. */
  item: unknown;
  /** Id of the postal address, if something is shipped. */
  postID?: ID;
  /** Extra ids for buying a textbook course. */
  textbook?: TextbookOrder;
  /** Called before the order is placed. Throws to abort the purchase if the goods have been paid for in the meantime. */
  ensureUnpaid?: () => Promise<void>;
  /** Returns false once the user has left the checkout screen; the payment app is then not opened. */
  isWanted?: () => boolean;
}

/** `teachCourseID` is the textbook course to unlock. `formMsgID` is the message in which the child asked for it. */
export interface TextbookOrder {
  teachCourseID?: ID;
  formMsgID?: ID;
}

export interface CourseCard {
  cardID: string;
  password: string;
}

export const newOrder = shape({ orderID: id, orderIDStr: text });
type NewOrder = Clean<typeof newOrder>;
export const signedOrder = shape({ urlParams: text });

const online = 2;

/**
 * Opens the order list so that the user can check the payment. If another account (a parent) pays,
 * goes back instead, because the list shows only the signed-in account's orders.
 */
const seeOrders = ({ payer }: Purchase) => (payer ? useNavigation().back() : useNavigation().go('main.mineOrder'));
const ordersOf = ({ payer }: Purchase) => (payer ? '家长账号的订单' : '我的订单');

const traceOf = ({ goods, uid, textbook, payer }: Purchase) =>
  orderTrace({ goods, uid, teachCourseID: textbook?.teachCourseID }, payer);

const withoutOrder = () => new RequestFailure('reply', { msg: '获取订单信息失败' });

async function payOnline(purchase: Purchase, orderID: ID) {
  const { request, payer: ssk, item, postID, textbook, isWanted = () => true } = purchase;
  const { type } = item as { type?: unknown };
  await request.jsonp('order/submit', { ssk, orderID, postID, type, paytype: online, ...textbook });
  const { urlParams } = dataOf(
    signedOrder,
    await request.jsonp('order/getAppAlipaySign', { ssk, orderID, partnerID: appConf.alipayID }),
  );
  if (!urlParams) throw withoutOrder();
  return (
    isWanted() &&
    sendWithRepeatWarning(
      () => pay(urlParams),
      `支付结果未知，请先查看${ordersOf(purchase)}，以免重复付款`,
      () => seeOrders(purchase),
      { ...traceOf(purchase), id: orderID, isCancelled: (isPaid) => !isPaid },
    )
  );
}

/** Pays an existing order, with a course card or through the payment app. */
export async function payOrder(purchase: Purchase, order: NewOrder, card?: CourseCard) {
  const { request, payer: ssk, postID, textbook } = purchase;
  if (!order.orderID) throw withoutOrder();
  if (!card) return payOnline(purchase, order.orderID);
  await sendWithRepeatWarning(
    () => request.jsonp('order/activationCourse', { ssk, ...card, orderStrID: order.orderIDStr, postID, ...textbook }),
    `网络中断，课程可能已购买成功，请先查看${ordersOf(purchase)}`,
    () => seeOrders(purchase),
    traceOf(purchase),
  );
  return true;
}

/**
 * Places an order and pays it with a course card or through the payment app. Only one purchase can
 * run at a time. Resolves with false if the user cancelled in the payment app.
 */
export const buy = exclusive(async (purchase: Purchase, card?: CourseCard) => {
  const { request, payer: ssk, uid, item, textbook, ensureUnpaid } = purchase;
  await ensureUnpaid?.();
  const reply = await request.post('order/addOrder', { ssk, data: { uid, item: [item] }, ...textbook });
  return payOrder(purchase, dataOf(newOrder, reply), card);
});
