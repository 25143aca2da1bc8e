/*
 * Turns a set that is due into a timer plan and hands that plan to the countdown. A planner that
 * returns undefined means there is nothing to time, and the set is then ticked at once; otherwise
 * the sheet gets its words first and the countdown starts last. When the training screen is
 * rebuilt, a countdown that already exists is put on the new sheet with the same words, without
 * being planned again.
 */
import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { markup, richText } from '../../platform/markup';
import { find } from '../../platform/screen';
import { exerciseOf } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import { type Countdown, type SetUnderWay, session, type Timer, type TimerType } from '../session/session';
import { type LeftTimer, showOnNewSheet, startCountdown } from './countdown';
import { cueAfter, showNextUp, showUnderWay } from './next_up';
import { createTimerSheet } from './timer_controls';
import { performancePhase, restTime, userRestTime } from './timer_rules';

export { endRest } from './countdown';
export { announceTimerEnd } from './end_notice';

/**
 * Starts the timer of a set: a rest, or the phase of a performance that is due. Where the user wants none, the set
 * counts as over at once. A timer from before a restart goes on as it was left.
 */
export function startSetTimer(type: TimerType, ex_ord: number, instance: number, left?: LeftTimer): void {
  const exercise = exerciseOf(ex_ord)?.data();
  if (!exercise) return;
  if (!find('exercise_timer_container')) createTimerSheet();

  const is_hiit_day = QVApp.exercises.isHiitToday();
  const user_rest = userRestTime(exercise, is_hiit_day, QVApp.preferences.preferenceText);
  // Both planners get the same three arguments; planRest has no use for the instance and ignores
  // it.
  const timer = (type === 'rest' ? planRest : planPerformance)(exercise, user_rest, instance);
  // The event is named after the type, so a rest that isn't wanted is ticked as "rest_end", just
  // as if it had run out.
  if (!timer) return QVApp.workout.tickSet(ex_ord, instance, `${type}_end`);
  showExercise(type, exercise, instance);
  startCountdown(ex_ord, instance, timer, left);
}

function showExercise(type: TimerType, exercise: ExerciseInfo, instance: number): void {
  if (type === 'rest') showNextUp(exercise.ex_ord);
  else showUnderWay(exercise, instance);
}

/** Puts the countdown of a set on the sheet of a training screen that was built anew. */
export function moveToNewSheet({ ex_ord, instance }: SetUnderWay, countdown: Countdown): void {
  // The sheet has to exist first: the functions that write the words find their elements by id and
  // silently do nothing where one is missing.
  createTimerSheet();
  showOnNewSheet(countdown);
  const exercise = exerciseOf(ex_ord)?.data();
  if (exercise) showExercise(countdown.timer.type, exercise, instance);
}

function planRest(exercise: ExerciseInfo, user_rest: number | undefined): Timer | undefined {
  const total = restTime(exercise.rest, user_rest);
  // A rest of 0 seconds counts as no rest, just like rests that are switched off.
  if (total === 0 || stored.timer_rest_disabled.isOn()) return undefined;
  const cue = cueAfter(exercise.ex_ord);
  return { type: 'rest', total, title: richText('timer_rest_for'), cue, is_easy: true };
}

function planPerformance(
  exercise: ExerciseInfo,
  user_rest: number | undefined,
  instance: number,
): Timer | undefined {
  const { plan } = QVApp;
  const { ex_ord, protocol_type } = exercise;
  const measurement = plan.timerMeasurement(protocol_type) ?? '';
  const unit = plan.measurementFormat(protocol_type, measurement)?.print_suffix_en;
  // Without a known unit the measurement counts as seconds. A suffix that contains "min" makes the
  // unit below 60, any other makes it 1.
  const is_in_minutes = unit?.includes('min') ?? false;
  const rests = { user_rest, are_on: !stored.timer_rest_disabled.isOn() };
  // Which phase is due depends on the session's current set as well as on the arguments, so the
  // same exercise and instance can give different timers.
  const phase = performancePhase(exercise, instance, measurement, session.set?.phase, is_in_minutes, rests);
  if (phase.is_skipped) return undefined;
  return {
    type: 'performance',
    total: phase.seconds,
    counts: phase.measurement ? { measurement: phase.measurement, unit: is_in_minutes ? 60 : 1 } : undefined,
    title: markup`${phase.title}${richText('timer_exercise_for')}`,
    cue: phase.cue === 'follow_up' ? cueAfter(ex_ord) : phase.cue,
    is_easy: phase.is_easy ?? false,
  };
}
