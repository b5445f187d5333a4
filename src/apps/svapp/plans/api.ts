import {
  anything,
  dataOf,
  flag,
  id,
  listOf,
  maybeNumber,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';

/** In this file, money is in fen and coin amounts are in hundredths of a coin. */

/** A service plan on sale. `coin` and `binding` are only sent back with the order. */
const plan = shape({ id, type: number, coin: anything, binding: anything, name: text, text, cny: maybeNumber });
export type ServicePlan = Clean<typeof plan>;
export const planList = shape({ list: listOf(plan) });

export const newOrder = shape({ orderID: id });

export const planOrder = shape({
  orderID: id,
  item: listOf(shape({ name: text, type: number })),
  cnyTotal: maybeNumber,
  /** `coin` is the pupil's balance, `coinTotal` the order's price in coins. */
  coin: number,
  coinTotal: number,
  /** True if the order includes goods sent by post. */
  post: flag,
});
export type PlanOrder = Clean<typeof planOrder>;

const coupon = shape({ couponMapID: id, name: text, cny: maybeNumber });
export type Coupon = Clean<typeof coupon>;
export const newCoupon = shape({ couponInfo: coupon });

/** The reply to submitting an order. `payCny` is the amount to pay in the payment app. It is not used if coins cover the whole price. */
export const submittedOrder = shape({ paytype: number, orderID: id, orderIDStr: text, payCny: number });

export const coinBalance = shape({ coin: number });
export const coinList = shape({ list: listOf(shape({ title: text, coin: number, create: maybeNumber })) });

const ask = (action: string, params: object = {}) => requestSV.jsonp(`order/${action}`, { ...params });

export const getPlans = async () => dataOf(planList, await ask('vipList')).list;

/** Orders a plan and resolves with the order's id. */
export const orderPlan = async (uid: ID | undefined, { id: planID, type, coin, binding }: ServicePlan) =>
  dataOf(
    newOrder,
    await requestSV.post('order/addOrder', { data: { uid, item: [{ id: planID, type, coin, binding }] } }),
  ).orderID;

export const getPlanOrder = async (orderID?: ID) => dataOf(planOrder, await ask('detail', { orderID }));
export const addCoupon = async (couponCode: string, orderID?: ID) =>
  dataOf(newCoupon, await ask('addCoupon', { couponCode, orderID })).couponInfo;
export const getCoins = async () => dataOf(coinBalance, await requestSV.jsonp('user/coin')).coin;
export const getCoinChanges = async () => dataOf(coinList, await ask('coinDetail')).list;
