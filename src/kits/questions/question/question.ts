import { useAppProfile } from '@/core/profile';
import { sameId, type ID } from '@/core/requests';

export const enum QuestionType {
  single = 1,
  fillIn,
  answer,
  comprehensive,
  multiple = 6,
  judgement,
  cloze,
  double,
}

export const typeNames: Record<number, string> = {
  1: '单选题',
  2: '填空题',
  3: '问答题',
  4: '综合题',
  6: '多选题',
  7: '判断题',
  8: '完形填空',
  9: '双选题',
};

/** Returns an item's type as a label such as 【多选题】, or an empty string in apps that don't show it. */
export const typeLabel = ({ type }: Item) =>
  useAppProfile().labelsItemKinds && typeNames[type] ? `【${typeNames[type]}】` : '';

export interface AnswerOption {
  id: ID;
  text: string;
  /** "A", "B" and so on, by position. Options without text get a letter too. */
  letter: string;
  isRight: boolean;
}

/** One scoring criterion of a written answer, with its marks. */
interface ScoringPoint {
  id?: ID;
  text: string;
  score: number;
  isSelected: boolean;
}

/** One blank or sub-question of an item. */
export interface Part {
  id: ID;
  /** 1 choice, 2 written, 3 written with scoring points. Not every platform sends it. */
  type?: number;
  reference: string;
  /** The pupil's answer as HTML: text, images, recordings. */
  answer: string;
  points: ScoringPoint[];
}

interface Video {
  name: string;
  /** Title shown in the player. */
  title: string;
  url: string;
  /** Length of the video, in seconds. */
  duration?: number;
}

export interface Help {
  title: string;
  text: string;
  videos: Video[];
}

/** An answer's scores. 0 is a real score; a missing score is undefined. */
export interface Scores {
  full?: number;
  /** The score that the pupil got, according to the platform (`myscore`). */
  own?: number;
  /** The score given by a teacher on review. */
  teacher?: number;
  /** The score given by the answer sheet scanner. */
  system?: number;
  self?: number;
}

/** One part of a question, answered on its own. */
export interface Item {
  id: ID;
  type: QuestionType;
  /** True if answered by choosing options, false if answered in writing. */
  isChoice: boolean;
  text: string;
  exerNo: string;
  options: AnswerOption[];
  /** The ids of the chosen options. */
  chosen: ID[];
  parts: Part[];
  isAnswered: boolean;
  /** True if the item was answered earlier but the platform no longer returns the answer. */
  isAnswerUnknown?: true;
  /** The stored answer's id. */
  answerID?: ID;
  scores: Scores;
  /** A teacher's comment, as HTML. */
  comment: string;
  help: Help[];
}

/** An exercise of any platform: its stem and one or more items. */
export interface Question {
  id: ID;
  type: QuestionType;
  /** The question type's name as printed in the paper. */
  kind: string;
  stem: string;
  exerNo: string;
  /** True if the paper numbers the question's items instead of the question. */
  numbersItems: boolean;
  isFavorite: boolean;
  contentID?: ID;
  subject?: ID;
  /** Teachers' prepared feedback texts, one per level of result, from worst to best. */
  coachingTexts?: string[];
  /** The question's items. Empty while the question is only a placeholder (see `unloaded`). */
  items: Item[];
  /** Set while the question is only a placeholder: just its position and whether it was answered are known. */
  unloaded?: { isAnswered: boolean };
}

const letters = 'ABCDEFGHIJK';
export const optionLetter = (position: number) => letters[position] ?? '';

/** Returns the letters of the matching options, in option order. */
const lettersOf = ({ options }: Item, isMeant: (option: AnswerOption) => boolean) =>
  options
    .filter(isMeant)
    .map(({ letter }) => letter)
    .join('');

export const chosenLetters = (item: Item) =>
  lettersOf(item, ({ id }) => item.chosen.some((chosen) => sameId(chosen, id)));
export const rightLetters = (item: Item) => lettersOf(item, ({ isRight }) => isRight);
export const isRight = (item: Item) => chosenLetters(item) === rightLetters(item);
export const hasOnlyChoices = ({ items }: Question) => items.every(({ isChoice }) => isChoice);

/** True if the item's whole answer is an image or, in some apps, several, as from a scanned answer sheet, rather than one answer per blank. */
export const isScanned = ({ parts: [first, ...others] }: Item) =>
  (useAppProfile().joinsScans ? /^\s*(<img\b[^>]*>\s*)+$/i : /^\s*<img\b[^>]*>\s*$/i).test(first?.answer ?? '') &&
  others.every(({ answer }) => answer === '');

/**
 * Returns the style of an option on a scanned answer sheet. A chosen option is `'chosen'`, or `'doubtful'` if
 * the pupil chose more options than the question type allows. Other options get undefined.
 */
export function arrayContain(option: ID, chosen: ID[], type: ID): 'chosen' | 'doubtful' | undefined {
  if (!chosen.some((id) => sameId(id, option))) return undefined;
  const due = { [QuestionType.multiple]: Infinity, [QuestionType.double]: 2 }[Number(type)] ?? 1;
  return chosen.length > due ? 'doubtful' : 'chosen';
}
