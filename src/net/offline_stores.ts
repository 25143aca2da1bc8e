import { createStore, defineRecord, findStore, type Store } from '../platform/data';

/** An exercise's sets: a map from the set's number to its values. */
export type Sets = Record<string, unknown>;

/** What each write keeps until the server has it. */
export interface OfflineWrites {
  exclude_exercise: { ex_id: number };
  delete_exercise: { exOrder: number; date_holder: string };
  protocol_edited: {
    exPerfs: Sets;
    ex_ord: number;
    ex_id: number;
    date_holder: string;
    protocol_type: string;
    modified_by_user: number;
  };
  workout_completed: { date_holder: string; duration: number };
  add_exercise: {
    exId: number;
    protocol: string;
    exName: string;
    exOrder: number;
    exType: string;
    date_holder: string;
    searchTerm: string;
    protocolStoreData: Sets;
    modified_by_user: number;
  };
  edit_food: {
    serv_num: number;
    weight: number;
    meal_class_number: number;
    nutrition_record_id: number;
    date_holder: string;
  };
  remove_food: { nutrition_record_id: number; date_holder: string };
  add_food: {
    NDB_no: number;
    serving_number: number;
    serving_type: string;
    quantity_in_grams: number;
    entry_source: string;
    nutrition_search_term: string;
    nutrition_search_position: number;
    meal_no: number;
    date_holder: string;
    /** Names the entry in the food log until the server has given it an id. */
    provisional_id: number;
  };
}

export type WriteKind = keyof OfflineWrites;
export type MadeWrite = { [Kind in WriteKind]: { kind: Kind; values: OfflineWrites[Kind] } }[WriteKind];

/** In the order in which a replay sends them. */
export const write_kinds: readonly WriteKind[] = [
  'exclude_exercise',
  'delete_exercise',
  'protocol_edited',
  'workout_completed',
  'add_exercise',
  'edit_food',
  'remove_food',
  'add_food',
];

/** Creates the eight stores, empty: what is persisted is read by `loadStoredData`. */
export function createOfflineStores(): void {
  defineRecord<OfflineWrites['exclude_exercise']>('exclude_exercise', { fields: { ex_id: 'int' } });
  defineRecord<OfflineWrites['delete_exercise']>('delete_exercise', {
    fields: { exOrder: 'int', date_holder: 'text' },
  });
  defineRecord<OfflineWrites['protocol_edited']>('protocol_edited', {
    fields: {
      exPerfs: 'value',
      ex_ord: 'int',
      ex_id: 'int',
      date_holder: 'text',
      protocol_type: 'text',
      modified_by_user: 'int',
    },
  });
  defineRecord<OfflineWrites['workout_completed']>('workout_completed', {
    fields: { date_holder: 'text', duration: 'int' },
  });
  defineRecord<OfflineWrites['add_exercise']>('add_exercise', {
    fields: {
      exId: 'int',
      protocol: 'text',
      exName: 'text',
      exOrder: 'int',
      exType: 'text',
      date_holder: 'text',
      searchTerm: 'text',
      protocolStoreData: 'value',
      modified_by_user: 'int',
    },
  });
  defineRecord<OfflineWrites['edit_food']>('edit_food', {
    fields: {
      serv_num: 'number',
      weight: 'number',
      meal_class_number: 'int',
      nutrition_record_id: 'int',
      date_holder: 'text',
    },
  });
  defineRecord<OfflineWrites['remove_food']>('remove_food', {
    fields: { nutrition_record_id: 'int', date_holder: 'text' },
  });
  defineRecord<OfflineWrites['add_food']>('add_food', {
    fields: {
      NDB_no: 'int',
      serving_number: 'number',
      serving_type: 'text',
      quantity_in_grams: 'number',
      entry_source: 'text',
      nutrition_search_term: 'text',
      nutrition_search_position: 'int',
      meal_no: 'int',
      date_holder: 'text',
      provisional_id: 'int',
    },
  });
  for (const kind of write_kinds) {
    createStore({ id: `${kind}_store`, record: kind, persistence: `${kind}_local` });
  }
}

/** The store that holds the writes of one kind. */
export function offlineStore<Kind extends WriteKind>(kind: Kind): Store<OfflineWrites[Kind]> {
  return findStore<OfflineWrites[Kind]>(`${kind}_store`)!;
}
