import { LateCode } from '../platform/late_code';

export { serverAddress } from '../common/server';
export { recordsAsJson } from '../platform/data';
export { isOnline, probeServer, serverAnswers, whenServerIsBack, whenServerIsWell } from './connection';
export { numbered } from './delivery';
export {
  hasUnsentSets,
  isExerciseRemoved,
  numbersAdded,
  sendAddedExercise,
  sendExcludedExercise,
  sendFinishedWorkout,
  sendRemovedExercise,
  sendSets,
} from './exercise_writes';
export { followWrites } from './followers';
export {
  sendAddedFood,
  sendEatenMeal,
  sendFoodQuantity,
  sendRemovedFood,
} from './food_uploads';
export { isOfOtherPlan, withLocalChanges } from './local_changes';
export { withLocalFoods } from './local_foods';
export { newerThan, requestWithLatest } from './newer_than_reply';
export {
  defineWrites,
  hasUnsentWrites,
  isReplaying,
  keepWrite,
  makeWrite,
  makeWritesInstead,
  readKeptWrites,
  replayWrites,
  sendWaiting,
  unsentCount,
  waitingWrites,
  whenReplayed,
  whenWritesArrived,
  withdrawWrites,
  writesSince,
} from './offline_queue';
export { createWriteStores } from './offline_stores';
export {
  isPlanAwaited,
  isReplacementAwaited,
  type NewPlan,
  type Replacement,
  sendNewPlan,
  sendReplacement,
  takeBackMissed,
} from './plan_writes';
export { type RatedSet, sendRating } from './rating_writes';
export {
  clearFailures,
  commonFields,
  countFailure,
  decodeReply,
  decodeRows,
  post,
  postWithRetry,
} from './request';
export { reportUsage } from './usage_events';
export type { UsageFeature } from './usage_features';
export type { SetName, WriteKind } from './write_kind';

export const { reportScroll, reportTap } = new LateCode(() => import('./behaviour_reports')).whenThere;
