import { QuestionType } from '@/kits/questions/question/question';
import type { CardLook } from '@/kits/questions/question/cardLook';
import type { MarkedExercise } from './api';

const looks: Record<number, CardLook> = { 1: 'right', 2: 'wrong', 3: 'unanswered' };
const written = [QuestionType.fillIn, QuestionType.answer, QuestionType.comprehensive];

/** Returns the mark to show for an exercise. Once the paper is saved, unanswered and unscored exercises count as wrong. */
export function lookOf({ type, status, self, score, tscore }: MarkedExercise, isSaved: boolean): CardLook {
  if (isSaved && status === 3) return 'wrong';
  if (status || !written.includes(type)) return looks[status] ?? 'wrong';
  if (!self && tscore === undefined) return isSaved ? 'wrong' : 'unscored';
  return (tscore ?? score) > 0 ? 'scored' : 'wrong';
}
