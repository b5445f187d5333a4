/**
 * Returns a sentence that says how much better or worse a practice was than the previous one.
 * Returns an empty string if there was no previous practice or no change.
 */
export function changeText({ studyStatus, proportion }: { studyStatus?: number; proportion: number }) {
  if (proportion < 0.05) return '';
  const points = `${proportion.toFixed(1)}%`;
  if (studyStatus === 1) return `比上一次练习提升了${points}，继续保持!`;
  return studyStatus === 0 ? `比上一次练习下降了${points}，继续加油!` : '';
}
