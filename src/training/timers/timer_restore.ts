import { QVApp } from '../../app';
import { formatYmd } from '../../platform/dates';
import { find } from '../../platform/screen';
import { readStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import { countdown, showOnNewSheet, type TimerType } from './countdown';
import { forgetTimer, showExerciseTimer } from './exercise_timer';
import { setNextExerciseTimer } from './next_up';
import { createExerciseTimer } from './timer_controls';
import { exercise_timer_running } from './timer_sheet';

/**
 * Goes on with the timer that ran when the app was closed today. Runs whenever a card has come to the front:
 * leaving its card means that a timer doesn't outlive the app.
 */
export function tryRunTimer(): void {
  if (exercise_timer_running) {
    keepUp();
    return;
  }
  const number = (key: string) => Number(readStored(`timer_${key}`));
  const instance = number('instance');
  const ex_ord = number('ex_ord');
  const is_there = QVApp.workout.exerciseOf(ex_ord)?.get('protocol')[instance];
  const is_todays = readStored('timer_saved_date') === formatYmd(today());
  if (!is_todays || !number('base_time') || !is_there) {
    forgetTimer();
    // Nobody will end the set that was under way: the next one starts with its first phase.
    QVApp.workout.forgetPhase();
    return;
  }
  showExerciseTimer(readStored('timer_type') as TimerType, ex_ord, instance, true);
}

function keepUp(): void {
  if (!countdown) return;
  const { ex_ord, instance, timerType } = countdown.details;
  if (QVApp.workout.ordInFront() !== ex_ord) forgetTimer();
  if (find('exercise_timer_container')) return;
  // The training screen was built anew.
  createExerciseTimer();
  showOnNewSheet(countdown);
  if (timerType === 'rest') setNextExerciseTimer(ex_ord, instance);
}
