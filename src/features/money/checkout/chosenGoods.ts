import { keptHandOver } from '@/core/storage';
import type { GoodsName } from './products';

/** What is chosen in the order that is open, by its place among the products and their prices. */
export const chosenGoods = keptHandOver<{ goods: GoodsName; product: number; option: number }>('chosenGoods');
