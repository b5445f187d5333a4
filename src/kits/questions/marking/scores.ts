import type { Item, Scores } from '@/kits/questions/question/question';

/** What an answer got, and by whose judgement; the last one to look at it counts. Undefined: nobody has scored it yet. */
export function judgement({ teacher, system, self }: Scores) {
  if (teacher !== undefined) return { label: '复评分', score: teacher };
  if (system !== undefined) return { label: '系统评分', score: system };
  return self === undefined ? undefined : { label: '自评分', score: self };
}

/** A score with half a point at most, as people write it. */
export const showScore = (score = 0) => String(Math.round(score * 10) / 10);

export const pointsOf = ({ parts }: Item) => parts.flatMap(({ points }) => points);

/** What the chosen scoring points add to a score: of each only its whole part. */
export const wholePoints = (item: Item) =>
  pointsOf(item).reduce((sum, { isSelected, score }) => sum + (isSelected ? Math.trunc(score) : 0), 0);

/** The keys of the score keypad as one text; ".5" is a single key and always the last. */
export const keypad = {
  scoreOf: (keys: string) => (keys ? Number(keys) : undefined),
  /** Undefined where the score would go beyond the full marks. */
  press(keys: string, key: string, full: number) {
    if (keys.endsWith('.5')) return keys;
    return Number(keys + key) > full ? undefined : keys + key;
  },
  erase(keys: string) {
    const rest = keys.slice(0, keys.endsWith('.5') ? -2 : -1);
    return Number(rest) ? rest : '';
  },
};
