import { useOverlays } from '@/core/overlays';

/** A calendar's state, kept for the next time it is opened. */
export interface MarkedMonths {
  /** The month shown last, as one of its days. */
  month?: Date;
  /** Timestamps of the entries. */
  marks: number[];
}

/**
 * Lets the user pick a day that has entries; resolves with the timestamp of that day's first
 * entry. `load` returns the entries' timestamps between `start` and `end`.
 */
export const pickMarkedDay = (months: MarkedMonths, load: (start: number, end: number) => Promise<number[]>) =>
  useOverlays().openSheet(() => import('./MarkedCalendar.vue'), { months, load });

/** Returns the start and end of the day that contains `moment`. */
export const wholeDay = (moment: number) => ({ begin: new Date(moment).setHours(0, 0, 0, 0), end: new Date(moment).setHours(24, 0, 0, 0) });
