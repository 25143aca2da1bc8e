import { findStore } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import { find } from '../../platform/screen';
import { readStored, removeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import type { Exercise_Info } from '../plan';
import { countdown, showOnNewSheet, type TimerType } from './countdown';
import { forgetTimer, showExerciseTimer } from './exercise_timer';
import { setNextExerciseTimer } from './next_up';
import { createExerciseTimer } from './timer_controls';
import { activeCard, exercise_timer_running } from './timer_sheet';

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
  const store = findStore<Exercise_Info>('exercises_store');
  const i = store?.findIndex('ex_ord', readStored('timer_ex_ord')) ?? -1;
  const is_there = Boolean(store?.at(i)?.get('protocol')[instance]);
  const is_todays = readStored('timer_saved_date') === formatYmd(today());
  if (!is_todays || !number('base_time') || !is_there) {
    forgetTimer();
    // Nobody will end the set that was under way: the next one starts with its first phase.
    removeStored('two_sided_counter');
    return;
  }
  if (!find('exercise_timer_container')) createExerciseTimer();
  showExerciseTimer(
    readStored('timer_type') as TimerType,
    i,
    instance,
    readStored('timer_timer_measurement') ?? '',
    readStored('timer_protocol_type') ?? '',
    '',
    number('tot_inst'),
    true,
  );
}

function keepUp(): void {
  if (!countdown) return;
  const { ex_ord, i, instance, timerType } = countdown.details;
  if (activeCard()?.own.ex_ord !== ex_ord) forgetTimer();
  if (find('exercise_timer_container')) return;
  // The training screen was built anew.
  createExerciseTimer();
  showOnNewSheet(countdown);
  if (timerType === 'rest') setNextExerciseTimer(i, instance);
}
