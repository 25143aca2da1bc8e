import { QVApp } from '../app';
import { todays_date } from '../common/days';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { atMost } from '../platform/patience';
import { type DaySource, type LoadType, screens } from './tab_screens';

/** A long queue keeps nobody from the day: what the server doesn't have yet is added to its reply. */
const longest_replay_wait = 8000;

/** Fills the screens of an experience with the viewed day, from the server, from memory or from storage. */
export function fillWithViewedDay(loadtype: LoadType, source: DaySource): void {
  watchkit.clearWatchCommands();
  if (!QVApp.net.isOnline() || loadtype === 'watch_first_load') fillFromStorage(source, loadtype);
  else if (loadtype === 'hard') fillAtStart(source);
  else fillAtSwitch(source, loadtype);
}

function fillAtStart(source: DaySource): void {
  const { net } = QVApp;
  net.readKeptWrites();
  net.replayWrites();
  // The downloaded day then contains what was logged offline.
  if (net.isReplaying())
    void atMost(longest_replay_wait, net.whenReplayed()).then(() => screens.days[source].download());
  else screens.days[source].download();
  screens.downloadRest();
}

function fillAtSwitch(source: DaySource, loadtype: LoadType): void {
  const is_here =
    source === 'train'
      ? stored.downloaded_exercise_date.isOf(todays_date)
      : stored.downloaded_nutrition_date.isOf(todays_date);
  if (!is_here) screens.days[source].download();
  else screens.days[source].fill(loadtype);
}

function fillFromStorage(source: DaySource, loadtype: LoadType): void {
  screens.days[source].fillOffline(loadtype);
  // Also when no day is stored: what was logged offline goes as soon as the server answers.
  QVApp.net.readKeptWrites();
  if (QVApp.net.unsentCount() > 0) QVApp.net.probeServer();
  findStore('notifications_list')?.load();
  QVApp.net.reportUsage('load_app_data', 'offline');
}
