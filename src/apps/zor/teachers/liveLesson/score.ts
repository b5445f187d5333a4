import type { ID } from '@/core/requests';

const choices = [1, 6, 7, 8, 9];
const letters = 'ABCDEFGHIJK';

interface Option {
  id: ID;
  isRight?: string | number;
}

interface Part {
  type: number | string;
  /** The part's options and the student's answer. `myAnswer` holds option ids for a choice part, and texts for a written part. */
  question?: { options?: Option[]; myAnswer?: ID[] }[];
  /** True if the student chose exactly the right options. Set by `scoreExploration` on choice parts only. */
  isRight?: boolean;
  /** True if the student wrote something. Set by `scoreExploration` on written parts only. */
  isAnswer?: boolean;
}

/** The question of an in-class exploration, with a student's answer. */
export interface ExploredQuestion {
  id?: ID;
  text?: string;
  type?: number | string;
  item?: Part[];
  /** For each part, the letters of the options that the student chose. `rightAnswer` has the correct letters in the same form. */
  myAnswer?: string[][];
  rightAnswer?: string[][];
}

/** Returns the chosen and the correct letters of a choice part. */
function lettersIn({ question }: Part) {
  const { options = [], myAnswer = [] } = question?.[0] ?? {};
  const lettersOf = (isMeant: (option: Option) => boolean) =>
    options.flatMap((option, index) => (isMeant(option) ? (letters[index] ?? []) : []));
  return {
    chosen: lettersOf(({ id }) => myAnswer.map(String).includes(String(id))),
    right: lettersOf(({ isRight }) => String(isRight) === '1'),
    score: myAnswer.length ? 1 : 0,
  };
}

/**
 * Returns the student's score for the question: 2 correct, 1 answered, 0 unanswered. Only the last part counts. While the
 * question is open, unanswered written parts are skipped; if no part is left, `before` is returned.
 */
export function scoreExploration(
  question: ExploredQuestion,
  { isClosed, before }: { isClosed: boolean; before?: number },
) {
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
