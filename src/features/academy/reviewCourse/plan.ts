/** What a diagnosis recommends, and how much of it is done. */
export interface PlanFigures {
  /** Lectures. */
  weikeTotal: number;
  weikePass: number;
  /** Weak topics. */
  topics: number;
  scheduleFin: number;
}

/** The progress in percent, with one decimal: lectures count for 40 %, topics for 60 %; one kind alone for all. */
export function planProgress({ weikeTotal, weikePass, topics, scheduleFin }: PlanFigures) {
  const lectures = weikeTotal && (100 * weikePass / weikeTotal) * (topics ? 0.4 : 1);
  const learnt = topics && (100 * scheduleFin / topics) * (weikeTotal ? 0.6 : 1);
  return Math.round((lectures + learnt) * 10) / 10;
}

/** In percent, with one decimal; 0 of nothing. */
export const shareOf = (done: number, total: number) => (total ? Math.round((1000 * done) / total) / 10 : 0);

/** A pupil's plan is done with every lecture and every weak topic that it has, if it has any. */
export const isPlanDone = ({ weikePass, weikeTotal, schedulePass, topics }: { weikePass: number; weikeTotal: number; schedulePass: number; topics: number }) =>
  weikeTotal + topics > 0 && weikePass >= weikeTotal && schedulePass >= topics;

const steps = ['L1 → L2', 'L2 → L3', 'L3 → L4', 'L4 → L5', 'L5 → 继续保持'];

/** The level to reach next, by the score rate of the diagnosis. */
export function targetOf(rate: number) {
  if (rate === 100) return 'L5 → L5';
  return rate < 0 ? '' : steps[Math.min(Math.floor(rate / 20), 4)];
}
