import type { Store } from './store';

/** What a field of each kind holds. */
interface KindValues {
  /** A whole number: a fraction is cut off. */
  int: number;
  number: number;
  text: string;
  flag: boolean;
  texts: string[];
  /** Kept as it came. */
  value: unknown;
}

export type FieldKind = keyof KindValues;

/** What a record of these fields holds. A type that extends it says what is in those that are kept as they came. */
export type FieldsOf<Kinds extends Readonly<Record<string, FieldKind | Field>>> = {
  -readonly [Name in keyof Kinds]: KindValues[Kinds[Name] extends Field
    ? Kinds[Name]['kind']
    : Kinds[Name] & FieldKind];
};

/** Fields that take in the members of a row, each under its own name. */
export type KindsFor<Row> = { readonly [Name in keyof Row]?: FieldKind | Field };

export interface Field {
  kind: FieldKind;
  /** What a record without a value for the field holds, in place of the kind's own empty value. */
  default?: unknown;
  /** Texts that a number field keeps as they are. */
  keep?: readonly string[];
}

interface RecordDefinition<Fields> {
  fields: { [Name in keyof Fields]: FieldKind | Field };
  /** The field that holds the record's id, "id" when not given. */
  id_field?: string;
}

export type RecordId = string | number;

/** Data for a new record, as a reply or a caller has it: values are converted, unknown entries are dropped. */
export type RecordData<Fields> = Partial<Record<keyof Fields | 'id', unknown>>;

interface RecordType {
  fields: Map<string, Field>;
  id_field: string;
}

const record_types = new Map<string, RecordType>();
const empty_values = { int: 0, number: 0, text: '', flag: false, texts: [], value: null };

/** Defines a record type. A later definition of the same name holds for the stores created after it. */
export function defineRecord<Fields>(name: string, definition: RecordDefinition<Fields>): void {
  const fields = Object.entries<FieldKind | Field>(definition.fields);
  record_types.set(name, {
    fields: new Map(
      fields.map(([field, kind]) => [field, typeof kind === 'string' ? { kind } : kind] as const),
    ),
    id_field: definition.id_field ?? 'id',
  });
}

/** The record type of that name; one that was never defined is a fault in the code. */
export function recordType(name: string): RecordType {
  const type = record_types.get(name);
  if (!type) throw new Error(`Record type ${name} is not defined`);
  return type;
}

/** A random id in the usual 36-character form. */
export function newUuid(): string {
  // randomUUID exists in secure contexts only, and a phone on the local network may open the app over http.
  if (crypto.randomUUID) return crypto.randomUUID();
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

function isMissing(value: unknown): boolean {
  return value === undefined || value === null;
}

function toText(value: unknown): string {
  return typeof value === 'object' && !Array.isArray(value) ? JSON.stringify(value) : String(value);
}

function toNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() === '' ? Number.NaN : Number(value);
  return Number.isFinite(number) ? number : undefined;
}

/** The value in the field's kind, or undefined when there is none. */
function convert(field: Field, value: unknown): unknown {
  if (isMissing(value)) return undefined;
  switch (field.kind) {
    case 'int':
    case 'number': {
      if (field.keep?.includes(String(value))) return String(value);
      const number = toNumber(value);
      return number !== undefined && field.kind === 'int' ? Math.trunc(number) : number;
    }
    case 'text':
      return toText(value);
    case 'flag':
      return value !== false && value !== 0 && value !== '0' && value !== 'false' && value !== '';
    case 'texts':
      return (Array.isArray(value) ? value : [value]).map(toText);
    case 'value':
      return value;
  }
}

function fieldValue(field: Field, value: unknown): unknown {
  const converted = convert(field, value);
  if (converted !== undefined) return converted;
  const empty = field.default === undefined ? empty_values[field.kind] : field.default;
  // Cloning is slow, and a start has thousands of fields to fill.
  return empty && typeof empty === 'object' ? structuredClone(empty) : empty;
}

/** One record: values by field, each in the field's kind. */
export class DataRecord<Fields> {
  /** The store that holds the record, and hears of its changes. */
  store: Store<Fields> | undefined;
  private readonly values: Record<string, unknown> = {};

  constructor(
    private readonly type: RecordType,
    data: RecordData<Fields>,
  ) {
    const given = data as Record<string, unknown>;
    for (const [name, field] of type.fields) this.values[name] = fieldValue(field, given[name]);
    const id = given[type.id_field];
    if (isMissing(id) || id === '') this.values[type.id_field] = newUuid();
    else if (!type.fields.has(type.id_field)) this.values[type.id_field] = String(id);
  }

  /** The record's id, which it keeps for life. */
  get id(): RecordId {
    return this.values[this.type.id_field] as RecordId;
  }

  get<Name extends keyof Fields>(name: Name): Fields[Name] {
    return this.values[name as string] as Fields[Name];
  }

  /**
   * Sets one field, or several by a map. The record then counts as changed and its lists draw it anew, also
   * when the same map is written back.
   */
  set(name: keyof Fields, value: unknown): void;
  set(values: RecordData<Fields>): void;
  set(target: keyof Fields | RecordData<Fields>, value?: unknown): void {
    const values = typeof target === 'object' ? target : { [target]: value };
    for (const [name, new_value] of Object.entries(values)) {
      const field = this.type.fields.get(name);
      if (field && name !== this.type.id_field) this.values[name] = fieldValue(field, new_value);
    }
    this.store?.recordChanged(this);
  }

  /** All fields and the id. Maps and lists in it are the record's own. */
  data(): Fields {
    return { ...this.values } as Fields;
  }

  /** A record of the same content with an id and maps of its own, in no store. */
  copy(): DataRecord<Fields> {
    const { [this.type.id_field]: _, ...values } = this.values;
    return new DataRecord<Fields>(this.type, structuredClone(values) as RecordData<Fields>);
  }

  /** Whether the field holds what the value becomes in it, so that "7" matches 7 and 1 never matches 12. */
  matches(name: keyof Fields | 'id', value: unknown): boolean {
    const means_identity = name === 'id' && !this.type.fields.has('id');
    const field_name = means_identity ? this.type.id_field : (name as string);
    const field = this.type.fields.get(field_name) ?? { kind: 'text' };
    return !isMissing(value) && this.values[field_name] === convert(field, value);
  }
}
