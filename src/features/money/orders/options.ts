import type { HostName } from '@/core/config/hosts';
import { featureOptions } from '@/core/featureOptions';

export interface OrdersOptions {
  /** Comma-separated `goodsTypeID`s whose orders are listed, such as "2,10". By default all orders are listed. */
  types?: string;
  /** Host that serves the orders, if it isn't the default one. */
  host?: HostName;
  /** True if the goods are time-limited. Orders then also show the buyer, the school stage and the validity period. */
  isForTime?: boolean;
}

export const ordersOptions = featureOptions<OrdersOptions>();
