/** What the phone keeps of a workout: all that is written about where the user stands is written here. */

import { todays_date } from '../../common/days';
import { formatYmd } from '../../platform/dates';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import type { CheckIn, Session, SetUnderWay, TimerType } from './session';

function store(key: string, value: string | number | undefined): void {
  if (value === undefined) removeStored(key);
  else writeStored(key, String(value));
}

// What follows the session

const check_ins: readonly CheckIn[] = ['preworkout', 'postworkout', 'adaptive_testing_holder'];

/** Keeps what a change of the session has brought. */
export function keep({ check, set, edited }: Session, before: Session): void {
  if (check?.view !== before.check?.view) keepCheck(check?.view);
  if (set !== before.set) keepSet(set);
  if (edited !== before.edited) {
    const is_open = edited && !edited.is_saved;
    store('activeprotocol', is_open ? `perf_inputs${edited.card_number}` : undefined);
  }
}

/** Keeps which check the user is at today, if any. */
function keepCheck(check?: CheckIn): void {
  for (const view of check_ins) store(`viewing_${view}`, view === check ? formatYmd(today()) : undefined);
}

function keepSet(set: SetUnderWay | undefined): void {
  store('two_sided_counter', set && String(set.phase ?? false));
  const countdown = set?.is_left ? undefined : set?.countdown;
  const kept = countdown && {
    saved_date: todays_date,
    type: countdown.timer.type,
    ex_ord: set?.ex_ord,
    instance: set?.instance,
    base_time: countdown.base_time,
    value: countdown.timer.total,
  };
  for (const key of timer_keys) store(`timer_${key}`, kept?.[key]);
}

const timer_keys = ['saved_date', 'type', 'ex_ord', 'instance', 'base_time', 'value'] as const;

/** What a new start needs to go on with the set whose timer ran when the app was closed. */
interface KeptSet extends Pick<SetUnderWay, 'ex_ord' | 'instance' | 'phase'> {
  type: TimerType;
  base_time: number;
}

/** The set that was being timed when the app was closed today. */
export function keptSet(): KeptSet | undefined {
  const number = (key: string) => Number(readStored(key));
  const base_time = number('timer_base_time');
  if (!base_time || readStored('timer_saved_date') !== formatYmd(today())) return undefined;
  return {
    type: readStored('timer_type') as TimerType,
    ex_ord: number('timer_ex_ord'),
    instance: number('timer_instance'),
    phase: number('two_sided_counter') || undefined,
    base_time,
  };
}

/** Nobody will end the set that was under way: the next one starts with its first phase. */
export function forgetSet(): void {
  keepSet(undefined);
}

/**
 * The app opens on the exercises once today's workout has begun, else on the list, whatever was in front when it was
 * closed.
 */
export function startSession(): void {
  keepCheck(undefined);
  keepPage(started_workout.isOf(todays_date) ? 1 : 0);
}

// Checks that the list offers for a day

const offer_keys: Readonly<Record<CheckIn, string>> = {
  preworkout: 'recovery_prompt_today',
  postworkout: 'fatigue_prompt_today',
  adaptive_testing_holder: 'fit_test_prompt_today',
};

const isToday = (key: string): boolean => readStored(key) === formatYmd(today());

export function isOffered(check: CheckIn): boolean {
  return isToday(offer_keys[check]);
}

export function offerCheck(check: CheckIn): void {
  writeStored(offer_keys[check], formatYmd(today()));
}

export function withdrawCheck(check: CheckIn): void {
  removeStored(offer_keys[check]);
}

/** Whether a check was answered today. */
export function isAnswered(check: CheckIn): boolean {
  return isToday(`${offer_keys[check]}_completed`);
}

export function noteAnswered(check: CheckIn): void {
  writeStored(`${offer_keys[check]}_completed`, formatYmd(today()));
}

// Where a fill of the screen goes on

/** The place in a day's exercises where the user left off, and that day. */
export function placeLeft(): { day: string | null; place: number } {
  return {
    day: readStored('training_location_date'),
    place: Number(readStored('training_location_exercise')),
  };
}

export function keepPlace(place: number): void {
  writeStored('training_location_date', todays_date);
  writeStored('training_location_exercise', String(place));
}

/** The next fill of the screen decides anew. */
export function forgetPlace(): void {
  removeStored('training_location_date');
}

/** The page on which the training screen opens: 0 for the list, 1 for the exercises. */
export function pageLeft(): number {
  return Number(readStored('training_active_index') ?? 1);
}

export function keepPage(page: number): void {
  writeStored('training_active_index', String(page));
}

// What the user did on a day, and what holds for that day alone

function dayMark(key: string) {
  return {
    isOf: (day: string) => readStored(key) === day,
    set: (day: string) => writeStored(key, day),
    forget: () => removeStored(key),
  };
}

/** Went from the list to the exercises. */
export const started_workout = dayMark('started_workout');
/** Completed a workout: this is the calendar's day, whichever was viewed. */
export const workout_completed_today = dayMark('workout_completed_today');
/** Asked for another workout after the one that was completed. */
export const started_exercise_more = dayMark('started_exercise_more');
/** Had the workout planned anew. */
export const started_interacting_with_workout = dayMark('started_interacting_with_workout');

/** Started another workout on a day, behind the exercise of that `ex_ord`. */
export function keepExtraWorkout(day: string, last_ex_ord: number | undefined): void {
  writeStored('exercise_more_fired', day);
  writeStored('exercise_more_fired_exord', String(last_ex_ord ?? ''));
}

/** From the first tick of a day on, the workout's time counts. */
export function keepFirstTick(day: string, time: number): void {
  if (readStored('started_workout_real') === day) return;
  writeStored('started_workout_timestamp', String(time));
  writeStored('started_workout_real', day);
}

/** When the first set of that day was done, in ms; undefined when none is known. */
export function firstTick(day: string): number | undefined {
  const time = Number(readStored('started_workout_timestamp'));
  return time && readStored('started_workout_real') === day ? time : undefined;
}
