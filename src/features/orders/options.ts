import { featureOptions } from '@/core/featureOptions';

export interface OrdersOptions {
  /** The kinds of goods whose orders are listed, such as "2,10"; absent: all. */
  types?: string;
}

export const ordersOptions = featureOptions<OrdersOptions>();
