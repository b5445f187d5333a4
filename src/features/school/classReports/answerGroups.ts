import { sameId, text, type ID } from '@/core/requests';
import { scoreText } from '@/kits/questions/marking/scores';
import { QuestionType, rightLetters, type Item, type Question } from '@/kits/questions/question/question';

/** One student's answer to an item. */
export interface GivenAnswer {
  name: string;
  /** The ids of the chosen options. */
  chosen: ID[];
  /** The answer's score; undefined until it has been scored. */
  score?: number;
  /** The written answer, as HTML. */
  text: string;
}

/** Returns a written answer as one HTML string, joining the texts of its fill-in blanks. */
export const markupOf = (answer: unknown) =>
  [answer ?? []]
    .flat()
    .map((part) => text(part))
    .join('；');

/** A group of students who chose the same option or scored in the same range. */
export interface AnswerGroup {
  title: string;
  /** True if this group chose the right option of a single-choice item. */
  isRight?: boolean;
  students: { name: string; answer?: string }[];
}

/** A question with the class's answers, grouped for each item. */
export interface ClassQuestion extends Question {
  /** The reference answer as HTML, if the platform gives one for the whole question. */
  reference: string;
  groups: AnswerGroup[][];
}

const names = (given: GivenAnswer[]) => given.map(({ name }) => ({ name }));

/** True if the student chose all the right options and no others. */
function isExact({ options }: Item, { chosen }: GivenAnswer) {
  const right = options.filter((option) => option.isRight);
  return chosen.length === right.length && right.every(({ id }) => chosen.some((one) => sameId(one, id)));
}

function choiceGroups(
  item: Item,
  given: GivenAnswer[],
  isRight: (item: Item, given: GivenAnswer) => boolean,
): AnswerGroup[] {
  const hasSeveral = item.type === QuestionType.multiple || item.type === QuestionType.double;
  const byOption = item.options.map((option) => ({
    title: `选了${option.letter}`,
    isRight: option.isRight && !hasSeveral,
    students: names(given.filter(({ chosen }) => chosen.some((one) => sameId(one, option.id)))),
  }));
  if (!hasSeveral) return byOption;
  return [
    ...byOption,
    { title: `正确答案${rightLetters(item)}`, students: names(given.filter((one) => isRight(item, one))) },
  ];
}

function writtenGroups({ scores: { full = 0 } }: Item, given: GivenAnswer[]): AnswerGroup[] {
  const group = (title: string, belongs: (score?: number) => boolean) => ({
    title,
    students: given.filter(({ score }) => belongs(score)).map(({ name, text }) => ({ name, answer: text })),
  });
  return [
    group('未评分的人', (score) => score === undefined),
    group('被评为0分的人', (score) => score === 0),
    group('被评为部分答对', (score) => score !== undefined && score > 0 && score < full),
    group(`被评为全对${scoreText(full)}分`, (score) => Boolean(score) && score! >= full),
  ];
}

/**
 * Groups a class's answers to one item. Choice items are grouped by chosen option, written
 * items by score. `absent` lists the students who did not answer.
 */
export function answerGroups(item: Item, given: GivenAnswer[], absent: string[], isRight = isExact): AnswerGroup[] {
  return [
    ...(item.isChoice ? choiceGroups(item, given, isRight) : writtenGroups(item, given)),
    ...(absent.length ? [{ title: '未做', students: absent.map((name) => ({ name })) }] : []),
  ];
}
