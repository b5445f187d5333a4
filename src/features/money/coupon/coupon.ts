import { number, shape } from '@/core/requests';

export enum CouponStatus {
  none,
  usable,
  used,
}

export const couponReply = shape({ status: number });
