import { QVApp } from '../../app';
import { findStore } from '../../platform/data';
import type { Content } from '../../platform/markup';
import { markup, trusted } from '../../platform/markup';
import { phone } from '../../platform/phone';
import { find } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { after, now, type Task } from '../../platform/tasks';
import { text } from '../../res';
import type { Exercise_Info } from '../plan';
import { setNextExerciseTimer } from './next_up';
import { type Cue, performancePhase, restTime, userRestTime } from './timer_rules';
import {
  activeCard,
  drawTime,
  hideTimerContainer,
  labelTimer,
  markTimerRunning,
  showPaused,
  showTimerContainer,
  turnDial,
} from './timer_sheet';

export type TimerType = 'rest' | 'performance';

/** One countdown. It hands its set back once, and everything asked of it later is void. */
export interface Countdown {
  readonly type: TimerType;
  /** The exercise's place may change while the timer runs; this doesn't. */
  readonly ex_ord: number;
  readonly instance: number;
  /** In seconds. */
  readonly total: number;
  readonly title: Content;
  /** The time that the form of the digits follows: what was left at the last pause, else the total. */
  shown_total: number;
  /** When it would have begun without its pauses, in ms since 1970. */
  base_time: number;
  /** When it was paused, if it is. */
  paused_at: number | undefined;
  next_step: Task | undefined;
  notice: number;
}

/** The countdown under way, one at most. */
export let countdown: Countdown | undefined;

const start_keys = ['saved_date', 'type', 'i', 'instance', 'timer_measurement', 'protocol_type', 'tot_inst'];
const clock_keys = ['timer_base_time', 'timer_value'];

/** Forgets what a restart would need to go on with the timer. */
export function forgetTimer(): void {
  for (const key of start_keys) removeStored(`timer_${key}`);
  forgetClock();
}

function forgetClock(): void {
  for (const key of clock_keys) removeStored(key);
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
  finish_existing_timer = false,
): void {
  const exercise = findStore<Exercise_Info>('exercises_store')?.at(i)?.data();
  if (!exercise) return;
  const started = {
    saved_date: QVApp.shell.todays_date,
    type,
    i,
    instance,
    timer_measurement,
    protocol_type,
    tot_inst,
  };
  for (const [key, value] of Object.entries(started)) writeStored(`timer_${key}`, String(value));
  find('exercise_timer_next_up')?.setContent('');

  const is_hiit_day = QVApp.workout.isHiitToday();
  const user_rest = userRestTime(exercise, is_hiit_day, preferenceText);
  const plan =
    type === 'rest'
      ? planRest(exercise, i, instance, user_rest)
      : planPerformance(exercise, i, instance, timer_measurement, user_rest, from_reload);
  if (!plan) {
    forgetClock();
    handBack(type, i, instance, tot_inst);
    return;
  }
  const stored_start = from_reload ? Number(readStored('timer_base_time')) : 0;
  startCountdown(type, exercise, i, instance, plan, stored_start, finish_existing_timer);
}

function preferenceText(type: string): string | undefined {
  const preferences = findStore<{ type: string; text: string }>('preference_selection');
  return preferences?.find('type', type)?.get('text');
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
  return { seconds, title: trusted(text('timer_rest_for')), cue: setNextExerciseTimer(i, instance) };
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
    title: markup`${title}${trusted(text('timer_exercise_for'))}`,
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

// The countdown

function startCountdown(
  type: TimerType,
  exercise: Exercise_Info,
  i: number,
  instance: number,
  { seconds, title, cue }: Plan,
  stored_start: number,
  is_overdue: boolean,
): void {
  const left = stored_start ? Math.max(0, seconds - (now() - stored_start) / 1000) : seconds;
  const current: Countdown = {
    type,
    ex_ord: exercise.ex_ord,
    instance,
    total: seconds,
    title,
    shown_total: seconds,
    base_time: stored_start,
    paused_at: undefined,
    next_step: undefined,
    notice: phone.timer.schedule(left),
  };
  countdown = current;
  const card = activeCard();
  Object.assign(find('exercise_timer_container')?.own ?? {}, {
    ex_ord: exercise.ex_ord,
    i,
    instance,
    timerType: type,
    tot_inst: exercise.tot_inst,
    ex_id: exercise.ex_id,
    prescribed_mod: exercise.prescribed_mod,
    card_number: card?.own.card_number,
    countdown_type: cue,
  });
  showPaused(false);
  markTimerRunning();
  showTimerContainer(card?.own.card_number);
  current.next_step = after(500, () => {
    current.base_time ||= now();
    labelTimer(title, type === 'rest' ? 'timer_disable_rest' : 'timer_disable_performance');
    turnDial(now() - current.base_time, seconds);
    if (!is_overdue) {
      tick(current);
      return;
    }
    // Whoever opens the app again sees for a moment that the time is up.
    drawTime(0, seconds);
    current.next_step = after(1000, () => endCountdown(current, true));
  });
  phone.app.on('resume', tickAtOnce);
}

/** Counts by the clock, never by its own steps: one that comes late shows the true time left. */
function tick(current: Countdown): void {
  const elapsed = now() - current.base_time;
  const left_ms = current.total * 1000 - elapsed;
  drawTime(Math.max(0, Math.round(left_ms / 1000)), current.shown_total);
  if (left_ms <= 0) {
    endCountdown(current, true);
    return;
  }
  writeStored('timer_base_time', String(current.base_time));
  writeStored('timer_value', String(current.total));
  current.next_step = after(Math.min(left_ms, 1000 - (elapsed % 1000)), () => tick(current));
}

// A phone that slept owes a tick.
function tickAtOnce(): void {
  if (!countdown?.base_time || countdown.paused_at) return;
  countdown.next_step?.cancel();
  turnDial(now() - countdown.base_time, countdown.total);
  tick(countdown);
}

/** Stops the countdown where it is, or lets it go on from there. */
export function pausePlayWorkout(): void {
  const current = countdown;
  if (!current?.base_time) return;
  if (current.paused_at === undefined) {
    current.paused_at = now();
    current.next_step?.cancel();
    phone.timer.cancel(current.notice);
    turnDial(now() - current.base_time, current.total, true);
    showPaused(true);
    return;
  }
  current.base_time += now() - current.paused_at;
  current.paused_at = undefined;
  const left = current.total - (now() - current.base_time) / 1000;
  current.shown_total = Math.round(left);
  current.notice = phone.timer.schedule(left);
  turnDial(now() - current.base_time, current.total);
  showPaused(false);
  tick(current);
}

/** Ends a countdown, because its time has run out or the user wants to go on, and hands its set back. */
export function endCountdown(current: Countdown, has_run_out = false): void {
  if (countdown !== current) return;
  countdown = undefined;
  current.next_step?.cancel();
  phone.timer.cancel(current.notice);
  forgetClock();
  showPaused(false);
  const store = findStore<Exercise_Info>('exercises_store');
  const i = store?.findIndex('ex_ord', current.ex_ord) ?? -1;
  const tot_inst = store?.at(i)?.get('tot_inst');
  if (tot_inst) handBack(current.type, i, current.instance, tot_inst);
  // The exercise has left the day meanwhile.
  else hideTimerContainer(activeCard()?.own.card_number, false, true);
  if (has_run_out && readStored('timer_beep_disabled') === null) phone.timer.beep();
}

function handBack(type: TimerType, i: number, instance: number, tot_inst: number): void {
  const is_rest = type === 'rest';
  QVApp.workout.toggleInstance(i, instance, 1, tot_inst, is_rest, !is_rest);
}
