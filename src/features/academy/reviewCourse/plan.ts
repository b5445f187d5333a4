/** Counts of the lectures and topics that a diagnosis recommends, and of those finished. */
export interface PlanFigures {
  /** Number of recommended lectures. `weikePass` counts those that were watched. */
  weikeTotal: number;
  weikePass: number;
  /** Number of weak topics. `scheduleFin` counts those that were finished. */
  topics: number;
  scheduleFin: number;
}

/**
 * Returns the plan's progress in percent, with one decimal. Lectures make up 40 % and topics 60
 * %. If the plan has only lectures or only topics, they make up 100 %.
 */
export function planProgress({ weikeTotal, weikePass, topics, scheduleFin }: PlanFigures) {
  const lectures = weikeTotal && ((100 * weikePass) / weikeTotal) * (topics ? 0.4 : 1);
  const learnt = topics && ((100 * scheduleFin) / topics) * (weikeTotal ? 0.6 : 1);
  return Math.round((lectures + learnt) * 10) / 10;
}

/** Returns `done` as a percentage of `total`, with one decimal; 0 if `total` is 0. */
export const shareOf = (done: number, total: number) => (total ? Math.round((1000 * done) / total) / 10 : 0);

/** True if all lectures and weak topics of the plan are done. An empty plan is never done. */
export const isPlanDone = ({
  weikePass,
  weikeTotal,
  schedulePass,
  topics,
}: {
  weikePass: number;
  weikeTotal: number;
  schedulePass: number;
  topics: number;
}) => weikeTotal + topics > 0 && weikePass >= weikeTotal && schedulePass >= topics;

const steps = ['L1 → L2', 'L2 → L3', 'L3 → L4', 'L4 → L5', 'L5 → 继续保持'];

/** Returns the target label, such as "L2 → L3" (current and next level), for the score rate of the diagnostic test. */
export function targetOf(rate: number) {
  if (rate === 100) return 'L5 → L5';
  return rate < 0 ? '' : steps[Math.min(Math.floor(rate / 20), 4)];
}
