import { sameId, type ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import type { Coupon } from './api';

const name = 'planCoupon';

/** Returns the stored coupon if it belongs to this order, so that a new order starts without one. */
export function couponOf(orderID?: ID) {
  const kept = lokiService.getUserKey<Coupon & { orderID?: ID }>(name);
  return kept && sameId(kept.orderID, orderID) ? kept : undefined;
}

export const keepCoupon = (orderID: ID | undefined, coupon?: Coupon) =>
  lokiService.setUserKey(name, coupon && { ...coupon, orderID });
