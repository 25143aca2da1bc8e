export { serverAddress } from '../common/server';
export { dataStoreToJson } from '../platform/data';
export { storeScrollData, storeTapData } from './behaviour_reports';
export { checkInternetConnection, connectionIsOnline, serverAnswers, whenBack } from './connection';
export { determineOnlineOfflineLoading } from './day_loading';
export {
  addExerciseToServer,
  deleteExerciseFromServer,
  excludeExerciseFromServer,
  isExerciseRemoved,
  isExerciseUnsent,
  recordWorkout,
  uploadProtocolChanges,
  withdrawSets,
} from './exercise_writes';
export { addFoodUpload, addMealUpload, editFoodUpload, removeFoodUpload } from './food_uploads';
export { beginLaterDownloads, downloadLater } from './later_downloads';
export { withLocalChanges } from './local_changes';
export { withLocalFoods } from './local_foods';
export { loadPreAuthTmp } from './new_visitor';
export { askWithLatest, newerThan } from './newer_than_reply';
export {
  defineWrites,
  endPauses,
  getStoredDataCount,
  hasUnsentWrites,
  loadStoredData,
  makeWrite,
  sendWaiting,
  storeInputData,
  uploadStoredData,
  waitingWrites,
  whenArrived,
  withdrawWrites,
  writesSince,
} from './offline_queue';
export { loadStoredDataStores } from './offline_stores';
export {
  clearFailures,
  commonFields,
  countFailure,
  decodeReply,
  decodeRows,
  post,
  postWithRetry,
  type Row,
} from './request';
export { storeSQMData, submitSQMData } from './usage_events';
export type { WriteKind } from './write_kind';
