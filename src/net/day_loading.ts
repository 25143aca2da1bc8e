import { QVApp } from '../app';
import { todays_date } from '../common/days';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { atMost } from '../platform/patience';
import { checkInternetConnection, connectionIsOnline } from './connection';
import { downloadLater } from './later_downloads';
import {
  getStoredDataCount,
  isReplaying,
  loadStoredData,
  uploadStoredData,
  whenReplayed,
} from './offline_queue';
import { storeSQMData } from './usage_events';

/** With "watch_first_load" the watch holds sets of today's workout, and hands them over soon. */
type LoadType = 'hard' | 'experience_switch' | 'watch_first_load';
type Source = 'train' | 'nutrition';

/** A long queue keeps nobody from the day: what the server doesn't have yet is added to its reply. */
const longest_replay_wait = 8000;

/** Fills the screens of an experience with the viewed day, from the server, from memory or from storage. */
export function determineOnlineOfflineLoading(loadtype: LoadType, source: Source): void {
  watchkit.clearWatchCommands();
  if (!connectionIsOnline() || loadtype === 'watch_first_load') loadFromStorage(source, loadtype);
  else if (loadtype === 'hard') loadAtStart(source);
  else loadAtSwitch(source, loadtype);
}

function loadAtStart(source: Source): void {
  loadStoredData();
  if (getStoredDataCount() > 0) uploadStoredData();
  // The downloaded day then contains what was logged offline.
  if (isReplaying()) void atMost(longest_replay_wait, whenReplayed()).then(() => download(source));
  else download(source);
  // Someone who has just signed up or in has no list of insights yet.
  const { downloadNotificationsBulk, downloadNotificationsList } = QVApp.notifications;
  downloadLater(QVApp.account.is_sign_up_offered ? downloadNotificationsBulk : downloadNotificationsList);
  downloadLater(() => QVApp.notifications.checkNotificationSingle());
  downloadLater(() => QVApp.dashboard.prepareCharts());
}

function download(source: Source): void {
  if (source === 'train') QVApp.plan.downloadTrainingData();
  else QVApp.nutrition.downloadNutritionData();
}

function loadAtSwitch(source: Source, loadtype: LoadType): void {
  const is_here =
    source === 'train'
      ? stored.downloaded_exercise_date.isOf(todays_date)
      : stored.downloaded_nutrition_date.isOf(todays_date);
  if (!is_here) download(source);
  else if (source === 'train') QVApp.workout.fillTrainingCard();
  else if (findStore('nutrition_targets')?.count()) QVApp.nutrition.fillNutritionData();
  else QVApp.nutrition.fillNutritionDataOffline(loadtype);
}

function loadFromStorage(source: Source, loadtype: LoadType): void {
  if (source === 'train') QVApp.workout.fillTrainingCardOffline('offlinehandling', loadtype);
  else QVApp.nutrition.fillNutritionDataOffline(loadtype);
  // Also when no day is stored: what was logged offline goes as soon as the server answers.
  loadStoredData();
  if (getStoredDataCount() > 0) checkInternetConnection();
  findStore('notifications_list')?.load();
  storeSQMData('load_app_data', 'offline');
}
