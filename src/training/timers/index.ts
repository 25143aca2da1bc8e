import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { loadOnce } from '../../platform/load_once';
import { type Description, later } from '../../platform/screen';

export { exercise_timer_running } from '../session/session';
export { showTimerCompletedMessage } from './completion/completed_message';
export {
  checkWorkoutCompleted,
  checkWorkoutCompletedCore,
  isCompletedViewShown,
  removeCompletedView,
} from './completion/completion';
export { isExtraWorkoutAsked, setWorkoutCompletedScene } from './completion/completion_panel';
export { showExerciseTimer } from './exercise_timer';
export {
  addPreWorkoutCarousel,
  addTestCheck,
  checkInFront,
  checkInPage,
  checkInTitle,
  endWorkoutCheck,
  hideCheckIn,
  isCheckInInFront,
  isCheckInShown,
  removeTestCheck,
  roomForPlan,
  setPreWorkoutView,
} from './feedback/check_ins';
export { tryRunTimer } from './timer_restore';
export {
  hasTimer,
  hideTimerContainer,
  isTimerShown,
} from './timer_sheet';

/** Fetches the table of tracks, which counts from the next playlist on. */
export function loadMusicFiles(): void {
  QVApp.net.downloadLater(() => import('./sound/music_table').then(table => table.loadMusicFiles()));
}

const musicCode = loadOnce(() => import('./sound/music'));

/** Music from now on, where the user wants it; once, however often that is asked for. */
export function initializeMusic(source?: string): void {
  if (stored.music_enabled.isOn()) void musicCode().then(music => music.initializeMusic(source));
}

/** Ends the music until the next set. */
export function stopMusic(): void {
  void musicCode().then(music => music.stopMusic());
}

/** The kinds of music to choose from, for the "settings" or for the music's own "controls". */
export function loadMusicGenres(type: 'settings' | 'controls'): Description {
  return later(() => import('./sound/music_genres').then(music => music.loadMusicGenres(type)), {
    id: `music_genres_${type}`,
  });
}
