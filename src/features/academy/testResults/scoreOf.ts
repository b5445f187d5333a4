import type { Item } from '@/kits/questions/question/question';

/** What an answer got: 0 without one, undefined while nobody has scored it. A teacher's score of 0 gives way to the child's own. */
export function scoreOf({ isAnswered, isChoice, scores: { own, teacher, self } }: Item) {
  if (!isAnswered) return 0;
  if (isChoice) return own ?? 0;
  return teacher || (self ?? teacher);
}
