import { flag, id, listOf, number, shape, text } from '@/core/requests';

const choices = [1, 6, 7, 8, 9];
const letters = 'ABCDEFGHIJK';

/** A question that the class explores, with a student's answer: ids of options, or texts. */
const exploredQuestion = shape({
  item: listOf(shape({ type: number, question: listOf(shape({ options: listOf(shape({ id, isRight: flag })), myAnswer: listOf(text) })) })),
});

export interface ExplorationScore {
  /** 2 right, 1 answered, 0 not answered: the last part decides. */
  score: number;
  /** For each part the letters that were chosen, and those that are right. */
  chosen: string[];
  right: string[];
}

/**
 * What a student gets for an exploration. While the question is open, a part in writing
 * that has no answer yet leaves the score before it.
 */
export function scoreExploration(question: unknown, { isClosed, before = 0 }: { isClosed: boolean; before?: number }): ExplorationScore {
  const { item: parts } = exploredQuestion(question);
  const result: ExplorationScore = { score: isClosed ? 0 : before, chosen: [], right: [] };
  for (const { type, question: questions } of parts) {
    if (!choices.includes(type)) {
      result.chosen.push('');
      result.right.push('');
      if (questions.some(({ myAnswer }) => myAnswer.some(Boolean))) result.score = 1;
      else if (isClosed) result.score = 0;
      continue;
    }
    const { options = [], myAnswer = [] } = questions[0] ?? {};
    const lettersOf = (isMeant: (option: (typeof options)[number]) => boolean) => options.map((option, index) => (isMeant(option) ? letters[index] : '')).join('');
    const right = lettersOf((option) => option.isRight);
    const chosen = lettersOf((option) => myAnswer.includes(String(option.id)));
    result.chosen.push(chosen);
    result.right.push(right);
    if (chosen && chosen === right) result.score = 2;
    else result.score = myAnswer.length ? 1 : 0;
  }
  return result;
}
