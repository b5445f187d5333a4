import { wholeYuan } from '@/core/text/money';
import type { Change } from './api';

const deducted = 1;

/** How a change of the balance reads. */
export const changeText = ({ typeID, money }: Pick<Change, 'typeID' | 'money'>) =>
  (typeID === deducted
    ? { verb: '扣除', amount: `-${wholeYuan(money)}`, tone: 'orange' as const }
    : { verb: '获得', amount: `+${wholeYuan(money)}`, tone: 'green' as const });

