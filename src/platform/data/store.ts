import { guarded } from '../guarded';
import type { GivesWay } from '../storage';
import { type Comparison, comparison, type Sorter } from './order';
import { PersistedCopy } from './persisted_copy';
import { DataRecord, type RecordData, type RecordId, recordType } from './record';

interface StoreSettings<Fields> {
  /** The id by which `findStore` finds it. A store without one is reached by reference only. */
  id?: string;
  /** The name of the record type. */
  record: string;
  /** The local storage key of the persisted copy; without one the store lives in memory only. */
  persistence?: string;
  /** When the persisted copy gives way in a full storage: "early" when not given, as it can be downloaded again. */
  gives_way?: GivesWay;
  /** Whether the persisted copy is to follow at the moment: always when not given. Until then it stays as it is. */
  isKept?: () => boolean;
  /** Records of equal key stand together; the groups come in the order of their keys. */
  group?: Sorter<Fields>;
  sorters?: readonly Sorter<Fields>[];
  records?: readonly RecordData<Fields>[];
}

/** What a store tells its listeners: one event for each call that changes something. */
export interface StoreEvents<Fields> {
  /** Records came in; they already stand in their places. */
  add: (records: readonly DataRecord<Fields>[]) => void;
  /** Records went out. */
  remove: (records: readonly DataRecord<Fields>[]) => void;
  /** A field of one record was set; the record kept its place. */
  change: (record: DataRecord<Fields>) => void;
  /** The records were replaced, loaded, sorted or filtered, or a change moved a record. */
  refresh: () => void;
  /** A save is about to begin. */
  before_save: () => void;
}

/** What can be added: a record, or the data of a new one. */
type NewRecord<Fields> = DataRecord<Fields> | RecordData<Fields>;

/** Takes those that are wanted from all records. */
type Filter<Fields> = (all: readonly DataRecord<Fields>[]) => readonly DataRecord<Fields>[];

const stores = new Map<string, unknown>();

/** Creates an empty store. It takes over the id of an earlier one; a persisted copy is left as it is. */
export function createStore<Fields>(settings: StoreSettings<Fields>): Store<Fields> {
  const store = new Store<Fields>(settings);
  if (settings.id !== undefined) stores.set(settings.id, store);
  return store;
}

/** The store of that id, the newest one. */
export function findStore<Fields>(id: string): Store<Fields> | undefined {
  return stores.get(id) as Store<Fields> | undefined;
}

/** The store's records and their ids as a JSON list, false when it is empty or missing. */
export function recordsAsJson(store_id: string): string | false {
  const records = findStore<object>(store_id)?.records() ?? [];
  return records.length > 0 && JSON.stringify(records.map(record => record.data()));
}

/** Records in order, found by place and value, and persisted when told to. */
export class Store<Fields> {
  private readonly type;
  private readonly persisted: PersistedCopy | undefined;
  private ordered: DataRecord<Fields>[] = [];
  /** What the filter lets through. */
  private shown: readonly DataRecord<Fields>[] = this.ordered;
  private readonly by_id = new Map<string, DataRecord<Fields>>();
  private wanted: Filter<Fields> | undefined;
  private compare: Comparison<Fields> | undefined;
  private readonly unsaved = new Set<DataRecord<Fields>>();
  private readonly removed = new Set<RecordId>();
  /** What was noted when these records were put in place of all others: as long as they stand, they are all there are. */
  private notes: Record<string, string> | undefined;
  private readonly listeners = new Map<keyof StoreEvents<Fields>, Set<unknown>>();

  constructor(private readonly settings: StoreSettings<Fields>) {
    this.type = recordType(settings.record);
    const { persistence, gives_way = 'early' } = settings;
    if (persistence) this.persisted = new PersistedCopy(persistence, gives_way);
    this.sort(settings.sorters ?? []);
    if (settings.records) this.add(settings.records);
  }

  /** The number of records, without those filtered out. */
  count(): number {
    return this.shown.length;
  }

  /** The record at a place counted from 0, undefined when there is none. */
  at(place: number): DataRecord<Fields> | undefined {
    return this.shown[place];
  }

  /** The record's place, -1 when it isn't there. */
  indexOf(record: DataRecord<Fields>): number {
    return this.shown.indexOf(record);
  }

  /** The records as they stand now, in a list of its own. */
  records(): DataRecord<Fields>[] {
    return [...this.shown];
  }

  /** Visits the records in order; the visitor may change the store. */
  each(visit: (record: DataRecord<Fields>, place: number) => void): void {
    this.records().forEach(visit);
  }

  /** The first record whose field holds exactly the value, converted as the field does. */
  find(field: keyof Fields | 'id', value: unknown): DataRecord<Fields> | undefined {
    return this.shown.find(record => record.matches(field, value));
  }

  /** The place of the record that `find` gives, -1 when there is none. */
  findIndex(field: keyof Fields | 'id', value: unknown): number {
    return this.shown.findIndex(record => record.matches(field, value));
  }

  /** Adds one or several records in their places. One with the id of a present record replaces it. */
  add(items: NewRecord<Fields> | readonly NewRecord<Fields>[]): DataRecord<Fields>[] {
    const records = this.take(Array.isArray(items) ? items : [items as NewRecord<Fields>]);
    if (records.length > 0) this.emit('add', records);
    return records;
  }

  /** Removes one or several records; those that aren't there don't matter. */
  remove(items: DataRecord<Fields> | readonly DataRecord<Fields>[]): void {
    const wanted = Array.isArray(items) ? items : [items as DataRecord<Fields>];
    const records = wanted.filter(record => this.by_id.get(String(record.id)) === record);
    if (records.length === 0) return;
    this.drop(new Set(records));
    this.emit('remove', records);
  }

  /** Removes the record at a place. */
  removeAt(place: number): void {
    const record = this.at(place);
    if (record) this.remove(record);
  }

  /** Puts these records in place of all others; without any the store is emptied. */
  replaceAll(items: readonly NewRecord<Fields>[] = []): void {
    this.notes = undefined;
    this.drop(new Set(this.ordered));
    this.take(items);
    this.emit('refresh');
  }

  /** Orders the records anew within their groups, and from now on. */
  sort(sorters: readonly Sorter<Fields>[]): void {
    const { group } = this.settings;
    this.compare = comparison(group ? [group, ...sorters] : sorters);
    if (this.compare) this.ordered.sort(this.compare);
    this.show();
    this.emit('refresh');
  }

  /** Leaves what is wanted of the records, also of those to come; without a filter all are there. */
  filter(wanted?: Filter<Fields>): void {
    if (wanted === this.wanted) return;
    this.wanted = wanted;
    this.show();
    this.emit('refresh');
  }

  /** Replaces the records by the persisted ones. */
  load(): void {
    this.notes = undefined;
    const entries = this.persisted?.read() ?? [];
    this.drop(new Set(this.ordered));
    this.take(entries as RecordData<Fields>[]);
    this.unsaved.clear();
    this.removed.clear();
    this.emit('refresh');
  }

  /** Whether another tab of the browser has added or removed persisted records since they were last read or saved here. */
  isBehind(): boolean {
    return this.persisted?.isOther() ?? false;
  }

  /**
   * Brings what changed since the last save into the persisted copy. Persisted records that this store
   * never loaded stay there. False when they have to wait for room on the phone.
   */
  save(): boolean {
    // Another tab of the browser has put its own in their place: both together would be there twice.
    if (this.notes && this.persisted?.isOther()) return this.saveInPlaceOfAll(this.notes);
    return this.persist([]);
  }

  /**
   * Puts the records in place of all persisted ones, which stay until then. What `notes` say about them, by local
   * storage key, is stored with them.
   */
  saveInPlaceOfAll(notes: Record<string, string> = {}): boolean {
    this.notes = notes;
    for (const record of this.ordered) this.unsaved.add(record);
    this.persisted?.open();
    return this.persist(this.persisted?.allIds() ?? [], notes);
  }

  private persist(others: readonly RecordId[], notes = {}): boolean {
    this.emit('before_save');
    if (!this.persisted) return true;
    if (this.settings.isKept?.() === false) {
      this.persisted.leave();
      return true;
    }
    const whole = this.persisted.open();
    const changed = whole ? [...this.unsaved] : this.ordered;
    const is_stored = this.persisted.update(
      [...others, ...this.removed],
      changed.map(record => [record.id, record.data()] as const),
      notes,
    );
    this.unsaved.clear();
    this.removed.clear();
    return is_stored;
  }

  /** Calls the handler at each such event, until the function it returns is called. */
  on<Event extends keyof StoreEvents<Fields>>(event: Event, handler: StoreEvents<Fields>[Event]): () => void {
    const handlers = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, handlers.add(handler));
    return () => handlers.delete(handler);
  }

  /** Ends the store; the persisted copy stays. */
  destroy(): void {
    const { id } = this.settings;
    if (id !== undefined && stores.get(id) === this) stores.delete(id);
    this.listeners.clear();
    for (const record of this.ordered) record.store = undefined;
  }

  /** For records: one of this store's was set. */
  recordChanged(record: DataRecord<Fields>): void {
    this.unsaved.add(record);
    const place = this.shown.indexOf(record);
    if (!this.isInOrder(record)) this.ordered.sort(this.compare);
    this.show();
    if (this.shown.indexOf(record) !== place) this.emit('refresh');
    else if (place >= 0) this.emit('change', record);
  }

  private isInOrder(record: DataRecord<Fields>): boolean {
    if (!this.compare) return true;
    const place = this.ordered.indexOf(record);
    const before = this.ordered[place - 1];
    const behind = this.ordered[place + 1];
    return !(before && this.compare(before, record) > 0) && !(behind && this.compare(record, behind) > 0);
  }

  private take(items: readonly NewRecord<Fields>[]): DataRecord<Fields>[] {
    const records = items.map(item =>
      item instanceof DataRecord ? item : new DataRecord<Fields>(this.type, item),
    );
    this.drop(new Set(records.flatMap(record => this.by_id.get(String(record.id)) ?? [])));
    for (const record of records) {
      this.by_id.set(String(record.id), record);
      this.unsaved.add(record);
      record.store = this;
    }
    const added = records.filter(record => this.by_id.get(String(record.id)) === record);
    this.ordered.push(...added);
    if (this.compare) this.ordered.sort(this.compare);
    this.show();
    return added;
  }

  private drop(records: ReadonlySet<DataRecord<Fields>>): void {
    if (records.size === 0) return;
    this.ordered = this.ordered.filter(record => !records.has(record));
    for (const record of records) {
      this.by_id.delete(String(record.id));
      this.unsaved.delete(record);
      if (this.persisted) this.removed.add(record.id);
      record.store = undefined;
    }
    this.show();
  }

  private show(): void {
    this.shown = this.wanted?.(this.ordered) ?? this.ordered;
  }

  private emit<Event extends keyof StoreEvents<Fields>>(
    event: Event,
    ...values: Parameters<StoreEvents<Fields>[Event]>
  ): void {
    for (const handler of [...(this.listeners.get(event) ?? [])]) {
      guarded(() => (handler as (...values: unknown[]) => void)(...values));
    }
  }
}
