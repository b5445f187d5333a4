import type { ID } from '@/core/requests';

/** A student's answer to one item of a question. */
export interface SheetAnswer {
  /** Id of the answer on the server (`aexid`). If it is undefined, there is nothing to score. */
  id?: ID;
  /** The item's number if the question has several items, else empty. */
  label: string;
  /** The answer as HTML: text, images, recordings. */
  text: string;
  /** The chosen letters and whether they are right. Set only for choice items, which the platform marks automatically. */
  choice?: { letters: string; isRight: boolean };
  full: number;
  /** The teacher's score; undefined until scored. 0 is a valid score. */
  score?: number;
  /** The teacher's comment, as HTML. */
  comment: string;
  /** True if the answer is flagged as abnormal, to be reviewed and scored later. */
  isAside?: boolean;
  /** True if the answer needs a score even when it is empty. */
  isDue?: boolean;
}

/** One student's answers to a question, or to several questions that are marked together. */
export interface Sheet {
  name: string;
  /** Shown above the answers instead of `name`. */
  heading?: string;
  answers: SheetAnswer[];
}

/**
 * True if the answer still needs a score from the teacher. Choice items and answers flagged as
 * abnormal never do. An empty answer needs one only if `isDue` is set.
 */
export const needsScore = ({ id, text, choice, score, isAside, isDue }: SheetAnswer) =>
  !choice && id !== undefined && (text !== '' || Boolean(isDue)) && score === undefined && !isAside;

export const hasUnscored = ({ answers }: Sheet) => answers.some(needsScore);

/**
 * Puts the sheets that still need a score first. The teacher then always moves forward by
 * one sheet, and can swipe back once to see the sheet just scored.
 */
export const inGradingOrder = (sheets: Sheet[]) => [
  ...sheets.filter(hasUnscored),
  ...sheets.filter((sheet) => !hasUnscored(sheet)),
];
