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
}

/** One student's answers to a question, or to several that are marked together. */
export interface Sheet {
  name: string;
  answers: SheetAnswer[];
}

/** The one rule for who is still to be scored: what was written and has no score. What was left out never waits. */
export const isOpen = ({ id, text, choice, score }: SheetAnswer) => !choice && id !== undefined && text !== '' && score === undefined;

export const waits = ({ answers }: Sheet) => answers.some(isOpen);

/**
 * Who waits comes first: the next one to score is always the next page, and the one
 * just scored is one swipe back.
 */
export const inGradingOrder = (sheets: Sheet[]) => [...sheets.filter(waits), ...sheets.filter((sheet) => !waits(sheet))];
