import { QVApp } from '../../../app';
import { todays_date, todays_date_real } from '../../../common/days';
import { showBasicError, showMessage } from '../../../common/dialogs';
import * as stored from '../../../common/stored';
import { find } from '../../../platform/screen';
import { dayExercises } from '../../session/day';
import { noteOwnPlan } from '../../session/kept';

/** Where the user trains as it is stored: home and gym. */
type StoredLocation = '0' | '1';

/** Where the day is planned for, while a change of it is under way. */
let planned: { location: StoredLocation; changed_on: string | undefined } | undefined;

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
  const before = chosenLocation();
  const location = before === '0' ? '1' : '0';
  const is_running = planned !== undefined;
  planned ??= { location: before, changed_on: stored.changed_location_today.get() };
  chooseLocation(location);
  stored.changed_location_today.setToday();
  noteOwnPlan();
  if (!is_running) void changeLocation(todays_date);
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

/** Asks for one location after the other until the last one chosen is planned, so that the server ends with that. */
async function changeLocation(day: string): Promise<void> {
  let is_planned_anew = false;
  while (planned && planned.location !== stored.location_setting.get()) {
    const location = stored.location_setting.get() as StoredLocation;
    if (!(await QVApp.plan.planForLocation(day, location === '1' ? 'gym' : 'home'))) {
      putLocationBack();
      break;
    }
    planned = { location, changed_on: stored.changed_location_today.get() };
    is_planned_anew = true;
  }
  planned = undefined;
  if (is_planned_anew && day === todays_date) QVApp.plan.downloadDay('location_toggle');
}

function putLocationBack(): void {
  if (!planned) return;
  chooseLocation(planned.location);
  if (planned.changed_on === undefined) stored.changed_location_today.forget();
  else stored.changed_location_today.set(planned.changed_on);
  showBasicError();
}
