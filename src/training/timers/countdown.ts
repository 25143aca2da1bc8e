import { QVApp } from '../../app';
import { exercise_card_protocol_focused } from '../../common/flags';
import type { Content } from '../../platform/markup';
import { phone } from '../../platform/phone';
import { find } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { after, now, type Task } from '../../platform/tasks';
import type { SetEvent } from '../workout';
import {
  drawTime,
  hideTimerContainer,
  labelTimer,
  markTimerRunning,
  sayTimer,
  showPaused,
  showTimerContainer,
  turnDial,
} from './timer_sheet';

export type TimerType = 'rest' | 'performance';

/** What the timer sheet knows of its timer, for all who find it there. */
export interface TimerDetails {
  ex_ord: number;
  instance: number;
  timerType: TimerType;
  /** What a voice will say towards the end. */
  countdown_type: string;
  /** Time to breathe, not to work. */
  is_easy: boolean;
}

/** One countdown. It hands its set back once, and everything asked of it later is void. */
interface Countdown {
  readonly details: TimerDetails;
  readonly title: Content;
  /** In seconds. */
  readonly total: number;
  /** The time that the form of the digits follows: what was left at the last pause, else the total. */
  shown_total: number;
  /** When it would have begun without its pauses, in ms since 1970. */
  base_time: number;
  /** When it was paused, if it is. */
  paused_at?: number;
  next_step?: Task;
  notice: number;
}

/** The countdown under way, one at most. */
export let countdown: Countdown | undefined;

function secondsLeft({ total, base_time, paused_at }: Countdown): number {
  return total - ((paused_at ?? now()) - base_time) / 1000;
}

/** Says what comes next, for a user who wants that. */
let voice: typeof import('./sound/voice') | undefined;

function wakeVoice(): void {
  if (voice || readStored('voice_guidance_enabled') === null) return;
  void import('./sound/voice').then(loaded => {
    voice = loaded;
  });
}

/** Starts a countdown over the active card; one from before a restart goes on from its stored start. */
export function startCountdown(
  details: TimerDetails,
  title: Content,
  total: number,
  stored_start?: number,
): void {
  countdown?.next_step?.cancel();
  // The tick on the card, or the zero of the phase before, is to be seen first.
  const wait = stored_start || exercise_card_protocol_focused ? 0 : 500;
  const base_time = stored_start || now() + wait;
  const current: Countdown = { details, title, total, shown_total: total, base_time, notice: 0 };
  countdown = current;
  markTimerRunning();
  wakeVoice();
  takeSheet(current, stored_start ? 0 : 650);
  schedule(current);
  const is_overdue = stored_start && secondsLeft(current) <= 0;
  current.next_step = after(wait, () => {
    if (!is_overdue) return run(current);
    // Whoever opens the app again sees for a moment that the time is up.
    draw(current);
    current.next_step = after(1000, () => endCountdown(current, 'run_out'));
  });
  phone.app.on('resume', catchUp);
}

/** Sees to it that neither a locked phone nor a closed app forgets the end. */
function schedule(current: Countdown): void {
  current.notice = phone.timer.schedule(Math.max(0, secondsLeft(current)));
  writeStored('timer_base_time', String(current.base_time));
  writeStored('timer_value', String(current.total));
}

function takeSheet(current: Countdown, delay = 0): void {
  Object.assign(find('exercise_timer_container')?.own ?? {}, current.details);
  offerRating(current.details);
  showTimerContainer(delay);
}

/** Whoever rests after a set of the workout proper may tell how hard it was. */
function offerRating(details: TimerDetails): void {
  const phase = QVApp.workout.exerciseOf(details.ex_ord)?.get('ex_phase_class') ?? '';
  const is_offered =
    details.timerType === 'rest' &&
    readStored('adaptive_progression_on') !== null &&
    !['warm_up', 'cool_down'].includes(phase);
  if (is_offered) void import('./feedback/rating_block').then(({ askForRating }) => askForRating(details));
  else find('recommendation_feedback')?.hide();
}

function draw(current: Countdown): void {
  const { details, title, total, shown_total, paused_at } = current;
  const is_paused = paused_at !== undefined;
  const left = secondsLeft(current);
  labelTimer(title, `timer_disable_${details.timerType}`, details.is_easy);
  showPaused(is_paused);
  turnDial((total - left) * 1000, total, is_paused);
  drawTime(left, shown_total);
}

/** Puts the countdown under way on a new timer sheet. */
export function showOnNewSheet(current: Countdown): void {
  takeSheet(current);
  draw(current);
}

function run(current: Countdown): void {
  draw(current);
  sayTimer();
  tick(current);
}

/** Counts by the clock, never by its own steps: one that comes late shows the true time left. */
function tick(current: Countdown): void {
  const left = secondsLeft(current);
  drawTime(left, current.shown_total);
  voice?.playCountdown(current.details.countdown_type, Math.round(left));
  if (left <= 0) endCountdown(current, 'run_out');
  else current.next_step = after((left % 1 || 1) * 1000, () => tick(current));
}

// A phone that slept owes a tick.
function catchUp(): void {
  if (!countdown || countdown.paused_at) return;
  countdown.next_step?.cancel();
  run(countdown);
}

/** Stops the countdown where it is, or lets it go on from there. */
export function pausePlayWorkout(): void {
  const current = countdown;
  if (!current) return;
  if (current.paused_at) {
    current.base_time += now() - current.paused_at;
    current.paused_at = undefined;
    current.shown_total = Math.round(secondsLeft(current));
    schedule(current);
    run(current);
  } else {
    current.paused_at = now();
    current.next_step?.cancel();
    phone.timer.cancel(current.notice);
    voice?.clearExerciseTimerAudio();
    draw(current);
  }
}

/** Forgets when the countdown began: nothing is left to go on with after a restart. */
export function forgetClock(): void {
  removeStored('timer_base_time');
  removeStored('timer_value');
}

/** Ends a countdown and hands its set back: its time has run out, or the user goes on, or wants no such timers. */
export function endCountdown(current: Countdown, reason: 'run_out' | 'skipped' | 'switched_off'): void {
  if (countdown !== current) return;
  countdown = undefined;
  current.next_step?.cancel();
  phone.timer.cancel(current.notice);
  voice?.clearExerciseTimerAudio();
  forgetClock();
  showPaused(false);
  const { ex_ord, instance, timerType } = current.details;
  const is_off = timerType === 'performance' && reason === 'switched_off';
  const event: SetEvent = is_off ? 'performance_off' : `${timerType}_end`;
  const is_there = QVApp.workout.exerciseOf(ex_ord)?.get('protocol')[instance];
  if (is_there) QVApp.workout.toggleInstance(ex_ord, instance, event);
  // The exercise has left the day meanwhile, or the set the exercise.
  else hideTimerContainer(true);
  if (reason === 'run_out' && readStored('timer_beep_disabled') === null) phone.timer.beep();
}
