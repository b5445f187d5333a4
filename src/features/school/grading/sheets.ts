import type { ID } from '@/core/requests';

/** What a student gave for one item of a question. */
export interface SheetAnswer {
  /** The stored answer's id; without one there is nothing to score. */
  id?: ID;
  /** Its number, where a question has several items. */
  label: string;
  /** As markup: text, pictures, recordings. */
  text: string;
  /** A choice, which the platform has marked. */
  choice?: { letters: string; isRight: boolean };
  full: number;
  /** The teacher's score; 0 is one. */
  score?: number;
  /** The teacher's comment, as markup. */
  comment: string;
  /** Counts as odd: scored later, by whoever looks into it. */
  isAside?: boolean;
  /** Waits for a score also when it was left out. */
  isDue?: boolean;
}

/** One student's answers to a question, or to several that are marked together. */
export interface Sheet {
  name: string;
  /** Above the answers in place of the name. */
  heading?: string;
  answers: SheetAnswer[];
}

/** The one rule for who is still to be scored: what was written and has no score. What was left out waits only where it is due. */
export const isOpen = ({ id, text, choice, score, isAside, isDue }: SheetAnswer) =>
  !choice && id !== undefined && (text !== '' || Boolean(isDue)) && score === undefined && !isAside;

export const waits = ({ answers }: Sheet) => answers.some(isOpen);

/**
 * Who waits comes first: the next one to score is always the next page, and the one
 * just scored is one swipe back.
 */
export const inGradingOrder = (sheets: Sheet[]) => [...sheets.filter(waits), ...sheets.filter((sheet) => !waits(sheet))];
