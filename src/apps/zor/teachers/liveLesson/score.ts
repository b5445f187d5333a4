import type { ID } from '@/core/requests';

const choices = [1, 6, 7, 8, 9];
const letters = 'ABCDEFGHIJK';

interface Option {
  id: ID;
  isRight?: string | number;
}

interface Part {
  type: number | string;
  /** `myAnswer`: ids of options, or texts. */
  question?: { options?: Option[]; myAnswer?: ID[] }[];
  /** Of a choice, once it is scored. */
  isRight?: boolean;
  /** Of an answer in writing. */
  isAnswer?: boolean;
}

/** A question that the class explores, with a student's answer. */
export interface ExploredQuestion {
  id?: ID;
  text?: string;
  type?: number | string;
  item?: Part[];
  /** For each part the letters that were chosen, and those that are right. */
  myAnswer?: string[][];
  rightAnswer?: string[][];
}

/** The options of a choice that were chosen, and those that are right. */
function lettersIn({ question }: Part) {
  const { options = [], myAnswer = [] } = question?.[0] ?? {};
  const lettersOf = (isMeant: (option: Option) => boolean) => options.flatMap((option, index) => (isMeant(option) ? letters[index] ?? [] : []));
  return {
    chosen: lettersOf(({ id }) => myAnswer.map(String).includes(String(id))),
    right: lettersOf(({ isRight }) => String(isRight) === '1'),
    score: myAnswer.length ? 1 : 0,
  };
}

/**
 * Marks an answer: 2 right, 1 answered, 0 not answered, as its last part decides. While the
 * question is open, a part in writing without an answer leaves the score as it was.
 */
export function scoreExploration(question: ExploredQuestion, { isClosed, before }: { isClosed: boolean; before?: number }) {
  let score = isClosed ? 0 : before;
  question.myAnswer = [];
  question.rightAnswer = [];
  for (const part of question.item ?? []) {
    const isChoice = choices.includes(Number(part.type));
    const found = isChoice ? lettersIn(part) : { chosen: [], right: [], score: 0 };
    question.myAnswer.push(found.chosen);
    question.rightAnswer.push(found.right);
    if (isChoice) {
      part.isRight = found.chosen.length > 0 && found.chosen.join() === found.right.join();
      score = part.isRight ? 2 : found.score;
    } else {
      part.isAnswer = part.question?.some(({ myAnswer }) => myAnswer?.some(Boolean)) ?? false;
      if (part.isAnswer) score = 1;
      else if (isClosed) score = 0;
    }
  }
  return score;
}
