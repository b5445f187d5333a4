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
  /** Set on a choice part once it is scored. */
  isRight?: boolean;
  /** Set on a written part: true if it was answered. */
  isAnswer?: boolean;
}

/** The question of an in-class exploration, with a student's answer. */
export interface ExploredQuestion {
  id?: ID;
  text?: string;
  type?: number | string;
  item?: Part[];
  /** For each part, the chosen letters and the correct letters. */
  myAnswer?: string[][];
  rightAnswer?: string[][];
}

/** Returns the chosen and the correct letters of a choice part. */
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
 * Scores an answer by its last part: 2 correct, 1 answered, 0 unanswered. While the question
 * is still open, an unanswered written part leaves the score unchanged.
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
