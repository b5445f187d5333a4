/** Groups consecutive reports by the year they were created in, keeping their order. */
export function byYear<Row extends { create: number }>(rows: Row[]) {
  const parts: { year: number; rows: Row[] }[] = [];
  for (const row of rows) {
    const year = new Date(row.create).getFullYear();
    if (parts.at(-1)?.year !== year) parts.push({ year, rows: [] });
    parts.at(-1)!.rows.push(row);
  }
  return parts;
}
