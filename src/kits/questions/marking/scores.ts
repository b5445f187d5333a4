import type { Item, Scores } from '@/kits/questions/question/question';

/**
 * Returns the score that counts, with its label. The teacher's score comes first, then the
 * system's, then the pupil's self-score. Returns undefined if there is no score.
 */
export function judgement({ teacher, system, self }: Scores) {
  if (teacher !== undefined) return { label: '复评分', score: teacher };
  if (system !== undefined) return { label: '系统评分', score: system };
  return self === undefined ? undefined : { label: '自评分', score: self };
}

/** Formats a score with at most one decimal. */
export const scoreText = (score = 0) => String(Math.round(score * 10) / 10);

export const scoringPointsOf = ({ parts }: Item) => parts.flatMap(({ points }) => points);

/** True if the answer can be scored by ticking scoring points. If any of its parts has none, it is scored as a whole. */
export const isScoredByPoints = ({ parts }: Item) => parts.length > 0 && parts.every(({ points }) => points.length > 0);

/** Sums the ticked scoring points, counting only the integer part of each. */
export const wholePoints = (item: Item) =>
  scoringPointsOf(item).reduce((sum, { isSelected, score }) => sum + (isSelected ? Math.trunc(score) : 0), 0);

/** Keypad logic. The pressed keys are held as one string; ".5" is a single key and always comes last. */
export const keypad = {
  scoreOf: (keys: string) => (keys ? Number(keys) : undefined),
  /** Appends a key. Returns undefined if the score would exceed the full marks. */
  press(keys: string, key: string, full: number) {
    if (keys.endsWith('.5')) return keys;
    return Number(keys + key) > full ? undefined : keys + key;
  },
  erase(keys: string) {
    const rest = keys.slice(0, keys.endsWith('.5') ? -2 : -1);
    return Number(rest) ? rest : '';
  },
};
