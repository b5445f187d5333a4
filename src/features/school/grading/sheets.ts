import type { ID } from '@/core/requests';

/** A student's answer to one item of a question. */
export interface SheetAnswer {
  /** The stored answer's id; without one there is nothing to score. */
  id?: ID;
  /** The item's number if the question has several items, else empty. */
  label: string;
  /** The answer as HTML: text, images, recordings. */
  text: string;
  /** Set for choice items, which the platform marks automatically. */
  choice?: { letters: string; isRight: boolean };
  full: number;
  /** The teacher's score; 0 counts as scored. */
  score?: number;
  /** The teacher's comment, as HTML. */
  comment: string;
  /** True if the answer is flagged as abnormal, to be reviewed and scored later. */
  isAside?: boolean;
  /** True if the answer needs a score even when it is empty. */
  isDue?: boolean;
}

/** One student's answers to a question, or to several that are marked together. */
export interface Sheet {
  name: string;
  /** Shown above the answers instead of `name`. */
  heading?: string;
  answers: SheetAnswer[];
}

/** True if the answer still needs a score: it is written, unscored and not flagged as abnormal. An empty answer counts only if `isDue`. */
export const isOpen = ({ id, text, choice, score, isAside, isDue }: SheetAnswer) =>
  !choice && id !== undefined && (text !== '' || Boolean(isDue)) && score === undefined && !isAside;

export const waits = ({ answers }: Sheet) => answers.some(isOpen);

/** Sorts unscored sheets first, so that the next sheet to score is always the next page and the one just scored is one swipe back. */
export const inGradingOrder = (sheets: Sheet[]) => [...sheets.filter(waits), ...sheets.filter((sheet) => !waits(sheet))];
