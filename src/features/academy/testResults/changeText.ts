/** How much better or worse a practice went than the one before; nothing where there was none, or it went alike. */
export function changeText({ studyStatus, proportion }: { studyStatus?: number; proportion: number }) {
  if (proportion < 0.05) return '';
  const points = `${proportion.toFixed(1)}%`;
  if (studyStatus === 1) return `比上一次练习提升了${points}，继续保持!`;
  return studyStatus === 0 ? `比上一次练习下降了${points}，继续加油!` : '';
}
