import { appConf } from '@/core/config/appConf';
import { exclusive } from '@/core/exclusive';
import { useNavigation } from '@/core/navigation';
import { dataOf, id, RequestFailure, shape, text, type Clean, type ID, type RequestService } from '@/core/requests';
import { sendOnce } from '@/core/sendOnce';
import { pay } from '@/device/payment';
import { orderTrace, type Sought } from './unpaidCheck';

export interface Purchase {
  /** As who pays. */
  request: RequestService<'SV_HOST'>;
  /** The session of who pays, where that is not the account itself. Named, so that its end signs nobody out. */
  payer?: string;
  goods: Sought['goods'];
  /** For whom. */
  uid?: ID;
  /** A product or a plan, as the platform gave it. */
  item: unknown;
  /** The postal address, where anything is sent. */
  postID?: ID;
  /** What a textbook course is bought for. */
  textbook?: TextbookOrder;
  /** Ends the purchase where it has been paid meanwhile. */
  ensureUnpaid?: () => Promise<void>;
  /** False once the user has left the order: the payment app then stays closed. */
  isWanted?: () => boolean;
}

/** The course that is opened, and the message that asked for it. */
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

/** Orders stand with who has paid them: where that is somebody else, only away from the one that may be paid. */
const seeOrders = ({ payer }: Purchase) => (payer ? useNavigation().back() : useNavigation().go('main.mineOrder'));
const ordersOf = ({ payer }: Purchase) => (payer ? '家长账号的订单' : '我的订单');

const traceOf = ({ goods, uid, textbook, payer }: Purchase) => orderTrace({ goods, uid, teachCourseID: textbook?.teachCourseID }, payer);

const withoutOrder = () => new RequestFailure('reply', { msg: '获取订单信息失败' });

async function payOnline(purchase: Purchase, orderID: ID) {
  const { request, payer: ssk, item, postID, textbook, isWanted = () => true } = purchase;
  const { type } = item as { type?: unknown };
  await request.jsonp('order/submit', { ssk, orderID, postID, type, paytype: online, ...textbook });
  const { urlParams } = dataOf(signedOrder, await request.jsonp('order/getAppAlipaySign', { ssk, orderID, partnerID: appConf.alipayID }));
  if (!urlParams) throw withoutOrder();
  return isWanted() && sendOnce(
    () => pay(urlParams),
    `支付结果未知，请先查看${ordersOf(purchase)}，以免重复付款`,
    () => seeOrders(purchase),
    { ...traceOf(purchase), id: orderID, isCancelled: (isPaid) => !isPaid },
  );
}

async function settle(purchase: Purchase, order: NewOrder, card?: CourseCard) {
  const { request, payer: ssk, postID, textbook } = purchase;
  if (!order.orderID) throw withoutOrder();
  if (!card) return payOnline(purchase, order.orderID);
  await sendOnce(
    () => request.jsonp('order/activationCourse', { ssk, ...card, orderStrID: order.orderIDStr, postID, ...textbook }),
    `网络中断，课程可能已购买成功，请先查看${ordersOf(purchase)}`,
    () => seeOrders(purchase),
    traceOf(purchase),
  );
  return true;
}

/**
 * Places an order and pays it: with a course card, or through the payment app. One
 * at a time, until it has ended. False when the user turned back in the payment app.
 */
export const buy = exclusive(async (purchase: Purchase, card?: CourseCard) => {
  const { request, payer: ssk, uid, item, textbook, ensureUnpaid } = purchase;
  await ensureUnpaid?.();
  return settle(purchase, dataOf(newOrder, await request.post('order/addOrder', { ssk, data: { uid, item: [item] }, ...textbook })), card);
});

/** Pays an order that was placed before, in the same ways. */
export const payOrder = exclusive(settle);
