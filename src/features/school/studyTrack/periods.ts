export interface Period {
  name: string;
  /** Where it starts, in milliseconds; it ends now. */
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

/** Which of the periods is chosen at first: the last seven days. */
export const firstPeriod = 2;

const midnight = (now: number) => new Date(now).setHours(0, 0, 0, 0);

/** The periods to choose from; the two long ones on request. */
export const periodList = ({ now = Date.now(), withMonths = false } = {}): Period[] =>
  daysBack.slice(0, withMonths ? 7 : 5).map(([name, days]) => ({ name, date: midnight(now) - days * day }));

/** Yesterday's tests end with the day; every other period runs until now. */
export const endOfTests = ({ name }: Period, now: number) => (name === '昨天' ? midnight(now) : now);
