/** What the phone keeps of a workout: nobody else writes these values, everybody may read them. */

import { current_day, isTodayViewed, viewed_day } from '../../common/days';
import * as stored from '../../common/stored';
import { addDays } from '../../platform/dates';
import { now } from '../../platform/tasks';
import type { CheckIn, Countdown, Session, SetUnderWay, TimerType } from './session';

// What follows the session

const viewed_checks = {
  preworkout: stored.viewing_preworkout,
  postworkout: stored.viewing_postworkout,
  adaptive_testing_holder: stored.viewing_adaptive_testing_holder,
} as const;

/** Keeps what a change of the session has brought. */
export function keep({ check, set, edited }: Session, before: Session): void {
  if (check?.view !== before.check?.view) keepCheck(check?.view);
  if (set !== before.set) keepSet(set);
  if (edited === before.edited) return;
  if (edited && !edited.is_saved) stored.activeprotocol.set(`perf_inputs${edited.card_number}`);
  else stored.activeprotocol.forget();
}

function keepCheck(check?: CheckIn): void {
  for (const [view, day] of Object.entries(viewed_checks)) {
    if (view === check) day.setToday();
    else day.forget();
  }
}

/** Keeps the set under way with its timer, for a new start to go on with. */
export function keepSet(set?: SetUnderWay): void {
  if (set) stored.two_sided_counter.set(String(set.phase ?? false));
  else stored.two_sided_counter.forget();
  // A user who has left a rest, or a timer that runs, finds it over when they come back to the app.
  const is_waiting = set?.countdown?.timer.type === 'performance' && set.countdown.paused_at !== undefined;
  if (!set?.countdown || (set.is_left && !is_waiting)) {
    for (const value of Object.values(kept_timer)) value.forget();
    return;
  }
  const { timer, base_time, paused_at } = set.countdown;
  // Should the app be closed by then, this is when the set will have been done.
  if (timer.type === 'performance')
    stored.last_set_timestamp.set(paused_at ?? base_time + timer.total * 1000);
  kept_timer.saved_date.set(viewed_day);
  kept_timer.type.set(timer.type);
  kept_timer.ex_ord.set(set.ex_ord);
  kept_timer.instance.set(set.instance);
  kept_timer.base_time.set(base_time);
  kept_timer.value.set(timer.total);
  if (paused_at === undefined) kept_timer.paused_at.forget();
  else kept_timer.paused_at.set(paused_at);
  if (set.is_rated) kept_timer.is_rated.set();
  else kept_timer.is_rated.forget();
}

const kept_timer = {
  saved_date: stored.timer_saved_date,
  type: stored.timer_type,
  ex_ord: stored.timer_ex_ord,
  instance: stored.timer_instance,
  base_time: stored.timer_base_time,
  value: stored.timer_value,
  paused_at: stored.timer_paused_at,
  is_rated: stored.timer_is_rated,
};

/** A timer as an earlier run of the app has left it. */
interface KeptTimer extends Pick<Countdown, 'base_time' | 'paused_at'> {
  type: TimerType;
}

/**
 * The viewed day's set that was being timed when the app was closed: what is needed to go on with it. A user who looks back
 * at a day that is over hears no more of it.
 */
export function keptSet(): (SetUnderWay & KeptTimer) | undefined {
  const base_time = kept_timer.base_time.get();
  const is_going_on = isTodayViewed() || isLeftOpen(viewed_day);
  if (!base_time || !kept_timer.saved_date.isOf(viewed_day) || !is_going_on) return undefined;
  return {
    type: kept_timer.type.get() as TimerType,
    ex_ord: kept_timer.ex_ord.get() ?? 0,
    instance: kept_timer.instance.get() ?? 0,
    phase: Number(stored.two_sided_counter.get()) || undefined,
    is_rated: kept_timer.is_rated.isOn(),
    base_time,
    paused_at: kept_timer.paused_at.get(),
  };
}

/** Forgets that set, unless it belongs to yesterday's workout and the user may still go on with that. */
export function dropKeptSet(): void {
  if (!kept_timer.saved_date.isOf(workoutLeftOpen() ?? '')) keepSet(undefined);
}

/**
 * The app opens on the exercises once today's workout has begun, else on the list, whatever was in front when it was
 * closed.
 */
export function resumeSession(): void {
  keepCheck(undefined);
  keepPage(stored.started_workout.isOf(viewed_day) ? 1 : 0);
}

// Checks that the list offers for a day

const offered = {
  preworkout: stored.recovery_prompt_today,
  postworkout: stored.fatigue_prompt_today,
  adaptive_testing_holder: stored.fit_test_prompt_today,
};
const answered = {
  preworkout: stored.recovery_prompt_today_completed,
  postworkout: stored.fatigue_prompt_today_completed,
  adaptive_testing_holder: stored.fit_test_prompt_today_completed,
};

export const isCheckOffered = (check: CheckIn): boolean => offered[check].isToday();
export const offerCheck = (check: CheckIn): void => offered[check].setToday();
export const withdrawCheck = (check: CheckIn): void => offered[check].forget();
export const isCheckAnswered = (check: CheckIn): boolean => answered[check].isToday();
/** Whether the day's fitness tests are still to be taken. */
export const areTestsDue = (): boolean =>
  isCheckOffered('adaptive_testing_holder') && !isCheckAnswered('adaptive_testing_holder');
export const noteAnswered = (check: CheckIn): void => answered[check].setToday();

// Where the screen opens and goes on

/** Keeps the page on which the training screen opens: 0 for the list, 1 for the exercises. */
export function keepPage(page: number): void {
  stored.training_active_index.set(page);
}

/** Keeps the place in the viewed day's exercises, for a user who comes back from another tab, and for the watch. */
export function keepPlace(place: number): void {
  stored.training_location_date.set(viewed_day);
  stored.training_location_exercise.set(place);
  watchkit.setDataPoint('trainingLocationDate', viewed_day);
  watchkit.setDataPoint('trainingLocationExercise', place, 'reload_interface');
}

/** The place where the user left off in the viewed day; undefined when that was another day. */
export function placeLeft(): number | undefined {
  return stored.training_location_date.isOf(viewed_day) ? stored.training_location_exercise.get() : undefined;
}

/** The next fill of the screen goes on with what is to be done. */
export function forgetPlace(): void {
  stored.training_location_date.forget();
}

// What the user did on a day

/** The user has gone from the list to the exercises: from now on the viewed day opens there. */
export function beginWorkout(): void {
  // A user who has begun today and looks at another day goes on afterwards.
  if (viewed_day !== current_day && stored.started_workout.isOf(current_day)) return;
  stored.started_workout.set(viewed_day);
}

/** The viewed day was planned anew, and is still to start. */
export function forgetProgress(): void {
  stored.started_workout.forget();
}

/** The user has the workout planned anew: nothing else is to change it today. */
export function noteOwnPlan(): void {
  stored.started_interacting_with_workout.set(current_day);
}

/** Notes when a set of the viewed day was done, and whether it was the first one. */
export function keepSetDone(time: number): void {
  if (firstTick(viewed_day) === undefined) {
    stored.started_workout_timestamp.set(time);
    stored.started_workout_real.set(viewed_day);
  }
  stored.last_set_timestamp.set(time);
}

/** A set ends with its timer, however late the app hears of that. Tells when. */
export function keepPerformed(time: number): number {
  const end = Math.min(time, lastSet(viewed_day) ?? time);
  stored.last_set_timestamp.set(end);
  return end;
}

/** When the first set of that day was ticked, in ms; undefined when none was ticked here. */
export function firstTick(day: string): number | undefined {
  return stored.started_workout_real.isOf(day)
    ? stored.started_workout_timestamp.get() || undefined
    : undefined;
}

/** When the last set of that day was done, in ms; undefined when none was ticked here. */
export function lastSet(day: string): number | undefined {
  return stored.started_workout_real.isOf(day) ? stored.last_set_timestamp.get() : undefined;
}

/** In ms: so long after its last set a workout may still go on. */
const longest_break = 4 * 60 * 60_000;

/** Whether a day's workout was left in the middle a short time ago. */
export function isLeftOpen(day: string): boolean {
  const last = lastSet(day) ?? 0;
  return last > (stored.completed_workout_timestamp.get() ?? 0) && now() - last < longest_break;
}

/** Whether a day is over: a set that is logged there was done some time ago. */
export function isOver(day: string): boolean {
  return day < current_day && !isLeftOpen(day);
}

/** Whether the user is in the middle of a day's workout, and hasn't said that they don't go on with it. */
export function isGoingOn(day: string): boolean {
  return isLeftOpen(day) && !stored.dropped_workout.isOf(day);
}

/** The day before today, as long as its workout is left open, and today is in view. */
export function workoutLeftOpen(): string | undefined {
  const day = addDays(current_day, -1);
  return isGoingOn(day) && viewed_day === current_day ? day : undefined;
}

/** The user doesn't go on with that workout, and isn't asked again. */
export function dropWorkout(day: string): void {
  stored.dropped_workout.set(day);
}

/** Notes whether a day's sets are all done: its workout is to be recorded, also when the app is closed before that. */
export function keepDone(day: string, is_done: boolean, minutes: number): void {
  const unrecorded = stored.unrecorded_workout;
  const is_news = (lastSet(day) ?? 0) > (stored.completed_workout_timestamp.get() ?? 0);
  if (is_done && is_news) {
    unrecorded.set(day);
    stored.unrecorded_minutes.set(minutes);
  } else if (unrecorded.isOf(day)) unrecorded.forget();
}

/**
 * Notes that the workout of a day is completed, and tells whether it is the first time. A user who logs yesterday's still
 * has today's ahead; once that is done, it alone counts.
 */
export function noteCompleted(day: string): boolean {
  const completed = stored.workout_completed_today;
  const is_first = !completed.isOf(day) && !completed.isToday();
  stored.started_exercise_more.forget();
  if (stored.unrecorded_workout.isOf(day)) stored.unrecorded_workout.forget();
  if (is_first) completed.set(day);
  return is_first;
}

/** The user thinks of another workout after the one that is done. */
export function considerMore(): void {
  stored.started_exercise_more.set(current_day);
}

/** Another workout follows on the viewed day, behind the exercise of that `ex_ord`. */
export function beginMore(last_ex_ord: number | undefined): void {
  stored.started_workout.forget();
  keepPage(0);
  stored.exercise_more_fired.set(viewed_day);
  stored.exercise_more_fired_exord.set(String(last_ex_ord ?? ''));
}
