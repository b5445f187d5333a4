import { createService } from '@/core/requests';

/** What is sold lies on the course platform, for the account that pays. */
export const shop = createService({ host: 'SHOP_HOST' });
