import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { findStore } from '../../platform/data';
import { type Content, markup, richText } from '../../platform/markup';
import { find } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import type { Exercise_Info } from '../plan';
import { forgetClock, handBack, startCountdown, type TimerType } from './countdown';
import { setNextExerciseTimer } from './next_up';
import { type Cue, performancePhase, restTime, userRestTime } from './timer_rules';

const start_keys = [
  'saved_date',
  'type',
  'ex_ord',
  'instance',
  'timer_measurement',
  'protocol_type',
  'tot_inst',
];

/** Forgets what a restart would need to go on with the timer. */
export function forgetTimer(): void {
  for (const key of start_keys) removeStored(`timer_${key}`);
  forgetClock();
}

/**
 * Starts the timer of a set: a rest, or the next phase of a performance. Where the user wants none, the set goes
 * straight back to `toggleInstance`. A restored timer goes on from its stored start.
 */
export function showExerciseTimer(
  type: TimerType,
  i: number,
  instance: number,
  timer_measurement: string,
  protocol_type: string,
  _two_sided_counter: string,
  tot_inst: number,
  from_reload = false,
): void {
  const exercise = findStore<Exercise_Info>('exercises_store')?.at(i)?.data();
  if (!exercise) return;
  const started = {
    saved_date: todays_date,
    type,
    // Its place in the day may be another one after a restart.
    ex_ord: exercise.ex_ord,
    instance,
    timer_measurement,
    protocol_type,
    tot_inst,
  };
  for (const [key, value] of Object.entries(started)) writeStored(`timer_${key}`, String(value));
  find('exercise_timer_next_up')?.setContent('');

  const is_hiit_day = QVApp.workout.isHiitToday();
  const user_rest = userRestTime(exercise, is_hiit_day, QVApp.preferences.preferenceText);
  const plan =
    type === 'rest'
      ? planRest(exercise, i, instance, user_rest)
      : planPerformance(exercise, i, instance, timer_measurement, user_rest, from_reload);
  if (!plan) {
    forgetClock();
    handBack(type, i, instance, tot_inst);
    return;
  }
  const { ex_ord, ex_id, prescribed_mod } = exercise;
  startCountdown(
    {
      i,
      ex_ord,
      ex_id,
      instance,
      tot_inst: exercise.tot_inst,
      prescribed_mod,
      timerType: type,
      countdown_type: plan.cue,
    },
    plan.title,
    plan.seconds,
    from_reload ? Number(readStored('timer_base_time')) : undefined,
  );
}

interface Plan {
  seconds: number;
  title: Content;
  cue: Cue;
}

function planRest(
  exercise: Exercise_Info,
  i: number,
  instance: number,
  user_rest: number | undefined,
): Plan | undefined {
  const seconds = restTime(exercise.rest, user_rest);
  if (seconds === 0 || areRestsOff()) return undefined;
  return { seconds, title: richText('timer_rest_for'), cue: setNextExerciseTimer(i, instance) };
}

function areRestsOff(): boolean {
  return readStored('timer_rest_disabled') !== null;
}

function planPerformance(
  exercise: Exercise_Info,
  i: number,
  instance: number,
  measurement: string,
  user_rest: number | undefined,
  from_reload: boolean,
): Plan | undefined {
  const unit = QVApp.workout.measurementFormat(exercise.protocol_type, measurement)?.print_suffix_en;
  const { seconds, title, cue, is_skipped } = performancePhase(
    exercise,
    instance,
    measurement,
    countPhase(exercise.protocol_type, from_reload),
    unit?.includes('min') ?? false,
    { user_rest, are_on: !areRestsOff() },
  );
  if (is_skipped) return undefined;
  return {
    seconds,
    title: markup`${title}${richText('timer_exercise_for')}`,
    cue: cue === 'follow_up' ? setNextExerciseTimer(i, instance, true) : cue,
  };
}

/** Counts the phase that begins; a set without phases keeps its count that is no number. */
function countPhase(protocol_type: string, from_reload: boolean): number {
  const before = Number(readStored('two_sided_counter') ?? Number.NaN);
  if (from_reload || Number.isNaN(before)) return before;
  const count = before + (protocol_type === 'cardio_intervals' ? 2 : 1);
  writeStored('two_sided_counter', String(count));
  return count;
}
