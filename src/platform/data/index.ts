export type { Sorter } from './order';
export {
  type DataRecord,
  defineRecord,
  type FieldKind,
  type FieldsOf,
  type RecordData,
  type RecordId,
} from './record';
export {
  createStore,
  dataStoreToJson,
  findStore,
  type NewRecord,
  type Store,
  type StoreEvents,
  type StoreSettings,
} from './store';
