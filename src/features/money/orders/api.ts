import {
  dataOf,
  id,
  listOf,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { ordersOptions } from './options';

export enum PayMode {
  alipay = 1,
  courseCard = 6,
}

/** A paid order. Amounts are in fen, dates in milliseconds. */
export const orderRecord = shape({
  orderID: id,
  /** The order number shown to the user. */
  orderIDStr: text,
  item: listOf(shape({ name: text })),
  cnyTotal: number,
  payModeID: number,
  payModeName: text,
  payMoney: number,
  /** The course card's number, if the order was paid with one. */
  payTradeID: text,
  payFinishTime: maybeNumber,
  /**
   * The buyer's name. This field and the ones below it are only for time-limited goods;
   * the others give the school stage and the validity period.
   */
  user: maybeText,
  schoolType: maybeText,
  validity: maybeNumber,
  cardTypeID: maybeNumber,
  startTime: maybeNumber,
  endTime: maybeNumber,
});
export type Order = Clean<typeof orderRecord>;

export const orderList = shape({ list: listOf(orderRecord) });

/** Loads the signed-in account's paid orders. Pass the session `ssk` to load another account's. */
export const getOrders = async (start: number, len: number, ssk?: string) =>
  dataOf(
    orderList,
    await requestSV.jsonp('order/buyRecord', {
      _host: ordersOptions.chosen.host,
      ssk,
      start,
      len,
      type: ordersOptions.chosen.types,
    }),
  ).list;

/** Looks for an order among the ten latest paid ones. An order is listed only once the platform knows of its payment. */
export const findPaid = async (orderID?: ID, ssk?: string) =>
  (await getOrders(0, 10, ssk)).find((order) => sameId(order.orderID, orderID));

export const isPaid = async (orderID: ID, ssk?: string) => Boolean(await findPaid(orderID, ssk));

export const getOrder = async (orderID?: ID) =>
  dataOf(orderRecord, await requestSV.jsonp('order/detail', { _host: ordersOptions.chosen.host, orderID }));
