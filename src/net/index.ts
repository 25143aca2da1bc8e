/*
 * Gathers what the neighbouring modules offer under one import path, passing names and types
 * through unchanged. Its only code of its own is the pair of report functions at the end.
 */
import { LateCode } from '../platform/late_code';

export { serverAddress } from '../common/server';
export { recordsAsJson } from '../platform/data';
export { isOnline, probeServer, serverAnswers, whenServerIsBack, whenServerIsWell } from './connection';
export { numbered } from './delivery';
export { followLink } from './followers';
export type { MadeWrite } from './kept_writes';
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
export {
  clearFailures,
  commonFields,
  countFailure,
  decodeReply,
  decodeRows,
  post,
  postWithRetry,
} from './request';
export { startLink } from './start_link';
export { reportUsage } from './usage_events';
export type { UsageFeature } from './usage_features';
export type { SetName, WriteKind } from './write_kind';

/**
 * A static re-export like those above would load the reporting module along with this one; the
 * dynamic import sits in a function, so it starts only when that is called.
 */
export const { reportScroll, reportTap } = new LateCode(() => import('./behaviour_reports')).whenThere;
