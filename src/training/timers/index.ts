import { notBuilt } from '../../platform/not_built';

export function showExerciseTimer(
  _type?: string,
  _i?: number,
  _instance?: number,
  _timer_measurement?: string,
  _protocol_type?: string,
  _two_sided_counter?: string,
  _tot_inst?: number,
  _from_reload?: boolean,
  _finish_existing_timer?: boolean,
): void {
  notBuilt('showExerciseTimer');
}

export function tryRunTimer(): void {
  notBuilt('tryRunTimer');
}

export function showTimerCompletedMessage(_type?: string): boolean {
  notBuilt('showTimerCompletedMessage');
  return false;
}

export function createExerciseTimer(): void {
  notBuilt('createExerciseTimer');
}

export function showTimerContainer(_card_number?: number): void {
  notBuilt('showTimerContainer');
}

export function hideTimerContainer(
  _card_number?: number,
  _exercise_completed?: boolean,
  _set_completed?: boolean,
): void {
  notBuilt('hideTimerContainer');
}

export function uploadExerciseFeedback(_value?: string): void {
  notBuilt('uploadExerciseFeedback');
}

export function completeLoadingIndicator(_container?: string): void {
  notBuilt('completeLoadingIndicator');
}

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

export function loadMusicGenres(_type?: string): unknown {
  notBuilt('loadMusicGenres');
  return undefined;
}

export function addPreWorkoutCarousel(): void {
  notBuilt('addPreWorkoutCarousel');
}

export function setPreWorkoutView(_view?: string, _animated?: boolean): void {
  notBuilt('setPreWorkoutView');
}

export function uploadExerciseFeelingCheck(_value?: string): void {
  notBuilt('uploadExerciseFeelingCheck');
}

export function checkWorkoutCompletedCore(): boolean {
  notBuilt('checkWorkoutCompletedCore');
  return false;
}

export function checkWorkoutCompleted(_source?: string, _type?: string): boolean {
  notBuilt('checkWorkoutCompleted');
  return false;
}

export function setWorkoutCompletedScene(): void {
  notBuilt('setWorkoutCompletedScene');
}

export function workoutCompleted(_date?: string, _offline?: unknown, _source?: string): void {
  notBuilt('workoutCompleted');
}

export function getWorkoutCaloriesBurned(_start?: number, _end?: number, _source?: string): void {
  notBuilt('getWorkoutCaloriesBurned');
}

/** True while a timer is bound to a set. */
export let exercise_timer_running = false;
