import { QVApp } from '../app';
import { todays_date } from '../common/days';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { atMost } from '../platform/patience';
import { screens } from './tab_screens';

/** With "watch_first_load" the watch holds sets of today's workout, and hands them over soon. */
type LoadType = 'hard' | 'experience_switch' | 'watch_first_load';
type Source = 'train' | 'nutrition';

/** A long queue keeps nobody from the day: what the server doesn't have yet is added to its reply. */
const longest_replay_wait = 8000;

/** Fills the screens of an experience with the viewed day, from the server, from memory or from storage. */
export function fillWithViewedDay(loadtype: LoadType, source: Source): void {
  watchkit.clearWatchCommands();
  if (!QVApp.net.isOnline() || loadtype === 'watch_first_load') fillFromStorage(source, loadtype);
  else if (loadtype === 'hard') fillAtStart(source);
  else fillAtSwitch(source, loadtype);
}

function fillAtStart(source: Source): void {
  const { net } = QVApp;
  net.readKeptWrites();
  if (net.unsentCount() > 0) net.replayWrites();
  // The downloaded day then contains what was logged offline.
  if (net.isReplaying()) void atMost(longest_replay_wait, net.whenReplayed()).then(() => download(source));
  else download(source);
  screens.downloadLater();
}

function download(source: Source): void {
  if (source === 'train') QVApp.plan.downloadDay();
  else QVApp.nutrition.downloadDay();
}

function fillAtSwitch(source: Source, loadtype: LoadType): void {
  const is_here =
    source === 'train'
      ? stored.downloaded_exercise_date.isOf(todays_date)
      : stored.downloaded_nutrition_date.isOf(todays_date);
  if (!is_here) download(source);
  else if (source === 'train') QVApp.workout.fillTraining();
  else if (findStore('nutrition_targets')?.count()) QVApp.nutrition.fillNutrition();
  else QVApp.nutrition.fillNutritionOffline(loadtype);
}

function fillFromStorage(source: Source, loadtype: LoadType): void {
  if (source === 'train') QVApp.workout.fillTrainingOffline('offlinehandling', loadtype);
  else QVApp.nutrition.fillNutritionOffline(loadtype);
  // Also when no day is stored: what was logged offline goes as soon as the server answers.
  QVApp.net.readKeptWrites();
  if (QVApp.net.unsentCount() > 0) QVApp.net.probeServer();
  findStore('notifications_list')?.load();
  QVApp.net.reportUsage('load_app_data', 'offline');
}
