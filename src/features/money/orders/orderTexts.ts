import { plainText } from '@/core/text/markup';
import { yuan } from '@/core/text/money';
import { momentText } from '@/core/text/time';
import type { Fact } from '@/ui/frame/FactList.vue';
import { PayMode, type Order } from './api';
import { ordersOptions } from './options';

/** The first of the ordered goods, which names the order; the platform may send it with markup. */
export const orderName = ({ item }: Order) => plainText(item[0]?.name) || '课程';

const units = ['年', '个月', '天'];

interface Validity {
  validity?: number;
  /** The unit. */
  cardTypeID?: number;
  startTime?: number;
  endTime?: number;
}

/** How long something holds, and from when to when. */
export function validityFacts({ validity, cardTypeID = 0, startTime, endTime }: Validity): Fact[] {
  return [
    ...(validity ? [{ name: '课程有效期', value: `${validity}${units[cardTypeID] ?? '天'}` }] : []),
    ...(startTime && endTime ? [{ name: '课程有效时间', value: `${momentText(startTime, 'day')} 至 ${momentText(endTime, 'day')}` }] : []),
  ];
}

/** Absent where the price of a card is not the buyer's affair. */
export const totalFacts = (name: string, { cnyTotal, payModeID }: Order): Fact[] =>
  (ordersOptions.chosen.isForTime && payModeID === PayMode.courseCard ? [] : [{ name, value: `¥${yuan(cnyTotal)}` }]);

/** What has been paid, or the card that paid. */
export function paymentFacts({ payModeID, payMoney, payTradeID }: Order): Fact[] {
  if (payModeID === PayMode.alipay) return [{ name: '实付金额', value: `¥${yuan(payMoney)}` }];
  return payModeID === PayMode.courseCard ? [{ name: '支付课程卡号', value: payTradeID }] : [];
}
