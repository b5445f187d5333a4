import { sameId, type ID } from '@/core/requests';

export const enum QuestionType { single = 1, fillIn, answer, comprehensive, multiple = 6, judgement, cloze, double }

export const typeNames: Record<number, string> = {
  1: '单选题', 2: '填空题', 3: '问答题', 4: '综合题', 6: '多选题', 7: '判断题', 8: '完形填空', 9: '双选题',
};

export interface Option {
  id: ID;
  text: string;
  /** By its place in the list, also where an option before it has no text. */
  letter: string;
  isRight: boolean;
}

/** What part of an answer is worth. */
interface ScoringPoint {
  id?: ID;
  text: string;
  score: number;
  isSelected: boolean;
}

/** A blank or a sub-question that is answered in writing. */
export interface Part {
  id: ID;
  /** Where the platform tells it: 1 a choice, 2 written, 3 written with scoring points. */
  type?: number;
  reference: string;
  /** As markup: text, pictures, recordings. */
  answer: string;
  points: ScoringPoint[];
}

interface Video {
  name: string;
  /** Above it while it plays. */
  title: string;
  url: string;
  /** In seconds. */
  duration?: number;
}

export interface Help {
  title: string;
  text: string;
  videos: Video[];
}

/** What an answer got. A score of 0 is one; without a score the field is undefined. */
export interface Scores {
  full?: number;
  /** By the platform's own record. */
  own?: number;
  /** By a teacher who went over it again. */
  teacher?: number;
  /** By the reader of answer sheets. */
  system?: number;
  self?: number;
}

/** One part of a question, answered on its own. */
export interface Item {
  id: ID;
  type: QuestionType;
  /** Answered by choosing; all else is answered in writing. */
  isChoice: boolean;
  text: string;
  exerNo: string;
  options: Option[];
  /** The ids of the chosen options. */
  chosen: ID[];
  parts: Part[];
  isAnswered: boolean;
  /** It was answered before, and the platform no longer says how. */
  isUntold?: true;
  /** The stored answer's id. */
  answerID?: ID;
  scores: Scores;
  /** A teacher's comment, as markup. */
  comment: string;
  help: Help[];
}

/** An exercise of any platform: its stem and one or more items. */
export interface Question {
  id: ID;
  type: QuestionType;
  /** Its kind in the paper's own words. */
  kind: string;
  stem: string;
  exerNo: string;
  /** The paper numbers its items instead of the question. */
  numbersItems: boolean;
  isFavorite: boolean;
  contentID?: ID;
  subject?: ID;
  /** What teachers say to an answer, from the poorest to the best. */
  coachingTexts?: string[];
  /** Without items as long as it is `unloaded`. */
  items: Item[];
  /** Only its place in the paper is known yet, and whether it has been answered. */
  unloaded?: { isAnswered: boolean };
}

const letters = 'ABCDEFGHIJK';
export const optionLetter = (position: number) => letters[position] ?? '';

/** The letters of those options, in their order. */
const lettersOf = ({ options }: Item, isMeant: (option: Option) => boolean) =>
  options.filter(isMeant).map(({ letter }) => letter).join('');

export const chosenLetters = (item: Item) => lettersOf(item, ({ id }) => item.chosen.some((chosen) => sameId(chosen, id)));
export const rightLetters = (item: Item) => lettersOf(item, ({ isRight }) => isRight);
export const isRight = (item: Item) => chosenLetters(item) === rightLetters(item);

/** The whole answer is one picture, as scanned sheets give it: it fills no blanks one by one. */
export const isScanned = ({ parts: [first, ...others] }: Item) =>
  /^\s*<img\b[^>]*>\s*$/i.test(first?.answer ?? '') && others.every(({ answer }) => answer === '');

/** How an option of a scanned sheet looks: chosen, or in doubt where more are marked than were due. */
export function arrayContain(option: ID, chosen: ID[], type: ID): 'chosen' | 'doubtful' | undefined {
  if (!chosen.some((id) => sameId(id, option))) return undefined;
  const due = { [QuestionType.multiple]: Infinity, [QuestionType.double]: 2 }[Number(type)] ?? 1;
  return chosen.length > due ? 'doubtful' : 'chosen';
}
