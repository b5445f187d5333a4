import { dataOf, id, listOf, maybeNumber, maybeText, number, requestSV, shape, text, type Clean, type ID } from '@/core/requests';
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

export const getOrders = async (start: number, len: number) =>
  dataOf(orderList, await requestSV.jsonp('order/buyRecord', { _host: ordersOptions.chosen.host, start, len, type: ordersOptions.chosen.types })).list;

export const getOrder = async (orderID?: ID) => dataOf(orderRecord, await requestSV.jsonp('order/detail', { _host: ordersOptions.chosen.host, orderID }));
