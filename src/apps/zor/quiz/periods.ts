/** Returns the start time (ms) of the period with this index in `periods`, or undefined for "all time". Weeks begin on Monday. */
export function periodStart(period: number, now = new Date()): number | undefined {
  const [year, month, date] = [now.getFullYear(), now.getMonth(), now.getDate()];
  const starts = [undefined, date, date - ((now.getDay() + 6) % 7), 1];
  const first = starts[period];
  return first === undefined ? undefined : new Date(year, month, first).getTime();
}

export const periods = ['所有时间', '今天', '最近一周', '本月'].map((name, id) => ({ id, name }));
