import { QVApp } from '../../app';
import { isTodayViewed, setViewedDay, viewed_day } from '../../common/days';
import { dayInWords } from '../../common/days/day_title';
import { tellOffline } from '../../common/screen/dialogs';
import { addDays, formatYmd } from '../../platform/dates';
import { LateCode } from '../../platform/late_code';
import { List, say, the, withClass } from '../../platform/screen';
import { today } from '../../platform/tasks';
import { forgetPlace, isGoingOn, keepPage, workoutLeftOpen } from '../session/kept';
import { change, session, whenSession } from '../session/session';
import { note } from '../session/steps';
import { dressForDay } from './followed_session';
import { fillTrainingOffline, showStoredDay } from './offline_fill';
import { showLocation } from './pages/workout_location';
import { clearDay } from './pages/workout_parts';
import { showExerciseList } from './screen_parts';
import { finishEditing } from './sets/set_editor';
import { hasListJustCome } from './training_pages';
import { isTrainingOpen } from './training_screen';

const { offerToGoOn } = new LateCode(() => import('./unfinished_workout')).whenThere;

/**
 * Goes on to the next day or back to the one before, in training and nutrition alike. Nobody leaves the day of a set that is
 * under way: header, list and all that is added must be of one day.
 */
export function changeDay(type: 'forward' | 'backward'): void {
  // The arrow back, which has led to the list, was where the one to the day before is now.
  if (type === 'backward' && hasListJustCome()) return;
  if (session.set) return QVApp.ui.tellTimerIsRunning();
  const day = addDays(viewed_day, type === 'forward' ? 1 : -1);
  if (QVApp.net.isOnline() || (isTrainingOpen() && QVApp.plan.isDayStored(day))) goToDay(day);
  else tellOffline();
  QVApp.net.reportUsage('change_day', type);
}

/**
 * Leads from another day to today's list, or to today's food. Who is at a set, or entering a food, stays on its day, and so
 * does who trains past midnight.
 */
export function openToday(): void {
  if (isTodayViewed() || session.set || QVApp.nutrition.isEnteringFood()) return;
  if (isTrainingOpen() && isGoingOn(viewed_day)) return;
  viewToday();
  showDay();
  // The exercise in front was the other day's.
  showExerciseList(false);
}

/**
 * Who comes back after a long time means today, and no longer the day that they had looked at: what they log would be lost
 * on that.
 */
export function returnToToday(): void {
  // A rest that is long over ends first.
  whenSession(({ set }) => !set, openToday);
}

/** Makes today the viewed day, for the screen that comes next. A user who trains past midnight is offered the way back. */
export function viewToday(): void {
  if (isTodayViewed()) return;
  viewDay(formatYmd(today()));
  if (workoutLeftOpen()) offerToGoOn();
}

/** Shows another day, as far as it can be had. */
export function goToDay(day: string): void {
  viewDay(day);
  showDay();
}

function showDay(): void {
  if (isTrainingOpen()) showWorkout();
  else if (QVApp.nutrition.isNutritionOpen()) QVApp.nutrition.showOtherDay();
}

/**
 * Makes another day the viewed one: here alone that changes while the app runs. Whatever is asked, typed, opened or about to
 * open belongs to the day that is left, and goes with it: so it can't be about another day than it says.
 */
function viewDay(day: string): void {
  QVApp.ui.closeBoxes();
  QVApp.ui.closeAllLayers();
  finishEditing();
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
