import { notBuilt } from '../../platform/not_built';
import { type Description, later } from '../../platform/screen';

export {
  addPreWorkoutCarousel,
  checkInTitle,
  hasFeelingCheck,
  hasTestCheck,
  hideCheckIn,
  isCheckInShown,
  removeTestCheck,
  setPreWorkoutView,
} from './check_ins';
export { showTimerCompletedMessage } from './completed_message';
export {
  checkWorkoutCompleted,
  checkWorkoutCompletedCore,
  isCompletedViewShown,
  removeCompletedView,
} from './completion';
export { isExtraWorkoutAsked, setWorkoutCompletedScene } from './completion_panel';
export { showExerciseTimer } from './exercise_timer';
export { createExerciseTimer } from './timer_controls';
export { tryRunTimer } from './timer_restore';
export {
  bringTimer,
  exercise_timer_running,
  hasTimer,
  hideTimerContainer,
  isTimerShown,
  showTimerContainer,
} from './timer_sheet';

export function loadAudioFunctionality(): void {
  notBuilt('loadAudioFunctionality');
}

export function loadMusicFiles(): void {
  notBuilt('loadMusicFiles');
}

export function initializeMusic(_reinitialize?: boolean, _skip_interface?: boolean, _source?: string): void {
  notBuilt('initializeMusic');
}

export function stopMusic(_source?: string): void {
  notBuilt('stopMusic');
}

/** The kinds of music to choose from, for the "settings" or for the music's own "controls". */
export function loadMusicGenres(type: 'settings' | 'controls'): Description {
  return later(() => import('./music_genres').then(music => music.loadMusicGenres(type)), {
    id: `music_genres_${type}`,
  });
}

export function uploadExerciseFeelingCheck(_value?: string): void {
  notBuilt('uploadExerciseFeelingCheck');
}
