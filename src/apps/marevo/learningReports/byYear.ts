/** Rows in their order, parted wherever another year begins. */
export function byYear<Field extends string, Row extends Record<Field, number>>(rows: Row[], field: Field) {
  const parts: { year: number; rows: Row[] }[] = [];
  for (const row of rows) {
    const year = new Date(row[field]).getFullYear();
    if (parts.at(-1)?.year !== year) parts.push({ year, rows: [] });
    parts.at(-1)!.rows.push(row);
  }
  return parts;
}
