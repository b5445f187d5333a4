const cells = 35;

/**
 * Returns the days of a month's calendar page as local midnights. Starts on the Monday on or
 * before the 1st, and is padded to five weeks with days of the next month.
 */
export function buildMonthGrid(year: number, month: number): Date[] {
  const leading = (new Date(year, month, 1).getDay() + 6) % 7;
  const days = new Date(year, month + 1, 0).getDate();
  return Array.from(
    { length: Math.max(cells, leading + days) },
    (_, index) => new Date(year, month, index + 1 - leading),
  );
}
