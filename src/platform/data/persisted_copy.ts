import { readStored, removeStored, writeStored } from '../storage';
import type { RecordId } from './record';

type Entry = Record<string, unknown>;

/**
 * The copy of a store's records in local storage: the list of their ids under one key, and each record under a
 * key of its own. So a save costs as much as what has changed, however long the list is.
 */
export class PersistedCopy {
  private known_list: string | null = null;
  private ids = new Set<string>();

  constructor(private readonly key: string) {}

  /**
   * Takes in what the key holds now, which another store of the same key or a wipe may have changed. False
   * when it can't be read: the text is put aside under another key, and the copy is empty.
   */
  open(): boolean {
    const text = readStored(this.key);
    if (text === this.known_list) return true;
    const list = text === null ? [] : parse<string[]>(text, isIdList);
    if (text !== null && !list) {
      console.warn(`The stored records of ${this.key} can't be read and were put aside`);
      removeStored(this.key);
      writeStored(`${this.key}_broken`, text);
    }
    this.known_list = list ? text : null;
    this.ids = new Set(list);
    return list !== undefined;
  }

  /** All persisted records in the order of their first save. */
  read(): Entry[] {
    this.open();
    return [...this.ids]
      .map(id => parse<Entry>(readStored(this.keyOf(id)), isEntry))
      .filter(entry => entry !== undefined);
  }

  /** After `open`: takes records out and puts records in; one with a known id keeps its place. */
  update(removed: Iterable<RecordId>, written: Iterable<readonly [RecordId, unknown]>): void {
    const gone = new Set([...removed].map(String));
    for (const id of gone) this.ids.delete(id);
    // The list is written after the new records and before the old ones go: whenever the app ends, it is true.
    for (const [id, data] of written) {
      writeStored(this.keyOf(id), JSON.stringify(data));
      this.ids.add(String(id));
      gone.delete(String(id));
    }
    this.writeList();
    for (const id of gone) removeStored(this.keyOf(id));
  }

  clear(): void {
    this.open();
    removeStored(this.key);
    for (const id of this.ids) removeStored(this.keyOf(id));
  }

  private writeList(): void {
    const list = JSON.stringify([...this.ids]);
    if (list === this.known_list) return;
    this.known_list = list;
    writeStored(this.key, list);
  }

  private keyOf(id: RecordId): string {
    return `${this.key}/${id}`;
  }
}

function parse<Type>(text: string | null, isValid: (value: unknown) => boolean): Type | undefined {
  try {
    const value: unknown = JSON.parse(text ?? '');
    return isValid(value) ? (value as Type) : undefined;
  } catch {
    return undefined;
  }
}

function isIdList(value: unknown): boolean {
  return Array.isArray(value) && value.every(id => typeof id === 'string');
}

function isEntry(value: unknown): boolean {
  return typeof value === 'object' && value !== null;
}
