import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { loadWhenIdle } from '../../platform/idle';
import { LateCode } from '../../platform/late_code';
import { letGiveWay } from '../../platform/storage';
import { exercisesStore } from '../session/day';
import { workoutLeftOpen } from '../session/kept';
import { change } from '../session/session';
import { note } from '../session/steps';
import { createMenu } from './list/rows';
import { fillTrainingOffline, showStoredDay } from './offline_fill';
import { sendSetsOf } from './sets/changed_sets';
import { buildTrainingScreen } from './training_screen';

const { offerToGoOn } = new LateCode(() => import('./unfinished_workout')).whenThere;

/** Opens the training experience: its stores, its screen, then the day, from the server or from storage. */
export function openTraining(loadmaintype: 'hard' | 'experience_switch'): void {
  QVApp.plan.requestFormatsEarly();
  countLaunch();
  QVApp.plan.createDayStores();
  createMenu();
  QVApp.completion.recordLeftWorkout();
  const is_start = loadmaintype === 'hard';
  if (is_start && workoutLeftOpen()) offerToGoOn();
  letGiveWay(stored.seen_list.key, 'early');
  QVApp.plan.planExtraWorkout({ minutes: '10', type: 'mobility' });
  const load = () =>
    QVApp.ui.fillWithViewedDay(
      { download: () => QVApp.plan.downloadDay(), fillOffline: () => fillTrainingOffline(is_start) },
      is_start,
    );
  // Without its plan for today on the phone, the server prepares it while the phone builds the screen.
  const is_asked_first = is_start && !stored.stored_exercise_date.isToday() && QVApp.net.isOnline();
  if (is_asked_first) load();
  QVApp.ui.prepareMainView();
  QVApp.exercises.createLibraryStore();
  buildTrainingScreen();
  loadWhenIdle(QVApp.timers.loadTimers);
  // Today's workout is there before the server has answered, however long that takes in a gym.
  change(note({ is_stored_day_shown: showStoredDay() }));
  if (is_asked_first) return;
  // The watch may hold newer sets of today's workout.
  if (stored.stored_exercise_date.isToday()) {
    watchkit.checkWatchCommands(command => {
      // A user who has just signed in isn't the one who trained with the watch.
      if (command === 'no_watch' || QVApp.account.is_sign_up_offered) load();
      else QVApp.ui.fillFromPhone(fillTrainingOffline);
    }, load);
  } else load();
}

/** Counts down from 9 to 0 with every opening. */
function countLaunch(): void {
  const left = stored.launched_app_count.get();
  stored.launched_app_count.set(left === undefined ? 9 : Math.max(0, left - 1));
}

/** Uploads the sets of every exercise of the day. */
export function sendSetsOfDay(): void {
  exercisesStore()?.each(exercise => sendSetsOf(exercise.get('ex_ord')));
}
