import * as stored from '../common/stored';
import { createStore, type DataRecord, defineRecord, type RecordId, type Store } from '../platform/data';
import { readStored, removeStored, storedKeys, writeStored } from '../platform/storage';
import { now, steadyTime } from '../platform/tasks';
import type { AnyKind, WriteKind } from './write_kind';

export type Values = object;

/** What the user has made of something, for the server. */
export interface MadeWrite {
  readonly kind: AnyKind;
  readonly values: Values;
}

/**
 * One write as the queue handles it: the same object from its making until the server has it, also when the writes are
 * loaded anew. All that the queue knows of it stands here, and goes with it.
 */
export interface Write extends MadeWrite {
  readonly kept: KeptWrites;
  readonly id: RecordId;
  readonly subject: string;
  /** Its place in the order of making, which all kinds share. The server knows it by that. */
  readonly number: number;
  /** When it goes, by `steadyTime`. While it is under way: `never`, unless it is to go again at once if it fails. */
  due: number;
  /** Since the server was last back. 0 is new: what an earlier run or another tab has made counts as failed once. */
  failures: number;
  /** To the last try. */
  answer?: Answer | undefined;
}

/**
 * What has come back: `taken`; `no`, the write is wrong; `error`, the server has broken off on it; or `trouble`, which says
 * nothing of the write, as from a network that wants a login first. Undefined where nothing has.
 */
export type Answer = 'taken' | 'no' | 'error' | 'trouble';

export const never = Number.POSITIVE_INFINITY;
/** A write of another tab goes from there, unless that was closed. */
const patience_with_others = 30_000;

/** Higher than all before, also where the phone's clock was put back or a full storage has lost the last one. */
export function nextNumber(): number {
  const number = Math.max(now(), (stored.last_write.get() ?? 0) + 1);
  stored.last_write.set(number);
  return number;
}

const withNewNumber = (values: Values): object => ({ ...structuredClone(values), made: nextNumber() });

/** The writes of one kind that the server doesn't have yet, in memory and on the phone. */
export class KeptWrites {
  /** What the keys begin with under which they lie on the phone. */
  readonly key: string;
  private readonly store: Store<Values>;
  private writes: Write[] = [];

  constructor(readonly kind: WriteKind<Values>) {
    const { name, fields, kept_as } = kind;
    defineRecord<Values>(name, { fields: { ...fields, made: 'number' } });
    this.key = kept_as?.prefix ?? `${name}_local`;
    const persistence = kept_as ? undefined : this.key;
    this.store = createStore<Values>({ id: `${name}_store`, record: name, persistence, gives_way: 'never' });
    if (kept_as) this.load();
  }

  /** In the order of their making. */
  all(): readonly Write[] {
    return this.writes;
  }

  /** Takes in what another tab has made, if it has. A phone that has wiped its storage takes nothing away. */
  loadNews(): void {
    if (this.store.isBehind() && readStored(this.key) !== null) this.load();
  }

  /** Whether the write still waits for the server: nobody has taken it back, and no newer one its place. */
  has(write: Write): boolean {
    return this.writes.includes(write);
  }

  /** Takes a write in, and those out that it makes outdated, as one save: an app that closes meanwhile loses neither. */
  add(values: Values): Write {
    this.put(values);
    this.save();
    return this.writes.at(-1)!;
  }

  /** The same for several, in the place of all that wait. */
  replaceAll(made: readonly Values[]): void {
    this.store.replaceAll();
    for (const values of made) this.put(values);
    this.save();
  }

  private put(values: Values): void {
    this.store.remove(this.store.records().filter(older => this.isOutdated(older.data(), values)));
    this.store.add(withNewNumber(values));
  }

  private isOutdated(older: Values, newer: Values): boolean {
    const { newest_only = () => false, subject } = this.kind;
    return subject(older) === subject(newer) && (newest_only === true || newest_only(newer, older));
  }

  remove(writes: readonly Write[]): void {
    const ids = new Set(writes.map(write => write.id));
    this.store.remove(this.store.records().filter(record => ids.has(record.id)));
    this.save();
  }

  save(): void {
    this.followStore();
    const { kept_as } = this.kind;
    if (!kept_as) return void this.store.save();
    const kept = this.byKey(kept_as);
    for (const [key, text] of kept) if (readStored(key) !== text) writeStored(key, text);
    for (const key of storedKeys()) {
      if (key.startsWith(kept_as.prefix) && !kept.has(key)) removeStored(key);
    }
  }

  /** Takes in what earlier runs and other tabs have left on the phone. */
  load(): void {
    this.takeInKept();
    this.followStore();
  }

  /** A write stays the same object when its record is loaded anew. */
  private followStore(): void {
    const known = new Map(this.writes.map(write => [write.id, write]));
    this.writes = this.store.records().map(record => known.get(record.id) ?? this.newWrite(record));
  }

  private takeInKept(): void {
    const { kept_as } = this.kind;
    if (!kept_as) return this.store.load();
    const { prefix, name, value } = kept_as;
    const isOutdated = (data: Record<string, unknown>) =>
      readStored(`${prefix}${data[name]}`) !== String(data[value]);
    this.store.remove(this.store.records().filter(record => isOutdated(record.data() as never)));
    const known = this.byKey(kept_as);
    for (const key of storedKeys().filter(key => key.startsWith(prefix) && !known.has(key))) {
      const values = { [name]: key.slice(prefix.length), [value]: readStored(key) };
      this.store.add(withNewNumber(values));
    }
  }

  private byKey({ prefix, name, value }: NonNullable<WriteKind<Values>['kept_as']>): Map<string, string> {
    const fields = this.store.records().map(record => record.data() as Record<string, unknown>);
    return new Map(fields.map(data => [`${prefix}${data[name]}`, String(data[value])]));
  }

  private newWrite(record: DataRecord<Values>): Write {
    const { id, made, ...values } = record.data() as { id: RecordId; made: number };
    return {
      kept: this,
      kind: this.kind,
      values,
      id,
      subject: this.kind.subject(values),
      number: made,
      due: steadyTime() + patience_with_others,
      failures: 1,
    };
  }
}
