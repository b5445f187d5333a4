import { bandOf, masteredOrNot } from './bands';

/**
 * Returns a sentence that says whether a practised knowledge point is mastered,
 * and how much the rate has changed since the last practice.
 */
export function pointVerdict(rate: number, change?: { isBetter: boolean; by: number }) {
  const verdict = `考点${bandOf(rate, masteredOrNot).name}`;
  // Omit a change below 0.05, because it would be shown as "0.0%".
  if (!change || change.by < 0.05) return verdict;
  const [direction, wish] = change.isBetter ? ['提升了', '继续保持！'] : ['降低了', '继续加油！'];
  return `${verdict}，比上一次练习${direction}${change.by.toFixed(1)}%，${wish}`;
}
