/** Groups consecutive reports by the year in which their period begins, keeping their order. */
export function byYear<Row extends { begin: number }>(rows: Row[]) {
  const parts: { year: number; rows: Row[] }[] = [];
  for (const row of rows) {
    const year = new Date(row.begin).getFullYear();
    if (parts.at(-1)?.year !== year) parts.push({ year, rows: [] });
    parts.at(-1)!.rows.push(row);
  }
  return parts;
}
