import { QVApp } from '../../app';
import { flags } from '../../common/device/flags';
import { a_frame } from '../../common/screen/constants';
import * as stored from '../../common/stored';
import { LateCode } from '../../platform/late_code';
import { phone } from '../../platform/phone';
import { timer as phone_timer } from '../../platform/phone/timer';
import { find, letBeSeen } from '../../platform/screen';
import { after, steadyTime, type Task } from '../../platform/tasks';
import { exerciseOf } from '../session/day';
import { type Countdown, change, type SetUnderWay, session, type Timer } from '../session/session';
import { endTimer, noteDone, pauseOrResume, secondsLeft, startTimer } from '../session/steps';
import type { SetEvent } from '../workout';
import { drawTime, labelTimer, sayTimer, showPaused, turnDial } from './timer_face';
import { areIntervalsOver, isDoneAlready, isNotBegun } from './timer_rules';
import { hideTimer, isTimerShown, showTimer } from './timer_sheet';

const { askForRating } = new LateCode(() => import('./rating/rating_block')).whenThere;

/** The countdown under way, one at most. */
export function countdown(): Countdown | undefined {
  return session.set?.countdown;
}

/** The set that a timer is for, as long as that one counts. */
export function setOf(timer: Timer): SetUnderWay | undefined {
  return countdown()?.timer === timer ? session.set : undefined;
}

/** So long, in ms, the tick on the card is seen, whose own motion takes 250, or the zero of the phase before. */
const time_to_see = 350;

let next_step: Task | undefined;
/** What the phone tells at the end, should the app be closed by then. */
let notice = 0;
/** While a phase that has run out hands its set on: when it did, of which a phone that slept hears late. */
let phase_end: number | undefined;

/** A timer as an earlier run of the app has left it. */
export type LeftTimer = Pick<Countdown, 'base_time' | 'paused_at'>;

/** Starts the timer of a set over the active card; one from before a restart goes on as it was left. */
export function startCountdown(ex_ord: number, instance: number, timer: Timer, left_timer?: LeftTimer): void {
  next_step?.cancel();
  // The sheet comes with its time drawn.
  const wait = left_timer || flags.exercise_card_protocol_focused ? 0 : time_to_see - a_frame;
  const time = steadyTime();
  // With the phone locked a run goes on with the next interval. A second side and a rest begin when they can be seen.
  const is_interval = exerciseOf(ex_ord)?.get('protocol_type') === 'cardio_intervals';
  const begin = (timer.type === 'performance' && is_interval && phase_end) || time;
  // The clock may have been put back while the app was closed.
  const start = left_timer ? Math.min(left_timer.base_time, time) : begin + wait;
  change(startTimer(ex_ord, instance, timer, start, left_timer?.paused_at));
  QVApp.sound.wakeVoice();
  takeSheet(timer, left_timer ? 0 : time_to_see);
  phone.app.on('resume', catchUp);
  if (left_timer?.paused_at !== undefined) return draw();
  const is_overdue = left() <= 0;
  if (!is_overdue) schedule();
  next_step = after(is_overdue ? 0 : wait, () => {
    if (!is_overdue) return run();
    // A user who opens the app again sees for a moment that the time is up. Further phases that are over pass by.
    draw();
    next_step = after(left_timer ? 1000 : 0, () => endCountdown(timer, 'run_out'));
  });
}

function left(): number {
  const current = countdown();
  return current ? secondsLeft(current, steadyTime()) : 0;
}

/** Sees to it that a locked phone doesn't forget the end. */
function schedule(): void {
  notice = phone_timer.schedule(left());
}

function takeSheet(timer: Timer, delay = 0): void {
  offerRating(timer);
  showTimer(delay);
}

/** In the rest after a set of the workout proper, the user may tell how hard it was. */
function offerRating(timer: Timer): void {
  const phase = exerciseOf(session.set?.ex_ord)?.get('ex_phase_class');
  const is_offered =
    timer.type === 'rest' &&
    stored.adaptive_progression_on.isOn() &&
    !session.set?.is_rated &&
    phase !== 'warm_up' &&
    phase !== 'cool_down';
  if (is_offered) askForRating(timer);
  else find('recommendation_feedback')?.hide();
}

function draw(): void {
  const current = countdown();
  if (!current) return;
  const { timer, shown_total, paused_at } = current;
  const is_paused = paused_at !== undefined;
  labelTimer(timer);
  showPaused(is_paused);
  turnDial((timer.total - left()) * 1000, timer.total, is_paused);
  drawTime(left(), shown_total);
}

/** Puts the countdown under way on a new timer sheet. */
export function showOnNewSheet({ timer }: Countdown): void {
  takeSheet(timer);
  draw();
}

function run(): void {
  draw();
  sayTimer();
  tick();
}

/** Counts by the clock, never by its own steps: one that comes late shows the true time left. */
function tick(): void {
  const current = countdown();
  if (!current) return;
  const seconds = left();
  drawTime(seconds, current.shown_total);
  QVApp.sound.sayWhatIsNext(current.timer.cue, Math.round(seconds));
  if (seconds <= 0) endCountdown(current.timer, 'run_out');
  else next_step = after((seconds % 1 || 1) * 1000, tick);
}

// A phone that slept owes a tick.
function catchUp(): void {
  if (!countdown() || countdown()?.paused_at) return;
  next_step?.cancel();
  run();
}

/** Stops the countdown where it is, or lets it go on from there. */
export function pauseOrGoOn(): void {
  change(pauseOrResume(steadyTime()));
  const current = countdown();
  if (!current) return;
  if (!current.paused_at) {
    schedule();
    run();
  } else {
    next_step?.cancel();
    phone_timer.cancel(notice);
    QVApp.sound.stopVoice();
    draw();
  }
}

/** Ends a rest, if one is under way. */
export function endRest(): void {
  const timer = countdown()?.timer;
  if (timer?.type === 'rest') endCountdown(timer, 'skipped');
}

type EndReason = 'run_out' | 'skipped' | 'switched_off';

/** Nobody has done the intervals that would have followed this one hours ago. */
function areNextLeft({ ex_ord, instance, phase }: SetUnderWay, seconds_since: number): boolean {
  const exercise = exerciseOf(ex_ord)?.data();
  return phase === 4 && exercise !== undefined && areIntervalsOver(exercise, instance, seconds_since);
}

/** What the end of a timer is for its set. One that the user ends early holds what was done of it. */
function eventAfter(timer: Timer, reason: EndReason, set: SetUnderWay, elapsed: number): SetEvent {
  const { type, counts, total } = timer;
  if (type === 'rest') return 'rest_end';
  // A user who wants no such timers goes on without this one.
  if (reason === 'switched_off') return 'performance_off';
  const event = 'performance_end';
  if (reason === 'run_out') return areNextLeft(set, elapsed - total) ? 'performance_off' : event;
  if (!counts || set.was_done) return event;
  if (set.follows && isNotBegun(elapsed, total)) return 'interval_left';
  // Easy parts follow by themselves: a user who leaves one at once hasn't done it.
  if (set.phase !== 4 && isDoneAlready(elapsed, total)) {
    change(noteDone);
    return event;
  }
  const done = counts.unit === 1 ? Math.round(elapsed) : elapsed / counts.unit;
  QVApp.workout.keepPart(set, counts.measurement, done);
  return event;
}

/** Ends a countdown and hands its set back: its time has run out, or the user goes on, or wants no such timers. */
export function endCountdown(timer: Timer, reason: EndReason): void {
  const set = setOf(timer);
  if (!set?.countdown) return;
  const elapsed = timer.total - left();
  // The sheet uncovers what lies beneath it, or shows the next timer. A user who has put it aside may be typing there.
  const page = isTimerShown() && find('exercise_timer_container')?.parent;
  if (page && reason === 'run_out') letBeSeen(page.element);
  change(endTimer);
  next_step?.cancel();
  phone_timer.cancel(notice);
  QVApp.sound.stopVoice();
  showPaused(false);
  const { ex_ord, instance } = set;
  const is_there = exerciseOf(ex_ord)?.get('protocol')[instance];
  if (reason === 'run_out') phase_end = set.countdown.base_time + timer.total * 1000;
  if (is_there) QVApp.workout.tickSet(ex_ord, instance, eventAfter(timer, reason, set, elapsed));
  // The exercise has left the day meanwhile, or the set the exercise.
  else hideTimer(true);
  phase_end = undefined;
  // One beep is enough for all phases that a phone slept through.
  const is_next_over = countdown() && left() <= 0;
  if (reason === 'run_out' && !is_next_over && !stored.timer_beep_disabled.isOn()) phone_timer.beep();
}
