/** In development the console names the rows of a reply that no screen shows, and what they would need. */
export function tellUnused<Row>(rows: readonly Row[], isUsed: (row: Row) => unknown, need: string): void {
  if (import.meta.env.MODE !== 'development') return;
  for (const row of rows) if (!isUsed(row)) console.warn(`Nobody sees this part of a reply: ${need}`, row);
}
