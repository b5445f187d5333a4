import type { HostName } from '@/core/config/hosts';
import { featureOptions } from '@/core/featureOptions';

export interface OrdersOptions {
  /** The kinds of goods whose orders are listed, such as "2,10"; absent: all. */
  types?: string;
  /** Where they are kept, if not on the usual platform. */
  host?: HostName;
  /** They are for a time: who bought, for which school stage and until when is told too. */
  isForTime?: boolean;
}

export const ordersOptions = featureOptions<OrdersOptions>();
