import { QVApp } from '../../app';
import type { Moment } from '../../platform/moment';
import { text } from '../../res';
import { dayOfExercises, exerciseOf } from '../session/day';
import type { Phase, Sets } from '../session/exercises';
import { doneSets, withDoneSets } from '../session/sets';
import { type ExerciseChange, exerciseIn, plannedExercises, touchedByBoth } from './exercise_writes';

/** An exercise as the day reply has it. */
type DayExercise = Record<string, unknown>;

/**
 * The exercises of a day reply as the user left them. The server may have made the reply, asked for at
 * `asked_at`, before it heard of the latest sets, additions and removals: a new plan lacks what it doesn't know of.
 */
export function withLocalChanges(
  exercises: readonly DayExercise[],
  date_holder: string,
  asked_at: Moment,
): DayExercise[] {
  const changes = changesOf(date_holder, asked_at);
  const change_of = new Map(changes.map(change => [servedExercise(exercises, change), change]));
  const own = changes.flatMap((change, place) => {
    if (change.added === false || servedExercise(exercises, change)) return [];
    return change.added ? [addedExercise(change, exercises.length + place + 1)] : changedExercise(change);
  });
  // An exercise was removed, and the next one took its place.
  const taken = new Set(own.map(({ ex_ord }) => ex_ord));
  const kept = exercises.flatMap(exercise => {
    const change = change_of.get(exercise);
    if (taken.has(Number(exercise.ex_ord)) || change?.added === false) return [];
    return [change ? { ...exercise, ...setFields(change, exercise) } : exercise];
  });
  return [...kept, ...own];
}

/**
 * Whether a day reply is of another plan than the workout that has begun here, of which the server hadn't heard yet. It takes
 * that over as soon as it does, and says so.
 */
export function isOfOtherPlan(
  exercises: readonly DayExercise[],
  date_holder: string,
  asked_at: Moment,
): boolean {
  const isBegun = ({ protocol }: { protocol?: unknown }) => doneSets((protocol ?? {}) as Sets).length > 0;
  const is_news = changesOf(date_holder, asked_at).some(isBegun) && !exercises.some(isBegun);
  const isServed = ([ex_ord, ex_id]: [number, number]) => servedExercise(exercises, { ex_ord, ex_id });
  return is_news && !plannedExercises(date_holder).every(isServed);
}

/**
 * An exercise of this phone in the server's day. Where two devices have added one each under the same number, the server
 * has given one of them another. Undefined when it isn't there, as after a new plan.
 */
function servedExercise(
  exercises: readonly DayExercise[],
  { ex_ord, ex_id }: Pick<ExerciseChange, 'ex_ord' | 'ex_id'>,
): DayExercise | undefined {
  const numbered_so = exercises.find(each => Number(each.ex_ord) === ex_ord);
  // An earlier release has kept removals by their number alone.
  if (!ex_id || Number(numbered_so?.ex_id) === ex_id) return numbered_so;
  const phase: Phase = 'added_exercises';
  return exercises.find(each => Number(each.ex_id) === ex_id && each.ex_phase_class === phase);
}

/** What the user has made of the exercises of a day. */
function changesOf(date_holder: string, since: Moment): ExerciseChange[] {
  const changes = new Map<number, ExerciseChange>();
  for (const write of QVApp.net.writesSince(since)) {
    const change = exerciseIn(write);
    if (change?.date_holder !== date_holder) continue;
    const before = change.added === undefined ? changes.get(change.ex_ord) : undefined;
    changes.set(change.ex_ord, { ...before, ...change, ...touchedByBoth(before, change) });
  }
  return [...changes.values()];
}

/** The sets as they are here, with those that another device has done of the same exercise. */
function setFields(
  { added, protocol = {}, were_done, typed, modified_by_user }: ExerciseChange,
  served?: DayExercise,
): DayExercise {
  const others = added ? {} : ((served?.protocol ?? {}) as Sets);
  const sets = withDoneSets(protocol, others, were_done ?? [], typed ?? []);
  return { protocol: sets, tot_inst: Object.keys(sets).length, modified_by_user };
}

/** One that the server's plan lacks stays as it stands here; none where it isn't there. */
function changedExercise(change: ExerciseChange): DayExercise[] {
  const { date_holder, ex_ord, ex_id } = change;
  const found = dayOfExercises() === date_holder ? exerciseOf(ex_ord)?.data() : undefined;
  return found?.ex_id === ex_id ? [{ ...found, ...setFields(change) }] : [];
}

function addedExercise(change: ExerciseChange, ex_index: number): DayExercise {
  const { ex_id, ex_name, ex_ord, ex_type, protocol_type } = change;
  return {
    ex_index,
    ex_id,
    ex_name,
    ex_ord,
    ex_type,
    protocol_type,
    ex_phase_class: 'added_exercises',
    ex_phase: text('workout_phase_added_exercises'),
    ...setFields(change),
  };
}
