import * as stored from '../common/stored';
import { createStore, type DataRecord, defineRecord, type RecordId, type Store } from '../platform/data';
import { readStored, removeStored, storedKeys, writeStored } from '../platform/storage';
import { now, steadyTime } from '../platform/tasks';
import type { WriteKind } from './write_kind';

export type Values = object;

/**
 * One write as the queue handles it: the same object from its making until the server has it, also when the writes are
 * loaded anew. All that the queue knows of it stands here, and goes with it.
 */
export interface Write {
  readonly kept: KeptWrites;
  readonly id: RecordId;
  readonly subject: string;
  /** Its place in the order of making, which all kinds share. The server knows it by that. */
  readonly number: number;
  record: DataRecord<Values>;
  /** When it goes, by `steadyTime`. While it is under way: `never`, unless it is to go again at once if it fails. */
  due: number;
  /** Since the server was last back. */
  failures: number;
  /** An earlier run or another tab has made it, or it has failed. */
  is_old: boolean;
  /** What the server has last said in place of taking it in: no, or that it has trouble of its own. */
  answer?: 'no' | 'trouble' | undefined;
  /** The server may have it although the last try has failed: a refusal of the next one says nothing of that. */
  may_be_there: boolean;
}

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
    defineRecord<Values>(name, { fields: { ...fields, made: 'number', is_sent: 'flag' } });
    this.key = kept_as?.prefix ?? `${name}_local`;
    const persistence = kept_as ? undefined : this.key;
    this.store = createStore<Values>({ id: `${name}_store`, record: name, persistence, gives_way: 'never' });
    if (kept_as) this.load();
  }

  /** In the order of their making. */
  all(): readonly Write[] {
    return this.writes;
  }

  /** Whether the write still waits for the server: nobody has taken it back, and no newer one its place. */
  has(write: Write): boolean {
    return this.writes.includes(write);
  }

  /** Takes a write in and others out, as one save: an app that closes meanwhile loses neither. */
  change(values: Values, replaced: (write: Write) => boolean): Write {
    const outdated = this.writes.filter(replaced);
    const [record] = this.store.add(withNewNumber(values));
    this.store.remove(outdated.map(write => write.record));
    this.save();
    return this.writes.find(write => write.record === record)!;
  }

  /** Takes writes in, and all others out, as one save. */
  replaceAll(writes: readonly Values[]): void {
    this.store.replaceAll(writes.map(withNewNumber));
    this.save();
  }

  /** What the write is made of, without what its store notes on it. */
  valuesOf({ record }: Write): Values {
    const data = structuredClone(record.data()) as Record<string, unknown>;
    return Object.fromEntries(Object.keys(this.kind.fields).map(name => [name, data[name]]));
  }

  /** Whether the server may have it as it is now. */
  isSent({ record }: Write): boolean {
    return (record.data() as { is_sent: boolean }).is_sent;
  }

  noteSent({ record }: Write, is_sent: boolean): void {
    record.set({ is_sent } as object);
    this.save();
  }

  /** Changes what a write holds that the server can't have yet. */
  set({ record }: Write, values: Values): void {
    record.set(structuredClone(values));
    this.save();
  }

  remove(writes: readonly Write[]): void {
    this.store.remove(writes.map(write => write.record));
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
    this.writes = this.store
      .records()
      .map(record => Object.assign(known.get(record.id) ?? this.newWrite(record), { record }));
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
    const values = record.data() as { made: number; is_sent: boolean };
    return {
      kept: this,
      record,
      id: record.id,
      subject: this.kind.subject(values),
      number: values.made,
      due: steadyTime() + patience_with_others,
      failures: 0,
      is_old: true,
      may_be_there: values.is_sent,
    };
  }
}
