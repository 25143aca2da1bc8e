import type {
  MeasurementName,
  ProtocolType,
  MeasurementFormat as SentFormat,
  Unread,
} from '../../../protocol';
import { QVApp } from '../../app';
import { current_lang } from '../../common/device';
import * as stored from '../../common/stored';
import {
  createStore,
  type DataRecord,
  defineRecord,
  type FieldsOf,
  findStore,
  type KindsFor,
  recordsAsJson,
  type Store,
} from '../../platform/data';

const fields = {
  id: 'text',
  protocol_type: 'text',
  measurement_name: 'text',
  /** The place of the measurement in a set, smallest first. */
  print_order: 'int',
  print_prefix: 'text',
  /** The unit in the user's language, and in English. */
  print_suffix: 'text',
  print_suffix_en: 'text',
  print_suffix_few: 'text',
  /** The measurement that a performance timer counts down, or "false"; the same in all rows of a type. */
  protocol_type_timer_measurement: 'text',
  protocol_type_hr_measurement: 'text',
  max_value: { kind: 'int', default: 1000 },
  mobile_input: { kind: 'int', default: 1 },
} as const satisfies KindsFor<SentFormat & { id: string }>;

/** One measurement of one protocol type, as the server lays it down. */
export interface MeasurementFormat extends FieldsOf<typeof fields> {
  measurement_name: MeasurementName;
}

/** Creates the store of the formats, empty; the persisted ones stay. */
export function createFormatStore(): Store<MeasurementFormat> {
  defineRecord<MeasurementFormat>('protocol_formats_list', { fields });
  return createStore<MeasurementFormat>({
    id: 'protocol_formats',
    record: 'protocol_formats_list',
    persistence: 'protocol_formats_local',
    gives_way: 'late',
    sorters: [{ by: format => -format.get('print_order') }],
  });
}

/** The store of the formats, once it was made. */
export function formats(): Store<MeasurementFormat> | undefined {
  return findStore<MeasurementFormat>('protocol_formats');
}

/** Whether the formats are there, without which no card can be drawn. */
export function hasFormats(): boolean {
  const store = formats();
  if (!store?.count()) store?.load();
  return Boolean(store?.count());
}

function formatsOf(protocol_type: ProtocolType): DataRecord<MeasurementFormat>[] {
  const type = protocol_type.toLowerCase();
  const rows = formats()?.records() ?? [];
  return rows.filter(row => row.get('protocol_type').toLowerCase() === type);
}

/** How a measurement of a protocol type is shown; undefined when it isn't. */
export function measurementFormat(
  protocol_type: ProtocolType,
  measurement: string,
): MeasurementFormat | undefined {
  return formatsOf(protocol_type)
    .find(row => row.get('measurement_name') === measurement)
    ?.data();
}

/** The names of all that is measured in a set of a protocol type. */
export function measurementNames(protocol_type: ProtocolType): MeasurementName[] {
  return formatsOf(protocol_type).map(row => row.get('measurement_name'));
}

/** The measurement that a performance timer counts down; undefined for an untimed protocol type. */
export function timerMeasurement(protocol_type: ProtocolType): string | undefined {
  const measurement = formatsOf(protocol_type)[0]?.get('protocol_type_timer_measurement');
  return measurement === 'false' ? undefined : measurement || undefined;
}

/** The formats of a visitor, or of the user before, may be in other units than the sets of the user who has just signed in. */
export function forgetFormats(): void {
  const store = formats() ?? createFormatStore();
  store.replaceAll();
  store.saveInPlaceOfAll();
  stored.protocol_formats_store_length.forget();
  stored.protocol_formats_measurement_system.forget();
  stored.library_version.forget();
}

/**
 * Once the user has chosen other units, the next start has sets and formats in those. A set that is still to be sent goes in
 * the old ones, which then stay until the server has it.
 */
export function forgetFormatsOfOtherUnits(): void {
  const chosen = QVApp.preferences.preferenceText('measurement_system');
  if (QVApp.changes.hasUnsentSets()) return;
  if (stored.protocol_formats_measurement_system.get() !== chosen) forgetFormats();
}

/** In which units formats are. */
export function unitsOf(rows: readonly Unread<SentFormat>[]): 'metric' | 'us_customary' {
  const weight = rows.find(row => row.protocol_type === 'set_rep' && row.measurement_name === 'weight');
  return weight?.print_suffix_en === 'kg' ? 'metric' : 'us_customary';
}

/** Stores the formats. */
export function keepFormats(rows: readonly Unread<SentFormat>[]): void {
  const store = formats() ?? createFormatStore();
  store.replaceAll(rows);
  store.saveInPlaceOfAll();
  stored.protocol_formats_store_length.set(rows.length);
  stored.protocol_formats_measurement_system.set(unitsOf(rows));
  stored.protocol_formats_language.set(current_lang);
  watchkit.sendMessageToWatch('copyProtocolFormatsStore');
  if (current_lang !== 'ru') watchkit.saveProtocolFormats(recordsAsJson('protocol_formats'));
}
