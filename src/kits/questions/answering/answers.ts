import { sameId, type ID } from '@/core/requests';
import { QuestionType, type Item, type Question } from '@/kits/questions/question/question';
import { isWaiting, joinLines, type Join, type Piece } from './pieces';

export interface ItemAnswer {
  /** The ids of the chosen options, in the options' order. */
  chosen: ID[];
  /** What was written, for each blank or sub-question. */
  parts: Piece[][];
}

export interface QuestionAnswer {
  id: ID;
  items: ItemAnswer[];
  /** The question is still to be loaded, and the platform has an answer to it. */
  isElsewhere?: boolean;
}

/** An answered exercise as the platforms take it and give it back. */
export interface AnswerEntry {
  exerciseID: ID;
  type: ID;
  items: {
    exerciseItemID: ID;
    type: ID;
    option?: ID[];
    answers?: { subjectiveID: ID; answer: string }[];
  }[];
}

/** Begins with what the question already carries as its answer. */
export const startAnswer = ({ id, items, unloaded }: Question): QuestionAnswer => ({
  id,
  ...(unloaded?.isAnswered && { isElsewhere: true }),
  items: items.map(({ isChoice, chosen, parts }) => ({
    chosen: isChoice ? [...chosen] : [],
    parts: parts.map(({ answer }) => (isChoice || !answer ? [] : [{ type: 'saved', text: answer }])),
  })),
});

export const allowsMany = ({ type }: Item) => type === QuestionType.multiple || type === QuestionType.double;

/** A tap on an option: the only choice, or one more or less where several may be chosen. */
export function choose(item: Item, answer: ItemAnswer, option: ID) {
  if (!allowsMany(item)) {
    answer.chosen = [option];
    return;
  }
  const wasChosen = answer.chosen.some((id) => sameId(id, option));
  answer.chosen = item.options
    .map(({ id }) => id)
    .filter((id) => (sameId(id, option) ? !wasChosen : answer.chosen.some((chosen) => sameId(chosen, id))));
}

export const hasAnswer = ({ chosen, parts }: ItemAnswer) => chosen.length > 0 || parts.some((pieces) => pieces.length > 0);

/** Every item has an answer. */
export const isComplete = ({ items, isElsewhere = false }: QuestionAnswer) => isElsewhere || (items.length > 0 && items.every(hasAnswer));

export const waitingPieces = (answers: QuestionAnswer[]) =>
  answers.flatMap(({ items }) => items.flatMap(({ parts }) => parts.flat())).filter(isWaiting);

/**
 * A question's answers in the platforms' form, or nothing where there are none. What is
 * not uploaded yet is left out.
 */
export function writeExercise(question: Question, answer: QuestionAnswer, join: Join = joinLines): AnswerEntry | undefined {
  const items = question.items.flatMap((item, index): AnswerEntry['items'] => {
    const { chosen = [], parts = [] } = answer.items[index] ?? {};
    const entry = { exerciseItemID: item.id, type: item.type };
    if (item.isChoice) return chosen.length ? [{ ...entry, option: [...chosen] }] : [];
    const answers = item.parts
      .map(({ id }, part) => ({ subjectiveID: id, answer: join((parts[part] ?? []).filter((piece) => !isWaiting(piece))) }))
      .filter(({ answer: text }) => text);
    return answers.length ? [{ ...entry, answers }] : [];
  });
  return items.length ? { exerciseID: question.id, type: question.type, items } : undefined;
}

/** The question with those answers on it, as if the platform had sent them along. */
export const withAnswers = <Q extends Question>(question: Q, entry?: Partial<AnswerEntry>): Q => ({
  ...question,
  items: question.items.map((item): Item => {
    const given = entry?.items?.find(({ exerciseItemID }) => sameId(exerciseItemID, item.id));
    const textOf = (id: ID) => given?.answers?.find(({ subjectiveID }) => sameId(subjectiveID, id))?.answer ?? '';
    return {
      ...item,
      isAnswered: given !== undefined,
      chosen: item.options.map(({ id }) => id).filter((id) => given?.option?.some((chosen) => sameId(chosen, id))),
      parts: item.parts.map((part) => ({ ...part, answer: textOf(part.id) })),
    };
  }),
});
