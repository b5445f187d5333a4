import { useOverlays } from '@/core/overlays';

/** State of the calendar that `pickMarkedDay` opens. The caller keeps it, so that the calendar reopens as it was left. */
export interface MarkedMonths {
  /** A date within the month that was shown last. */
  month?: Date;
  /** Timestamps of the loaded entries. Their days are marked in the calendar. */
  marks: number[];
}

/**
 * Opens a calendar in which the days with entries (such as homework or reports) are marked, and lets the user pick one.
 * Resolves with the timestamp of that day's first entry. `load` returns the entries' timestamps between `start` and `end`.
 */
export const pickMarkedDay = (months: MarkedMonths, load: (start: number, end: number) => Promise<number[]>) =>
  useOverlays().openSheet(() => import('./MarkedCalendar.vue'), { months, load });

/** Returns the start and end of the day that contains `moment`. */
export const wholeDay = (moment: number) => ({
  begin: new Date(moment).setHours(0, 0, 0, 0),
  end: new Date(moment).setHours(24, 0, 0, 0),
});
