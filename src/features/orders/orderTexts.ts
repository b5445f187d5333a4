import { plainText } from '@/core/text/markup';
import { yuan } from '@/core/text/money';
import type { Fact } from '@/ui/frame/FactList.vue';
import { PayMode, type Order } from './api';

/** The first of the ordered goods, which names the order; the platform may send it with markup. */
export const orderName = ({ item }: Order) => plainText(item[0]?.name) || '课程';

/** What has been paid, or the card that paid. */
export function paymentFacts({ payModeID, payMoney, payTradeID }: Order): Fact[] {
  if (payModeID === PayMode.alipay) return [{ name: '实付金额', value: `¥${yuan(payMoney)}` }];
  return payModeID === PayMode.courseCard ? [{ name: '支付课程卡号', value: payTradeID }] : [];
}
