export { dataStoreToJson } from '../platform/data';
export { storeScrollData, storeTapData } from './behaviour_reports';
export { checkInternetConnection, connectionIsOnline } from './connection';
export { determineOnlineOfflineLoading } from './day_loading';
export { loadPreAuthTmp } from './device_profile';
export {
  addExerciseToServer,
  deleteExerciseFromServer,
  excludeExerciseFromServer,
  recordWorkout,
  uploadProtocolChanges,
} from './exercise_writes';
export { addFoodUpload, editFoodUpload, removeFoodUpload } from './food_writes';
export { withLocalChanges } from './local_changes';
export {
  getStoredDataCount,
  hasUnsentWrites,
  loadStoredData,
  loadStoredDataStores,
  storeInputData,
  uploadStoredData,
} from './offline_queue';
export {
  clearFailures,
  commonFields,
  countFailure,
  decodeReply,
  type Form,
  post,
  postWithRetry,
} from './request';
export { storeSQMData, submitSQMData } from './usage_events';
