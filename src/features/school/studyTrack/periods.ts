import { ref } from 'vue';
import { onScreenReturn } from '@/core/navigation';
import { studyTrackOptions } from './options';

export interface Period {
  name: string;
  /** Start of the period, as a timestamp in milliseconds. The period ends now. */
  date: number;
}

export const day = 86_400_000;

const daysBack = [
  ['今天', 0],
  ['昨天', 1],
  ['最近7天', 7],
  ['最近14天', 14],
  ['最近30天', 30],
  ['近2个月', 60],
  ['近6个月', 180],
] as const;

/** Index of the default period: the last seven days. */
export const defaultPeriodIndex = 2;

const midnight = (now: number) => new Date(now).setHours(0, 0, 0, 0);

/** Returns the periods to choose from; `withMonths` adds the two longest. */
export const periodList = ({ now = Date.now(), withMonths = false } = {}): Period[] =>
  daysBack.slice(0, withMonths ? 7 : 5).map(([name, days]) => ({ name, date: midnight(now) - days * day }));

/** Returns the periods for a screen. They are updated when the user returns to it, because that may be on another day. */
export function usePeriods(options?: { withMonths?: boolean }) {
  const periods = ref(periodList(options));
  onScreenReturn(() => {
    periods.value = periodList(options);
  });
  return periods;
}

/** True for the shortest periods, whose figures are wrong on the next day. */
export const changesDaily = ({ name }: Period) => name === '今天' || name === '昨天';

/**
 * Returns the end of the time range in which to request tests: now, or today's 00:00 for
 * the period "昨天" (yesterday), unless the app sets `yesterdayEndsNow`.
 */
export const endOfTests = ({ name }: Period, now: number) =>
  name === '昨天' && !studyTrackOptions.chosen.yesterdayEndsNow ? midnight(now) : now;
