import { findStore } from '../../platform/data';
import { formatYmd } from '../../platform/dates';
import { find } from '../../platform/screen';
import { readStored, removeStored } from '../../platform/storage';
import { now, today } from '../../platform/tasks';
import type { Exercise_Info } from '../plan';
import { countdown, forgetTimer, showExerciseTimer, type TimerType } from './exercise_timer';
import { createExerciseTimer } from './timer_controls';
import { activeCard, exercise_timer_running } from './timer_sheet';

/**
 * Goes on with the timer that ran when the app was closed today. Runs whenever a card has come to the front:
 * leaving its card means that a timer doesn't outlive the app.
 */
export function tryRunTimer(): void {
  if (exercise_timer_running) {
    if (activeCard()?.own.ex_ord !== countdown?.ex_ord) forgetTimer();
    return;
  }
  const number = (key: string) => Number(readStored(`timer_${key}`));
  const [i, instance, base_time] = [number('i'), number('instance'), number('base_time')];
  const exercise = findStore<Exercise_Info>('exercises_store')?.at(i);
  const is_there = Boolean(exercise?.get('protocol')[instance]);
  const is_todays = readStored('timer_saved_date') === formatYmd(today());
  if (!is_todays || !base_time || !is_there) {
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
    now() - base_time > number('value') * 1000,
  );
}
