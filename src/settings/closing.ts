import { QVApp } from '../app';
import { endBusy, showBusy } from '../common/screen/busy_mask';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { find, KeypadField, List, withClass } from '../platform/screen';
import { is_set_timer_running, session } from '../training/session/session';

let last_turn = 0;

/** What was typed a moment ago counts as entered. */
export function takeOpenEntries(): void {
  const sheet = find('training_settings')?.element;
  for (const field of withClass('q-keypad-field')) {
    if (field instanceof KeypadField && sheet?.contains(field.element)) field.fire('action');
  }
}

/**
 * Exercises that the user has just taken back are no longer there when they open the list of those removed for good again.
 * It comes anew once the server knows of those.
 */
export async function downloadOpenExclusions(): Promise<void> {
  const list = find('exercise_exclusions_list', List);
  if (!list) return;
  findStore('exercise_exclusions_store')?.remove([...list.selected]);
  await QVApp.preferences.whenPreferencesArrived();
  void QVApp.exercises.downloadExclusions();
}

/** Has the server plan from what the user has changed, once it knows all of it, and fetches the day anew. */
export async function applyChanges(): Promise<void> {
  const turn = ++last_turn;
  const area = stored.switch_measurement_system_reload.isOn() ? 'viewport' : 'main_view';
  // A user who rests between two sets goes on with them until the new plan is there.
  const is_idle = QVApp.workout.isTrainingOpen() && !is_set_timer_running;
  if (area === 'viewport' || is_idle) showBusy(area);
  const has_arrived = await QVApp.preferences.whenPreferencesArrived();
  if (turn !== last_turn) return;
  if (!has_arrived) applyOnceArrived(turn);
  // A server that left them without an answer would keep the user from the workout for another half a minute.
  const is_answered = has_arrived || !QVApp.net.hasUnsentWrites();
  if (stored.switch_measurement_system_reload.isOn()) {
    // The new start fetches the day, too.
    if (has_arrived) stored.changed_settings.forget();
    stored.switch_measurement_system_reload.forget();
    QVApp.plan.forgetFormatsOfOtherUnits();
    QVApp.ui.restartApp(stored.switch_measurement_system_reload.key);
  } else if (!QVApp.ui.isAt('settings') && QVApp.net.isOnline() && is_answered) {
    if (has_arrived) stored.changed_settings.forget();
    if (session.was_day_shown) QVApp.plan.downloadDay();
    // The workouts may be on other days.
    QVApp.notifications.scheduleNotificationsForWeek();
  } else endBusy(area);
}

/** What the server hears of later leads to a new plan then, also while the user stays at the workout. */
function applyOnceArrived(turn: number): void {
  const stop = QVApp.preferences.followAnswers({
    async arrived() {
      stop();
      const are_all_there = await QVApp.preferences.whenPreferencesArrived();
      // A user who is back in the settings closes them again.
      if (turn !== last_turn || QVApp.ui.isAt('settings')) return;
      if (!are_all_there) return applyOnceArrived(turn);
      stored.changed_settings.forget();
      QVApp.plan.refreshDay();
      QVApp.notifications.scheduleNotificationsForWeek();
    },
  });
}
