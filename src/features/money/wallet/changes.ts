import { wholeYuan } from '@/core/text/money';
import type { BalanceChange } from './api';

const deducted = 1;

/** Returns the verb, signed amount and colour for displaying a balance change. */
export const changeText = ({ typeID, money }: Pick<BalanceChange, 'typeID' | 'money'>) =>
  typeID === deducted
    ? { verb: '扣除', amount: `-${wholeYuan(money)}`, tone: 'orange' as const }
    : { verb: '获得', amount: `+${wholeYuan(money)}`, tone: 'green' as const };
