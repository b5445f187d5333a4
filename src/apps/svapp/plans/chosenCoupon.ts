import { sameId, type ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import type { Coupon } from './api';

const name = 'planCoupon';

/** The coupon of one order: the next order begins without any. */
export function couponOf(orderID?: ID) {
  const kept = lokiService.getUserKey<Coupon & { orderID?: ID }>(name);
  return kept && sameId(kept.orderID, orderID) ? kept : undefined;
}

export const keepCoupon = (orderID: ID | undefined, coupon?: Coupon) => lokiService.setUserKey(name, coupon && { ...coupon, orderID });
