import type { Item, Question } from '@/kits/questions/question/question';

/**
 * Highest score, in percent of full marks, for which each of the first three
 * feedback texts is shown. Higher scores get the fourth text.
 */
const steps = [25, 50, 75];

/** Picks the feedback for an item's score. The server sends four texts, ordered from the poorest answer to the best. */
export function wordsFor({ coachingTexts = [] }: Question, { scores }: Item) {
  const { own = 0, full } = scores;
  const rate = own && full ? Math.trunc((own / full) * 100) : own && 100;
  const step = steps.findIndex((limit) => rate <= limit);
  return coachingTexts.at(step) || '暂无教师点拨';
}
