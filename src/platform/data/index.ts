export type { Sorter } from './order';
export {
  type DataRecord,
  defineRecord,
  type FieldKind,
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
