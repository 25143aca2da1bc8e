import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { loadOnce } from '../../platform/load_once';
import { type Description, later } from '../../platform/screen';

export { is_set_timer_running } from '../session/session';
export { announceTimerEnd } from './completion/completed_message';
export {
  isCompletionShown,
  isWorkoutDone,
  refreshCompletion,
  removeCompletion,
} from './completion/completion';
export { closeExtraWorkoutForm, isExtraWorkoutFormOpen } from './completion/completion_panel';
export { startSetTimer } from './exercise_timer';
export {
  addTestCheck,
  checkPage,
  checkTitle,
  closeWorkoutCheck,
  currentCheck,
  hideCheck,
  isCheckInFront,
  isCheckShown,
  prepareChecks,
  removeTestCheck,
  roomForPlan,
  showCheck,
} from './feedback/check_ins';
export { bringTimerAlong } from './timer_restore';
export {
  hasTimer,
  hideTimer,
  isTimerShown,
} from './timer_sheet';

/** Fetches the table of tracks, which counts from the next playlist on. */
export function downloadTracks(): void {
  QVApp.net.downloadLater(() => import('./sound/music_table').then(table => table.downloadTracks()));
}

const musicCode = loadOnce(() => import('./sound/music'));

/** Music from now on, where the user wants it; once, however often that is asked for. */
export function startMusic(source?: string): void {
  if (stored.music_enabled.isOn()) void musicCode().then(music => music.startMusic(source));
}

/** Ends the music until the next set. */
export function stopMusic(): void {
  void musicCode().then(music => music.stopMusic());
}

/** The kinds of music to choose from, for the "settings" or for the music's own "controls". */
export function musicGenres(type: 'settings' | 'controls'): Description {
  return later(() => import('./sound/music_genres').then(music => music.musicGenres(type)), {
    id: `music_genres_${type}`,
  });
}
