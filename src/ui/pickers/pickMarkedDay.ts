import { useOverlays } from '@/core/overlays';

/** What a calendar goes on with when it is opened again. */
export interface MarkedMonths {
  /** The month shown last, as one of its days. */
  month?: Date;
  /** Moments at which something happened. */
  marks: number[];
}

/**
 * Offers the days on which something happened; resolves with the moment of the day's
 * first mark. `load` gives the marks from one moment to another.
 */
export const pickMarkedDay = (months: MarkedMonths, load: (start: number, end: number) => Promise<number[]>) =>
  useOverlays().openSheet(() => import('./MarkedCalendar.vue'), { months, load });

/** From the midnight before a moment to the one after it. */
export const wholeDay = (moment: number) => ({ begin: new Date(moment).setHours(0, 0, 0, 0), end: new Date(moment).setHours(24, 0, 0, 0) });
