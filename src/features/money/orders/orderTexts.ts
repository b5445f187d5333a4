import { plainText } from '@/core/text/markup';
import { yuan } from '@/core/text/money';
import { momentText } from '@/core/text/time';
import type { Fact } from '@/ui/frame/FactList.vue';
import { PayMode, type Order } from './api';
import { ordersOptions } from './options';

/** Returns the order's name, which is that of its first item, without the HTML that the platform may send. */
export const orderName = ({ item }: Order) => plainText(item[0]?.name) || '课程';

const units = ['年', '个月', '天'];

interface Validity {
  validity?: number;
  /** Unit of `validity`, as an index into `units`. */
  cardTypeID?: number;
  startTime?: number;
  endTime?: number;
}

/** Returns the rows for a validity period: its length, and its start and end dates. */
export function validityFacts({ validity, cardTypeID = 0, startTime, endTime }: Validity): Fact[] {
  return [
    ...(validity ? [{ name: '课程有效期', value: `${validity}${units[cardTypeID] ?? '天'}` }] : []),
    ...(startTime && endTime
      ? [{ name: '课程有效时间', value: `${momentText(startTime, 'day')} 至 ${momentText(endTime, 'day')}` }]
      : []),
  ];
}

/**
 * Returns the table row for the order's total. Returns no row for time-limited goods that were
 * paid with a course card, because their price doesn't concern the buyer.
 */
export const totalFacts = (name: string, { cnyTotal, payModeID }: Order): Fact[] =>
  ordersOptions.chosen.isForTime && payModeID === PayMode.courseCard ? [] : [{ name, value: `¥${yuan(cnyTotal)}` }];

/** Returns the row for the amount paid, or for the number of the course card used. */
export function paymentFacts({ payModeID, payMoney, payTradeID }: Order): Fact[] {
  if (payModeID === PayMode.alipay) return [{ name: '实付金额', value: `¥${yuan(payMoney)}` }];
  return payModeID === PayMode.courseCard ? [{ name: '支付课程卡号', value: payTradeID }] : [];
}
