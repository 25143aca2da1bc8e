import { QVApp } from '../../../app';
import { todays_date, todays_date_real } from '../../../common/days';
import { showBasicError, showMessage } from '../../../common/dialogs';
import * as stored from '../../../common/stored';
import { find } from '../../../platform/screen';
import { dayExercises } from '../../session/day';
import { noteOwnPlan } from '../../session/kept';

/** The places of a workout as they are stored: home and gym. */
type Place = '0' | '1';

/** The place that the day is planned for, while a change of it is under way. */
let planned: { place: Place; changed_on: string | undefined } | undefined;

/** Whether the user has changed the viewed day's workout: ticked or edited a set, or added an exercise. */
export function isWorkoutChanged(): boolean {
  return dayExercises().some(({ modified_by_user }) => modified_by_user > 0);
}

/** Lets the place be changed as long as the workout is as it was planned. */
export function refreshPlaceToggle(): void {
  const button = find('location_toggle_button');
  const changed = isWorkoutChanged();
  if (button && button.isDisabled !== changed) button.setDisabled(changed);
}

/** Follows the preference for home or gym, unless the user has chosen a place by hand today. */
export function showPreferredPlace(): void {
  if (!find('training_menu_header') || stored.changed_location_today.isToday()) return;
  showPlace(Number(QVApp.preferences.preferenceText('gym')) === 1 ? '1' : '0');
}

/** The place that the user prefers is that of the days to come. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    gym: {
      follow() {
        if (!isWorkoutChanged()) showPreferredPlace();
      },
    },
  });
}

/** A tap on the toggle: plans today's workout anew for the other place. */
export function toggleWorkoutPlace(): void {
  if (todays_date !== todays_date_real || find('no_workout')) return;
  if (!QVApp.ui.requireConnection()) return;
  const before = chosenPlace();
  const place = before === '0' ? '1' : '0';
  const is_running = planned !== undefined;
  planned ??= { place: before, changed_on: stored.changed_location_today.get() };
  showPlace(place);
  stored.changed_location_today.setToday();
  noteOwnPlan();
  if (!is_running) void changeWorkoutPlace(todays_date);
  QVApp.net.reportUsage('workout_config', `location_toggle_${place}`, undefined, false, true);
}

/** A tap on the toggle, disabled or not: says why it doesn't answer. */
export function explainPlaceToggle(): void {
  if (find('location_toggle_button')?.isDisabled) showMessage('workout_started_location_change');
}

/** Where the day is trained: at a gym, unless something else is known. */
export function chosenPlace(): Place {
  return stored.location_setting.get() === '0' ? '0' : '1';
}

function showPlace(place: Place): void {
  stored.location_setting.set(place);
  const header = find('training_menu_header');
  header?.toggleClass('location_button_container_0', place === '0');
  header?.toggleClass('location_button_container_1', place === '1');
}

/** Asks for one place after the other until the last one chosen is planned, so that the server ends with that. */
async function changeWorkoutPlace(day: string): Promise<void> {
  let is_planned_anew = false;
  while (planned && planned.place !== stored.location_setting.get()) {
    const place = stored.location_setting.get() as Place;
    if (!(await QVApp.plan.planForPlace(day, place === '1' ? 'gym' : 'home'))) {
      putPlaceBack();
      break;
    }
    planned = { place, changed_on: stored.changed_location_today.get() };
    is_planned_anew = true;
  }
  planned = undefined;
  if (is_planned_anew && day === todays_date) QVApp.plan.downloadDay('location_toggle');
}

function putPlaceBack(): void {
  if (!planned) return;
  showPlace(planned.place);
  if (planned.changed_on === undefined) stored.changed_location_today.forget();
  else stored.changed_location_today.set(planned.changed_on);
  showBasicError();
}
