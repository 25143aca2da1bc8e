import { notBuilt } from '../platform/not_built';

export function storeSQMData(
  _feature?: string,
  _action?: string,
  _detail?: string,
  _store_first_of_kind?: boolean,
  _temporary_bypass?: boolean,
): void {
  notBuilt('storeSQMData');
}

export function submitSQMData(_feature?: string, _action?: string): void {
  notBuilt('submitSQMData');
}

export function dataStoreToJson(_store_id?: string): string | false {
  notBuilt('dataStoreToJson');
  return false;
}

export function storeScrollData(
  _page?: string,
  _value?: string,
  _max_value?: number,
  _max_possible_value?: number,
): void {
  notBuilt('storeScrollData');
}

export function checkInternetConnection(): void {
  notBuilt('checkInternetConnection');
}

export function connectionIsOnline(): boolean {
  notBuilt('connectionIsOnline');
  return false;
}

export function loadStoredDataStores(): void {
  notBuilt('loadStoredDataStores');
}

export function storeInputData(_store_id?: string, _data?: unknown): void {
  notBuilt('storeInputData');
}

export function loadStoredData(): void {
  notBuilt('loadStoredData');
}

export function getStoredDataCount(): number {
  notBuilt('getStoredDataCount');
  return 0;
}

export function determineOnlineOfflineLoading(_loadtype?: string, _source?: string, _detail?: string): void {
  notBuilt('determineOnlineOfflineLoading');
}

export function addFoodUpload(
  _NDB_no?: number,
  _serving_number?: number,
  _serving_type?: string,
  _quantity_in_grams?: number,
  _entry_source?: string,
  _nutrition_search_term?: string,
  _nutrition_search_position?: number,
  _food_log_position?: number,
  _offline?: unknown,
  _meal_no?: number,
): void {
  notBuilt('addFoodUpload');
}

export function editFoodUpload(
  _new_serving?: number,
  _weight?: number,
  _nutrition_record_id?: number,
  _offline?: unknown,
  _meal_class_number?: number,
): void {
  notBuilt('editFoodUpload');
}

export function removeFoodUpload(_nutrition_record_id?: number, _offline?: unknown): void {
  notBuilt('removeFoodUpload');
}

export function addExerciseToServer(
  _ex_id?: number,
  _protocol_type?: string,
  _ex_name?: string,
  _ex_ord?: number,
  _ex_type?: string,
  _date_holder?: string,
  _search_term?: string,
  _offline?: unknown,
  _protocolStoreData?: unknown,
  _modified_by_user?: string,
): void {
  notBuilt('addExerciseToServer');
}

export function deleteExerciseFromServer(_ex_ord?: number, _date_holder?: string, _offline?: unknown): void {
  notBuilt('deleteExerciseFromServer');
}

export function excludeExerciseFromServer(_ex_id?: number, _offline?: unknown): void {
  notBuilt('excludeExerciseFromServer');
}

export function uploadProtocolChanges(
  _exPerfs?: unknown,
  _ex_ord?: number,
  _date_holder?: string,
  _ex_id?: number,
  _offline?: unknown,
  _protocol_type?: string,
  _modified_by_user?: string,
): void {
  notBuilt('uploadProtocolChanges');
}

export function storePreAuthDataPartial(): void {
  notBuilt('storePreAuthDataPartial');
}

export function loadPreAuthTmp(): void {
  notBuilt('loadPreAuthTmp');
}
