import { QVApp } from '../app';
import { findStore } from '../platform/data';
import { atMost } from '../platform/patience';
import { screens } from './tab_screens';

/** The user gets the day also while a long queue waits: what the server doesn't have yet is added to its reply. */
const longest_replay_wait = 8000;

/** How the viewed day comes on the screens of an experience. */
interface Day {
  download(): void;
  /** From what is on the phone. */
  fillOffline(): void;
}

/** Brings the viewed day: at the start of the app with what was logged offline, and with what the tabs show besides. */
export function fillWithViewedDay({ download, fillOffline }: Day, is_start = false): void {
  const { net } = QVApp;
  watchkit.clearWatchCommands();
  if (!net.isOnline()) return fillFromPhone(fillOffline);
  if (!is_start) return download();
  net.readKeptWrites();
  net.replayWrites();
  // The downloaded day then contains what was logged offline.
  if (net.isReplaying()) void atMost(longest_replay_wait, net.whenReplayed()).then(download);
  else download();
  screens.downloadRest();
}

/** Shows the viewed day without the server, also where there is one. */
export function fillFromPhone(fillOffline: Day['fillOffline']): void {
  fillOffline();
  // Also when no day is stored: what was logged offline goes as soon as the server answers.
  QVApp.net.readKeptWrites();
  if (QVApp.net.unsentCount() > 0) QVApp.net.probeServer();
  findStore('notifications_list')?.load();
  QVApp.net.reportUsage('load_app_data', 'offline');
}
