import { parseJson } from '../json';
import {
  type GivesWay,
  letGiveWay,
  readStored,
  removeStored,
  storedKeys,
  writeStored,
  writeTogether,
} from '../storage';
import type { RecordId } from './record';

type Entry = Record<string, unknown>;

/**
 * The copy of a store's records in local storage: the list of their ids under one key, and each record under a
 * key of its own. So a save costs as much as what has changed, however long the list is.
 */
export class PersistedCopy {
  private known_list: string | null = null;
  private ids = new Set<string>();

  constructor(
    private readonly key: string,
    private readonly gives_way: GivesWay,
  ) {
    letGiveWay(key, gives_way);
  }

  /** Whether the key holds another list than this copy has left there. */
  isOther(): boolean {
    return readStored(this.key) !== this.known_list;
  }

  /** What the key holds is no copy of these records any more: it is another one from now on. */
  leave(): void {
    this.known_list = null;
    this.ids = new Set();
  }

  /**
   * Takes in what the key holds now, which another store of the same key or a wipe may have changed. False when it can't be
   * read: the text is put aside under another key, and the copy is empty. Records that can't be had again, or that the next
   * start needs, are found without the list.
   */
  open(): boolean {
    const text = readStored(this.key);
    if (text === this.known_list) return true;
    const list = text === null ? [] : parse<string[]>(text, isIdList);
    if (text !== null && !list) {
      this.repair(text);
      return false;
    }
    this.known_list = text;
    this.ids = new Set(list);
    return true;
  }

  private repair(broken_list: string): void {
    console.warn(`The stored records of ${this.key} can't be read and were put aside`);
    const is_needed = this.gives_way === 'never' || this.gives_way === 'late';
    this.ids = new Set(is_needed ? this.allIds() : []);
    this.known_list = this.ids.size > 0 ? JSON.stringify([...this.ids]) : null;
    writeTogether(this.key, new Map([[this.key, this.known_list]]));
    writeStored(`${this.key}_broken`, broken_list);
  }

  /** All persisted records in the order of their first save. */
  read(): Entry[] {
    this.open();
    return [...this.ids]
      .map(id => parse<Entry>(readStored(this.keyOf(id)), isEntry))
      .filter(entry => entry !== undefined);
  }

  /**
   * After `open`: takes records out and puts records in, all or none; one with a known id keeps its place. False
   * when there was no room: then the phone keeps what it had, and the changes follow when there is.
   */
  update(
    removed: Iterable<RecordId>,
    written: Iterable<readonly [RecordId, unknown]>,
    notes: Record<string, string>,
  ): boolean {
    // An app that dies halfway must not leave the records of one day under the date of another.
    for (const [key, value] of Object.entries(notes)) if (readStored(key) !== value) removeStored(key);
    const changes = new Map<string, string | null>();
    for (const id of removed) {
      this.ids.delete(String(id));
      changes.set(this.keyOf(id), null);
    }
    for (const [id, data] of written) {
      this.ids.add(String(id));
      changes.set(this.keyOf(id), JSON.stringify(data));
    }
    const list = JSON.stringify([...this.ids]);
    if (list !== this.known_list) changes.set(this.key, list);
    this.known_list = list;
    for (const [key, value] of Object.entries(notes)) changes.set(key, value);
    return writeTogether(this.key, changes);
  }

  /** The ids of all persisted records, and of those that an app left behind when it died in the middle of a save. */
  allIds(): string[] {
    const start = this.keyOf('');
    return storedKeys().flatMap(key => (key.startsWith(start) ? [key.slice(start.length)] : []));
  }

  private keyOf(id: RecordId): string {
    return `${this.key}/${id}`;
  }
}

function parse<Type>(text: string | null, isValid: (value: unknown) => boolean): Type | undefined {
  const value = parseJson(text);
  return isValid(value) ? (value as Type) : undefined;
}

function isIdList(value: unknown): boolean {
  return Array.isArray(value) && value.every(id => typeof id === 'string');
}

function isEntry(value: unknown): boolean {
  return typeof value === 'object' && value !== null;
}
