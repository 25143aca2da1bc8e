import type { DataRecord } from './record';

/** One key by which records are ordered. */
export interface Sorter<Fields> {
  by: keyof Fields | ((record: DataRecord<Fields>) => string | number);
  /** Sorts as a dictionary of the phone's language does; else texts go by their code units. */
  alphabetical?: true;
  /** The keys in the order wanted; all others come after them. */
  order?: readonly (string | number)[];
}

export type Comparison<Fields> = (one: DataRecord<Fields>, other: DataRecord<Fields>) => number;

/** The record's key for the sorter: a number, or a text. */
function sortKey<Fields>(sorter: Sorter<Fields>, record: DataRecord<Fields>): string | number {
  const key = typeof sorter.by === 'function' ? sorter.by(record) : record.get(sorter.by);
  if (typeof key === 'number' || typeof key === 'boolean') return Number(key);
  return key === null || key === undefined ? '' : String(key);
}

function compareKeys(one: string | number, other: string | number, alphabetical?: true): number {
  if (typeof one === 'number' && typeof other === 'number') return one - other;
  const [text, other_text] = [String(one), String(other)];
  if (alphabetical) return text.localeCompare(other_text);
  return text < other_text ? -1 : text > other_text ? 1 : 0;
}

function rank(order: readonly (string | number)[], key: string | number): number {
  const place = order.findIndex(wanted => String(wanted) === String(key));
  return place < 0 ? order.length : place;
}

function comparisonOf<Fields>(sorter: Sorter<Fields>): Comparison<Fields> {
  const { order, alphabetical } = sorter;
  return (one, other) => {
    const [key, other_key] = [sortKey(sorter, one), sortKey(sorter, other)];
    return order ? rank(order, key) - rank(order, other_key) : compareKeys(key, other_key, alphabetical);
  };
}

/** Compares records by the first sorter, equal ones by the next; undefined when there is no sorter. */
export function comparison<Fields>(sorters: readonly Sorter<Fields>[]): Comparison<Fields> | undefined {
  if (sorters.length === 0) return undefined;
  const comparisons = sorters.map(comparisonOf);
  return (one, other) => {
    for (const compare of comparisons) {
      const result = compare(one, other);
      if (result !== 0) return result;
    }
    return 0;
  };
}
