import { notBuilt } from '../../platform/not_built';

export { type addable_exercises, createDayStores, createLibraryStore } from './day_stores';
export { defineExerciseInfo, type Exercise_Info, type Protocol, type SetEntry } from './exercise_record';

export function downloadTrainingData(
  _type?: string,
  _feeling_value?: string,
  _type_secondary?: string,
): void {
  notBuilt('downloadTrainingData');
}

export function handleNewWorkoutData(_reply?: string, _type?: string, _type_secondary?: string): void {
  notBuilt('handleNewWorkoutData');
}

export function loadMain(_loadmaintype?: string): void {
  notBuilt('loadMain');
}

export function submitProtocolBulk(): void {
  notBuilt('submitProtocolBulk');
}

export function fillTrainingCard(_type?: string): void {
  notBuilt('fillTrainingCard');
}

export function fillTrainingCardOffline(_source?: string, _loadtype?: string): void {
  notBuilt('fillTrainingCardOffline');
}

export function changeDay(_type?: string): void {
  notBuilt('changeDay');
}

export function isWorkoutChanged(): boolean {
  notBuilt('isWorkoutChanged');
  return false;
}

export function setLocationToggleButtonState(): void {
  notBuilt('setLocationToggleButtonState');
}

export function updateLocationToggle(): void {
  notBuilt('updateLocationToggle');
}

export function missedWorkoutPrompt(): void {
  notBuilt('missedWorkoutPrompt');
}

export let loaded_experience_data = false;
export let toggle_location_running = false;
/** What the form for more exercise after a workout was given. */
export let exercise_more_type = '';
export let exercise_more_time_input_value = '';
