import { dataOf, id, listOf, maybeNumber, maybeText, number, requestSV, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import { ordersOptions } from './options';

export enum PayMode { alipay = 1, courseCard = 6 }

/** A paid order. Amounts are fen, the date milliseconds. */
export const orderRecord = shape({
  orderID: id,
  /** The number that is shown. */
  orderIDStr: text,
  item: listOf(shape({ name: text })),
  cnyTotal: number,
  payModeID: number,
  payModeName: text,
  payMoney: number,
  /** The card's number, for an order paid by card. */
  payTradeID: text,
  payFinishTime: maybeNumber,
  /** What was bought for a time: by whom, for which school stage, and for how long. */
  user: maybeText,
  schoolType: maybeText,
  validity: maybeNumber,
  cardTypeID: maybeNumber,
  startTime: maybeNumber,
  endTime: maybeNumber,
});
export type Order = Clean<typeof orderRecord>;

export const orderList = shape({ list: listOf(orderRecord) });

/** Of who is signed in, unless a session names somebody else. */
export const getOrders = async (start: number, len: number, ssk?: string) =>
  dataOf(orderList, await requestSV.jsonp('order/buyRecord', { _host: ordersOptions.chosen.host, ssk, start, len, type: ordersOptions.chosen.types })).list;

/** An order once the platform knows of its payment, from when it is listed; the latest are listed first. */
export const findPaid = async (orderID?: ID, ssk?: string) => (await getOrders(0, 10, ssk)).find((order) => sameId(order.orderID, orderID));

export const isPaid = async (orderID: ID, ssk?: string) => Boolean(await findPaid(orderID, ssk));

export const getOrder = async (orderID?: ID) => dataOf(orderRecord, await requestSV.jsonp('order/detail', { _host: ordersOptions.chosen.host, orderID }));
