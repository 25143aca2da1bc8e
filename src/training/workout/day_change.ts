import { QVApp } from '../../app';
import { dayInWords } from '../../common/day_title';
import { setViewedDay, todays_date } from '../../common/days';
import { tellOffline } from '../../common/dialogs';
import { addDays } from '../../platform/dates';
import { List, say, the, withClass } from '../../platform/screen';
import { keepPage, keepPlace } from '../session/kept';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { dressForDay } from './followed_session';
import { fillTrainingOffline, showStoredDay } from './offline_fill';
import { showLocation } from './pages/workout_location';
import { clearDay } from './pages/workout_parts';
import { finishEditing } from './sets/set_editor';
import { isTrainingOpen } from './training_screen';

/**
 * Goes on to the next day or back to the one before, in training and nutrition alike. Nobody leaves the day of a set that is
 * under way: header, list and all that is added must be of one day.
 */
export function changeDay(type: 'forward' | 'backward'): void {
  if (session.set) return QVApp.ui.tellTimerIsRunning();
  const day = addDays(todays_date, type === 'forward' ? 1 : -1);
  const is_online = QVApp.net.isOnline();
  const is_training = isTrainingOpen();
  if (is_online || (is_training && QVApp.plan.isDayStored(day))) {
    // What is typed belongs to the day that is left.
    finishEditing();
    viewDay(day);
    if (is_training) showWorkout(is_online);
    else if (QVApp.nutrition.isNutritionOpen()) QVApp.nutrition.showOtherDay();
  } else tellOffline();
  QVApp.net.reportUsage('change_day', type);
}

function viewDay(day: string): void {
  setViewedDay(day);
  keepPlace(0);
  keepPage(0);
  const { content } = QVApp.ui.viewedDayText();
  for (const header of withClass('date_header_object')) header.setContent(content ?? '');
  say(dayInWords(day));
}

function showWorkout(is_online: boolean): void {
  clearDay();
  QVApp.projected_plan.endWalkToNewDay();
  change(note({ toggle_location_running: false }));
  the('training_menu', List).scrollTo({ top: 0 });
  showLocation();
  dressForDay();
  QVApp.checks.hideCheck();
  if (is_online) {
    const is_stored_day_shown = showStoredDay();
    change(note({ is_stored_day_shown }));
    QVApp.plan.downloadDay('change_day');
  } else fillTrainingOffline('offlinehandling', 'experience_switch');
}
