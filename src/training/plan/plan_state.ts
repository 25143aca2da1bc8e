/** What the plan tells the other subsystems of its state. */

/** A day's workout, or the page in its place, was put on the training screen in this run. */
export let loaded_experience_data = false;

/** The viewed day is on screen from storage while the server's reply is due: nothing needs to be covered. */
export let is_stored_day_shown = false;

/** The workout was planned anew for another place, and the menu is still to show what changed. */
export let toggle_location_running = false;

/** What the next extra workout is to be: its minutes as text, and its kind. */
export let exercise_more_time_input_value = '10';
export let exercise_more_type = 'mobility';

export function noteLoadedExperience(): void {
  loaded_experience_data = true;
}

export function noteStoredDayShown(shown: boolean): void {
  is_stored_day_shown = shown;
}

/** For the plan and the menu, which ends it. */
export function setToggleLocationRunning(running: boolean): void {
  toggle_location_running = running;
}

export function setExerciseMoreTime(minutes: string): void {
  exercise_more_time_input_value = minutes;
}

export function setExerciseMoreType(type: string): void {
  exercise_more_type = type;
}
