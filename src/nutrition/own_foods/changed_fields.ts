import type { TypedFood } from '../../../protocol';

/** An amount as a form shows it, short enough to be read off a label. */
export function shownAmount(amount: number): number {
  const decimals = amount >= 100 ? 0 : amount >= 10 ? 1 : amount >= 1 ? 2 : 3;
  return Number(amount.toFixed(decimals));
}

/** The names of what was changed in a form since it was opened; all of them for a new food. */
export function changedFields(typed: TypedFood, opened?: TypedFood | null): string[] {
  const before = new Map(Object.entries(opened ?? {}));
  const isChanged = ([name, value]: [string, string]) => {
    const known = before.get(name) ?? '';
    return value !== known && !(known && value === String(shownAmount(Number(known))));
  };
  const fields = Object.entries(typed);
  return (opened ? fields.filter(isChanged) : fields).map(([name]) => name);
}
