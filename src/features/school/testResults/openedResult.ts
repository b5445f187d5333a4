import { sameId, type ID } from '@/core/requests';
import { storedNextScreenData } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/** The last opened result: its `aeid`, its number of questions, and the question numbers by exercise id. */
export const openedResult = storedNextScreenData<{
  aeid?: ID;
  total: number;
  numbers: Partial<Record<string, string>>;
}>('openedResult');

interface Place {
  index: number;
  total: number;
  /** True if all questions come from one paper, so that their printed numbers apply. */
  isPaper?: boolean;
}

/**
 * Returns a title like "第3题，共12题". The number comes from `openedResult` if possible. Otherwise it is
 * the question's printed number or, failing that, its position in the list.
 */
export function questionTitle(
  aeid: ID | undefined,
  question: Question | undefined,
  { index, total, isPaper = true }: Place,
) {
  const result = sameId(openedResult.value?.aeid, aeid) ? openedResult.value : undefined;
  const number = question && (result?.numbers[String(question.id)] || (isPaper && question.exerNo));
  return `第${number || index + 1}题，共${result?.total ?? total}题`;
}
