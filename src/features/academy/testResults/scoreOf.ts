import { judgement } from '@/kits/questions/marking/scores';
import type { Item } from '@/kits/questions/question/question';

/**
 * Returns an answer's score: 0 if unanswered, undefined if not scored yet. If the
 * teacher's score is 0, the pupil's self-score is used instead.
 */
export function scoreOf({ isAnswered, isChoice, scores: { own, teacher, self } }: Item) {
  if (!isAnswered) return 0;
  if (isChoice) return own ?? 0;
  return teacher || (self ?? teacher);
}

/** True if the pupil still has to score this written answer. */
export const isUnscored = ({ isAnswered, isChoice, scores }: Item) => isAnswered && !isChoice && !judgement(scores);
