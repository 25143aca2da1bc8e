/** What the training screen shows of the viewed day. */

/** A day's workout, or the page in its place, was put on the training screen in this run. */
export let loaded_experience_data = false;

/** The viewed day is on screen from storage while the server's reply is due: nothing needs to be covered. */
export let is_stored_day_shown = false;

/** The workout was planned anew for another place, and the list is still to show what changed. */
export let toggle_location_running = false;

export function noteLoadedExperience(): void {
  loaded_experience_data = true;
}

export function noteStoredDayShown(shown: boolean): void {
  is_stored_day_shown = shown;
}

/** For the plan, and the list, which ends it. */
export function setToggleLocationRunning(running: boolean): void {
  toggle_location_running = running;
}
