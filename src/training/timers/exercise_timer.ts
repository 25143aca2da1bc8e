import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { type Content, markup, richText } from '../../platform/markup';
import { find } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import type { Exercise_Info } from '../plan';
import { forgetClock, startCountdown, type TimerType } from './countdown';
import { setNextExerciseTimer } from './next_up';
import { createExerciseTimer } from './timer_controls';
import { type Cue, performancePhase, restTime, userRestTime } from './timer_rules';

const start_keys = ['saved_date', 'type', 'ex_ord', 'instance'];

/** Forgets what a restart would need to go on with the timer. */
export function forgetTimer(): void {
  for (const key of start_keys) removeStored(`timer_${key}`);
  forgetClock();
}

/**
 * Starts the timer of a set: a rest, or the phase of a performance that is due. Where the user wants none, the set
 * goes straight back to `toggleInstance`. A restored timer goes on from its stored start.
 */
export function showExerciseTimer(
  type: TimerType,
  ex_ord: number,
  instance: number,
  from_reload = false,
): void {
  const exercise = QVApp.workout.exerciseOf(ex_ord)?.data();
  if (!exercise) return;
  if (!find('exercise_timer_container')) createExerciseTimer();
  const started = { saved_date: todays_date, type, ex_ord, instance };
  for (const [key, value] of Object.entries(started)) writeStored(`timer_${key}`, String(value));
  find('exercise_timer_next_up')?.setContent('');

  const is_hiit_day = QVApp.workout.isHiitToday();
  const user_rest = userRestTime(exercise, is_hiit_day, QVApp.preferences.preferenceText);
  const plan = (type === 'rest' ? planRest : planPerformance)(exercise, instance, user_rest);
  if (!plan) {
    forgetClock();
    QVApp.workout.toggleInstance(ex_ord, instance, `${type}_end`);
    return;
  }
  startCountdown(
    { ex_ord, instance, timerType: type, countdown_type: plan.cue, is_easy: plan.is_easy },
    plan.title,
    plan.seconds,
    from_reload ? Number(readStored('timer_base_time')) : undefined,
  );
}

interface Plan {
  seconds: number;
  title: Content;
  cue: Cue;
  is_easy: boolean;
}

function planRest(
  exercise: Exercise_Info,
  instance: number,
  user_rest: number | undefined,
): Plan | undefined {
  const seconds = restTime(exercise.rest, user_rest);
  if (seconds === 0 || areRestsOff()) return undefined;
  const cue = setNextExerciseTimer(exercise.ex_ord, instance);
  return { seconds, title: richText('timer_rest_for'), cue, is_easy: true };
}

function areRestsOff(): boolean {
  return readStored('timer_rest_disabled') !== null;
}

function planPerformance(
  exercise: Exercise_Info,
  instance: number,
  user_rest: number | undefined,
): Plan | undefined {
  const { workout } = QVApp;
  const { ex_ord, protocol_type } = exercise;
  const measurement = workout.timerMeasurement(protocol_type) ?? '';
  const unit = workout.measurementFormat(protocol_type, measurement)?.print_suffix_en;
  const {
    seconds,
    title,
    cue,
    is_easy = false,
    is_skipped,
  } = performancePhase(
    exercise,
    instance,
    measurement,
    workout.phaseUnderWay(),
    unit?.includes('min') ?? false,
    { user_rest, are_on: !areRestsOff() },
  );
  if (is_skipped) return undefined;
  return {
    seconds,
    title: markup`${title}${richText('timer_exercise_for')}`,
    cue: cue === 'follow_up' ? setNextExerciseTimer(ex_ord, instance, true) : cue,
    is_easy,
  };
}
