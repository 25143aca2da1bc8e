import { readStored, removeStored, writeStored } from '../storage';
import type { RecordId } from './record';

type Entry = Record<string, unknown>;

/**
 * The copy of a store's records in local storage: one JSON list under one key. The text of each record is
 * kept in memory, so that a save encodes only what has changed.
 */
export class PersistedCopy {
  private known_text: string | null = null;
  private entries = new Map<string, string>();

  constructor(
    private readonly key: string,
    private readonly id_field: string,
  ) {}

  /**
   * Takes in what the key holds now, which another store of the same key or a wipe may have changed. False
   * when it can't be read: the text is put aside under another key, and the copy is empty.
   */
  open(): boolean {
    const text = readStored(this.key);
    if (text === this.known_text) return true;
    const entries = text === null ? [] : parseEntries(text);
    if (text !== null && !entries) {
      console.warn(`The stored records of ${this.key} can't be read and were put aside`);
      this.clear();
      writeStored(`${this.key}_broken`, text);
    }
    this.entries = new Map(entries?.map(entry => [String(entry[this.id_field]), JSON.stringify(entry)]));
    this.known_text = entries ? text : null;
    return entries !== undefined;
  }

  /** All persisted records in the order of their first save. */
  read(): Entry[] {
    this.open();
    return [...this.entries.values()].map(text => JSON.parse(text));
  }

  /** After `open`: takes records out and puts records in; one with a known id keeps its place. */
  update(removed: Iterable<RecordId>, written: Iterable<readonly [RecordId, unknown]>): void {
    for (const id of removed) this.entries.delete(String(id));
    for (const [id, data] of written) this.entries.set(String(id), JSON.stringify(data));
    this.known_text = `[${[...this.entries.values()].join(',')}]`;
    writeStored(this.key, this.known_text);
  }

  clear(): void {
    removeStored(this.key);
  }
}

function parseEntries(text: string): Entry[] | undefined {
  try {
    const entries: unknown = JSON.parse(text);
    return Array.isArray(entries) ? entries.filter(entry => entry && typeof entry === 'object') : undefined;
  } catch {
    return undefined;
  }
}
