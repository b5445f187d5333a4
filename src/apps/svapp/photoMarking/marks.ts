import { QuestionType } from '@/kits/questions/question/question';
import type { CardLook } from '@/kits/questions/question/cardLook';
import type { MarkedExercise } from './api';

const looks: Record<number, CardLook> = { 1: 'right', 2: 'wrong', 3: 'unanswered' };
const written = [QuestionType.fillIn, QuestionType.answer, QuestionType.comprehensive];

/** How an exercise of a marked paper stands. Once the paper is saved, what was left open is worth nothing. */
export function lookOf({ type, status, self, score, tscore }: MarkedExercise, isSaved: boolean): CardLook {
  if (isSaved && status === 3) return 'wrong';
  if (status || !written.includes(type)) return looks[status] ?? 'wrong';
  if (!self && tscore === undefined) return isSaved ? 'wrong' : 'unscored';
  return (tscore ?? score) > 0 ? 'scored' : 'wrong';
}
