import { sameId, type ID } from '@/core/requests';
import { QuestionType, type Item, type Question } from '@/kits/questions/question/question';
import { needsUpload, joinLines, type Join, type Piece } from './pieces';

export interface ItemAnswer {
  /** The ids of the chosen options, in the options' order. */
  chosen: ID[];
  /** The written pieces, one list for each blank or sub-question. */
  parts: Piece[][];
}

export interface QuestionAnswer {
  id: ID;
  items: ItemAnswer[];
  /** True if the question isn't loaded yet and the platform already has an answer to it. */
  isElsewhere?: boolean;
}

/** An answered exercise in the format that the platforms accept and return. */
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

/** Creates the editable answer to a question, prefilled with the answer that the question came with. */
export const startAnswer = ({ id, items, unloaded }: Question): QuestionAnswer => ({
  id,
  ...(unloaded?.isAnswered && { isElsewhere: true }),
  items: items.map(({ isChoice, chosen, parts }) => ({
    chosen: isChoice ? [...chosen] : [],
    parts: parts.map(({ answer }) => (isChoice || !answer ? [] : [{ type: 'saved', text: answer }])),
  })),
});

export const allowsMany = ({ type }: Item) => type === QuestionType.multiple || type === QuestionType.double;

/** Handles a tap on an option: replaces the choice, or toggles the option if several may be chosen. */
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

export const hasAnswer = ({ chosen, parts }: ItemAnswer) =>
  chosen.length > 0 || parts.some((pieces) => pieces.length > 0);

/** True if every item has an answer. */
export const isComplete = ({ items, isElsewhere = false }: QuestionAnswer) =>
  isElsewhere || (items.length > 0 && items.every(hasAnswer));

export const piecesToUpload = (answers: QuestionAnswer[]) =>
  answers.flatMap(({ items }) => items.flatMap(({ parts }) => parts.flat())).filter(needsUpload);

/**
 * Converts a question's answers to the platforms' format; returns undefined if
 * there are none. Pieces that aren't uploaded yet are left out.
 */
export function writeExercise(
  question: Question,
  answer: QuestionAnswer,
  join: Join = joinLines,
): AnswerEntry | undefined {
  const items = question.items.flatMap((item, index): AnswerEntry['items'] => {
    const { chosen = [], parts = [] } = answer.items[index] ?? {};
    const entry = { exerciseItemID: item.id, type: item.type };
    if (item.isChoice) return chosen.length ? [{ ...entry, option: [...chosen] }] : [];
    const answers = item.parts
      .map(({ id }, part) => ({
        subjectiveID: id,
        answer: join((parts[part] ?? []).filter((piece) => !needsUpload(piece))),
      }))
      .filter(({ answer: text }) => text);
    return answers.length ? [{ ...entry, answers }] : [];
  });
  return items.length ? { exerciseID: question.id, type: question.type, items } : undefined;
}

/**
 * Returns a copy of the question with the answers from `entry` filled in, as if
 * the platform had returned the question already answered.
 */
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
