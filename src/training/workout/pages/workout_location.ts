import type { TrainingPlace } from '../../../../protocol';
import { QVApp } from '../../../app';
import { current_day, viewed_day } from '../../../common/days';
import { showMessage } from '../../../common/screen/dialogs';
import * as stored from '../../../common/stored';
import { formatYmd } from '../../../platform/dates';
import { find } from '../../../platform/screen';
import { today } from '../../../platform/tasks';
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

/** Follows the preference for home or gym, until today's workout or the user says where it is trained. */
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
  if (viewed_day !== current_day || find('no_workout')) return;
  if (!QVApp.ui.requireConnection()) return;
  const location = otherThan(locationOfDay());
  stored.changed_location_today.setToday();
  chooseLocation(location);
  noteOwnPlan();
  QVApp.changes.sendNewPlan(viewed_day, 'workouts_modify_based_on_current_location', {
    gymOrHome: location === '1' ? 'gym' : 'home',
  });
  QVApp.net.reportUsage('workout_config', `location_toggle_${location}`, undefined, false, true);
}

/** A tap on the toggle, disabled or not: says why it doesn't answer. */
export function explainLocationToggle(): void {
  if (find('location_toggle_button')?.isDisabled) showMessage('workout_started_location_change');
}

const otherThan = (location: StoredLocation): StoredLocation => (location === '0' ? '1' : '0');

const preferredLocation = (): StoredLocation =>
  Number(QVApp.preferences.preferenceText('gym')) === 1 ? '1' : '0';

const locationOfToday = (): StoredLocation => (stored.location_setting.get() === '0' ? '0' : '1');

/** The last workout of another day than today, and where that is trained. */
let other_day: { day: string; location: StoredLocation } | undefined;

/** Where the viewed day is trained: as its workout says, or the user by hand; else where they always train. */
export function locationOfDay(): StoredLocation {
  if (stored.changed_location_today.isOf(viewed_day)) return locationOfToday();
  return other_day?.day === viewed_day ? other_day.location : preferredLocation();
}

/** A workout has come from the server, which says where it is trained. */
export function takeInLocation(day: string, place: TrainingPlace): void {
  const location = place === 'gym' ? '1' : '0';
  if (day !== formatYmd(today())) other_day = { day, location };
  else {
    stored.changed_location_today.setToday();
    stored.location_setting.set(location);
  }
  showLocation();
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
  chooseLocation(otherThan(locationOfToday()));
  // As if it had never been changed: it follows the preference again.
  if (locationOfToday() === preferredLocation()) stored.changed_location_today.forget();
}
