import { sameId, type ID } from '@/core/requests';
import { keptHandOver } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/** The result opened last: the child's record of the paper, how many questions that has, and their numbers by the ids of the exercises. */
export const openedResult = keptHandOver<{ aeid?: ID; total: number; numbers: Partial<Record<string, string>> }>('openedResult');

interface Place {
  index: number;
  total: number;
  /** The questions come from one paper, whose numbers they carry. */
  isPaper?: boolean;
}

/** "第3题，共12题": the number of the opened result, else the printed one, else the place in the list. */
export function questionTitle(aeid: ID | undefined, question: Question | undefined, { index, total, isPaper = true }: Place) {
  const result = sameId(openedResult.value?.aeid, aeid) ? openedResult.value : undefined;
  const number = question && (result?.numbers[String(question.id)] || (isPaper && question.exerNo));
  return `第${number || index + 1}题，共${result?.total ?? total}题`;
}
