import { createStore, type DataRecord, defineRecord, type RecordId, type Store } from '../platform/data';
import { readStored, removeStored, storedKeys, writeStored } from '../platform/storage';
import type { WriteKind } from './write_kind';

export type Values = object;

/** One write as the queue handles it. */
export interface Write {
  kept: KeptWrites;
  record: DataRecord<Values>;
  id: RecordId;
  subject: string;
}

/** The writes of one kind that the server doesn't have yet, in memory and on the phone. */
export class KeptWrites {
  private readonly store: Store<Values>;
  private readonly subjects = new WeakMap<DataRecord<Values>, string>();

  constructor(readonly kind: WriteKind<Values>) {
    const { name, fields, kept_as, findLostReply, patience } = kind;
    const notes_sending = findLostReply || patience;
    defineRecord<Values>(name, { fields: notes_sending ? { ...fields, last_sent: 'value' } : fields });
    const persistence = kept_as ? undefined : `${name}_local`;
    this.store = createStore<Values>({ id: `${name}_store`, record: name, persistence, gives_way: 'never' });
    if (kept_as) this.load();
  }

  /** In the order of their making. */
  all(): Write[] {
    return this.store.records().map(record => this.asWrite(record));
  }

  find(id: RecordId): DataRecord<Values> | undefined {
    return this.store.find('id', id);
  }

  /** Takes a write in and others out, as one save: an app that closes meanwhile loses neither. */
  change(values: Values, replaced: (write: Write) => boolean): Write {
    const outdated = this.all().filter(replaced);
    const [record] = this.store.add(structuredClone(values));
    this.store.remove(outdated.map(write => write.record));
    this.save();
    return this.asWrite(record!);
  }

  remove(records: readonly DataRecord<Values>[]): void {
    this.store.remove(records);
    this.save();
  }

  save(): void {
    const { kept_as } = this.kind;
    if (!kept_as) {
      this.store.save();
      return;
    }
    const kept = this.byKey(kept_as);
    for (const [key, text] of kept) if (readStored(key) !== text) writeStored(key, text);
    for (const key of storedKeys()) {
      if (key.startsWith(kept_as.prefix) && !kept.has(key)) removeStored(key);
    }
  }

  /** Takes in what earlier runs left on the phone. */
  load(): void {
    const { kept_as } = this.kind;
    if (!kept_as) {
      this.store.load();
      return;
    }
    const { prefix, name, value } = kept_as;
    const known = this.byKey(kept_as);
    for (const key of storedKeys().filter(key => key.startsWith(prefix) && !known.has(key))) {
      this.store.add({ [name]: key.slice(prefix.length), [value]: readStored(key) });
    }
  }

  private byKey({ prefix, name, value }: NonNullable<WriteKind<Values>['kept_as']>): Map<string, string> {
    const fields = this.store.records().map(record => record.data() as Record<string, unknown>);
    return new Map(fields.map(data => [`${prefix}${data[name]}`, String(data[value])]));
  }

  private asWrite(record: DataRecord<Values>): Write {
    let subject = this.subjects.get(record);
    if (subject === undefined) {
      subject = this.kind.subject(record.data());
      this.subjects.set(record, subject);
    }
    return { kept: this, record, id: record.id, subject };
  }
}
