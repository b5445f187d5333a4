import { storedNextScreenData } from '@/core/storage';
import type { GoodsName } from './products';

/** The product and price option selected on the checkout screen, as list indexes. Persisted so that the selection survives a reload. */
export const chosenGoods = storedNextScreenData<{ goods: GoodsName; product: number; option: number }>('chosenGoods');
