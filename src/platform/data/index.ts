export {
  type DataRecord,
  defineRecord,
  type FieldKind,
  type FieldsOf,
  type KindsFor,
  newUuid,
  type RecordData,
  type RecordId,
} from './record';
export {
  createStore,
  findStore,
  recordsAsJson,
  type Store,
  type StoreEvents,
} from './store';
