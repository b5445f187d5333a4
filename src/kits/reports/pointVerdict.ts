import { bandOf, typeBands } from './bands';

/** How a pupil stands in a knowledge point after practising it, and by how many per cent that is better or worse than before. */
export function pointVerdict(rate: number, change?: { isBetter: boolean; by: number }) {
  const verdict = `考点${bandOf(rate, typeBands).name}`;
  // Less would read "0.0%".
  if (!change || change.by < 0.05) return verdict;
  const [direction, wish] = change.isBetter ? ['提升了', '继续保持！'] : ['降低了', '继续加油！'];
  return `${verdict}，比上一次练习${direction}${change.by.toFixed(1)}%，${wish}`;
}
