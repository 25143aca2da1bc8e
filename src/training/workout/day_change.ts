import { QVApp } from '../../app';
import { dayInWords } from '../../common/day_title';
import { setViewedDay, todays_date } from '../../common/days';
import { tellOffline } from '../../common/dialogs';
import { addDays } from '../../platform/dates';
import { List, say, the, withClass } from '../../platform/screen';
import { forgetPlace, keepPage } from '../session/kept';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { dressForDay } from './followed_session';
import { fillTrainingOffline, showStoredDay } from './offline_fill';
import { showLocation } from './pages/workout_location';
import { clearDay } from './pages/workout_parts';
import { finishEditing } from './sets/set_editor';
import { hasListJustCome } from './training_pages';
import { isTrainingOpen } from './training_screen';

/**
 * Goes on to the next day or back to the one before, in training and nutrition alike. Nobody leaves the day of a set that is
 * under way: header, list and all that is added must be of one day.
 */
export function changeDay(type: 'forward' | 'backward'): void {
  // The arrow back, which has led to the list, was where the one to the day before is now.
  if (type === 'backward' && hasListJustCome()) return;
  if (session.set) return QVApp.ui.tellTimerIsRunning();
  const day = addDays(todays_date, type === 'forward' ? 1 : -1);
  if (QVApp.net.isOnline() || (isTrainingOpen() && QVApp.plan.isDayStored(day))) goToDay(day);
  else tellOffline();
  QVApp.net.reportUsage('change_day', type);
}

/** Shows another day, as far as it can be had. */
export function goToDay(day: string): void {
  // What is typed belongs to the day that is left.
  finishEditing();
  viewDay(day);
  if (isTrainingOpen()) showWorkout();
  else if (QVApp.nutrition.isNutritionOpen()) QVApp.nutrition.showOtherDay();
}

function viewDay(day: string): void {
  setViewedDay(day);
  forgetPlace();
  keepPage(0);
  const { content } = QVApp.ui.viewedDayText();
  for (const header of withClass('date_header_object')) header.setContent(content ?? '');
  say(dayInWords(day));
}

function showWorkout(): void {
  clearDay();
  QVApp.projected_plan.endWalkToNewDay();
  change(note({ toggle_location_running: false }));
  the('training_menu', List).scrollTo({ top: 0 });
  showLocation();
  dressForDay();
  QVApp.checks.hideCheck();
  if (QVApp.net.isOnline()) {
    change(note({ is_stored_day_shown: showStoredDay() }));
    QVApp.plan.downloadDay('change_day');
  } else fillTrainingOffline();
}
