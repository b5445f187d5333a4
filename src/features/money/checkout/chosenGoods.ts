import { keptHandOver } from '@/core/storage';
import type { GoodsName } from './products';

/** The selection in the open checkout, as indexes of the product and the price option. It survives a page reload. */
export const chosenGoods = keptHandOver<{ goods: GoodsName; product: number; option: number }>('chosenGoods');
