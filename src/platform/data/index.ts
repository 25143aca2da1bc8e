export type { Sorter } from './order';
export {
  type DataRecord,
  defineRecord,
  type FieldKind,
  type FieldsOf,
  type KindsFor,
  type RecordData,
  type RecordId,
} from './record';
export {
  createStore,
  findStore,
  type NewRecord,
  recordsAsJson,
  type Store,
  type StoreEvents,
  type StoreSettings,
} from './store';
