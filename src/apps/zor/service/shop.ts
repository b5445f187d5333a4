import { createService } from '@/core/requests';

/** Request service for purchases: it calls the academy platform as the signed-in (paying) account. */
export const shop = createService({ host: 'SHOP_HOST' });
