import { QVApp } from '../app';
import { loading, loadingStopped } from '../common/busy_mask';
import { find, KeypadField, withClass } from '../platform/screen';
import { readStored, removeStored } from '../platform/storage';

/** Names the change of units or layout after which the app has to start anew. */
export const app_reload_due = 'switch_measurement_system_reload';

let last_turn = 0;

/** What was typed a moment ago counts as entered. */
export function takeOpenEntries(): void {
  const sheet = find('training_settings')?.element;
  for (const field of withClass('q-keypad-field')) {
    if (field instanceof KeypadField && sheet?.contains(field.element)) field.fire('action');
  }
}

/** Fetches the exercises removed for good anew, once the server knows which the user has taken back. */
export async function refreshExclusions(): Promise<void> {
  if (!find('exercise_exclusions_list')) return;
  await QVApp.preferences.preferencesArrived();
  QVApp.exercises.downloadExerciseExclusions();
}

/** Has the server plan from what the user has changed, once it knows all of it, and fetches the day anew. */
export async function applyChanges(): Promise<void> {
  const turn = ++last_turn;
  const area = readStored(app_reload_due) ? 'viewport' : 'main_view';
  if (area === 'viewport' || QVApp.workout.isTrainingOpen()) loading(area);
  const has_arrived = await QVApp.preferences.preferencesArrived();
  if (turn !== last_turn) return;
  // A server that left them without an answer would keep the user from the workout for another half a minute.
  const is_answered = has_arrived || !QVApp.net.hasUnsentWrites();
  if (readStored(app_reload_due)) {
    // The new start fetches the day, too.
    if (has_arrived) forgetChanges();
    removeStored(app_reload_due);
    QVApp.shell.hardAppReload(app_reload_due);
  } else if (QVApp.settings.trainingSettingsHidden && QVApp.net.connectionIsOnline() && is_answered) {
    if (has_arrived) forgetChanges();
    if (QVApp.workout.loaded_experience_data) QVApp.plan.downloadTrainingData();
  } else loadingStopped(area);
}

function forgetChanges(): void {
  removeStored('changed_settings');
  QVApp.workout.forgetPlace();
}
