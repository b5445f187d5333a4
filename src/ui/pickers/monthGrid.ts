const cells = 35;

/**
 * The days of a month page, as local midnights: from the Monday on or before the
 * 1st, and days of the next month as long as the page has five weeks.
 */
export function buildMonthGrid(year: number, month: number): Date[] {
  const leading = (new Date(year, month, 1).getDay() + 6) % 7;
  const days = new Date(year, month + 1, 0).getDate();
  return Array.from({ length: Math.max(cells, leading + days) }, (_, index) => new Date(year, month, index + 1 - leading));
}
