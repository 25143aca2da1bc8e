import { QVApp } from '../../../app';
import { todays_date, todays_date_real } from '../../../common/days';
import { showMessage } from '../../../common/dialogs';
import * as stored from '../../../common/stored';
import { find } from '../../../platform/screen';
import { dayExercises } from '../../session/day';
import { noteOwnPlan } from '../../session/kept';

/** Where the user trains as it is stored: home and gym. */
type StoredLocation = '0' | '1';

/** Whether the user has changed the viewed day's workout: ticked or edited a set, or added an exercise. */
export function isWorkoutChanged(): boolean {
  return dayExercises().some(({ modified_by_user }) => modified_by_user > 0);
}

/** Lets the location be changed as long as the workout is as it was planned. */
export function refreshLocationToggle(): void {
  const button = find('location_toggle_button');
  const changed = isWorkoutChanged();
  if (button && button.isDisabled !== changed) button.setDisabled(changed);
}

/** Follows the preference for home or gym, unless the user has chosen one by hand today. */
export function showPreferredLocation(): void {
  if (!find('training_menu_header') || stored.changed_location_today.isToday()) return;
  chooseLocation(preferredLocation());
}

/** The location that the user prefers is that of the days to come. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    gym: {
      follow() {
        if (!isWorkoutChanged()) showPreferredLocation();
      },
    },
  });
}

/** A tap on the toggle: plans today's workout anew for the other location. */
export function toggleLocation(): void {
  if (todays_date !== todays_date_real || find('no_workout')) return;
  if (!QVApp.ui.requireConnection()) return;
  const location = otherLocation();
  chooseLocation(location);
  stored.changed_location_today.setToday();
  noteOwnPlan();
  QVApp.net.sendNewPlan(todays_date, 'workouts_modify_based_on_current_location', {
    gymOrHome: location === '1' ? 'gym' : 'home',
  });
  QVApp.net.reportUsage('workout_config', `location_toggle_${location}`, undefined, false, true);
}

/** A tap on the toggle, disabled or not: says why it doesn't answer. */
export function explainLocationToggle(): void {
  if (find('location_toggle_button')?.isDisabled) showMessage('workout_started_location_change');
}

/** Where the day is trained. A new user's first workout knows it from the answer alone; nothing known is a gym. */
function chosenLocation(): StoredLocation {
  const location = stored.location_setting.get() ?? QVApp.preferences.preferenceText('gym');
  return location === '0' ? '0' : '1';
}

const otherLocation = (): StoredLocation => (chosenLocation() === '0' ? '1' : '0');

const preferredLocation = (): StoredLocation =>
  Number(QVApp.preferences.preferenceText('gym')) === 1 ? '1' : '0';

/** Where the viewed day is trained: what was chosen by hand today holds for today alone. */
export function locationOfDay(): StoredLocation {
  const is_other_day = todays_date !== todays_date_real && stored.changed_location_today.isToday();
  return is_other_day ? preferredLocation() : chosenLocation();
}

function chooseLocation(location: StoredLocation): void {
  stored.location_setting.set(location);
  showLocation();
}

/** Says over the exercise list where the viewed day is trained. */
export function showLocation(): void {
  const location = locationOfDay();
  const header = find('training_menu_header');
  header?.toggleClass('location_button_container_0', location === '0');
  header?.toggleClass('location_button_container_1', location === '1');
}

/** The server has not planned the day for the place that was chosen last. */
export function putLocationBack(): void {
  chooseLocation(otherLocation());
  // As if it had never been changed: it follows the preference again.
  if (chosenLocation() === preferredLocation()) stored.changed_location_today.forget();
}
