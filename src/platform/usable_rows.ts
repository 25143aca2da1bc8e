/** In development the console names what of a reply no screen shows, and what it would need. */
export function tellUnused<Row>(rows: readonly Row[], isUsed: (row: Row) => unknown, need: string): void {
  if (import.meta.env.MODE !== 'development') return;
  for (const row of rows) if (!isUsed(row)) console.warn(`Nobody sees this part of a reply: ${need}`, row);
}

/** The rows of a reply that a screen can show; those that it can't are told as above. */
export function usableRows<Row>(rows: readonly Row[], isUsable: (row: Row) => unknown, need: string): Row[] {
  tellUnused(rows, isUsable, need);
  return rows.filter(isUsable);
}
