import { QVApp } from '../../app';
import { user_id } from '../../common/device';
import { endBusy } from '../../common/screen/busy_mask';
import { unitsField } from '../../common/server/first_requests';
import type { MadeWrite, WriteKind } from '../../net';
import type { FieldsOf } from '../../platform/data';
import { dayExercises, dayOfExercises } from '../session/day';
import type { Sets } from '../session/exercises';
import { setNumbers, type TypedValue, withDoneSets, withTyped } from '../session/sets';
import { after_changes } from './followers';

/*
 * An exercise of a day is known by its day and its order key `ex_ord`, which the next added exercise takes over
 * when the last one is removed.
 */

interface Place {
  date_holder: string;
  ex_ord: number;
  /** Another tab may have added another exercise under the same number. */
  ex_id: number;
}

/** An exercise with its sets, on the day that it belongs to. */
interface ExerciseOfDay extends Place {
  protocol_type: string;
  protocol: Sets;
  modified_by_user: number;
  /** Where the user has taken a set away: the numbers of those that were done until then. */
  were_done?: readonly number[] | null | undefined;
  /** Whether the user has taken a set away: those behind it have other numbers than the server knows. */
  is_renumbered?: boolean | null | undefined;
  /** What the user has typed: another device may have done that set meanwhile, with other values. */
  typed?: readonly TypedValue[] | null | undefined;
  /** The day's planned exercises as they stand here, each by its `ex_ord` and `ex_id`. */
  shown?: readonly (readonly [number, number])[] | null | undefined;
}

interface NewExercise extends ExerciseOfDay {
  ex_name: string;
  ex_type: string;
  /** What the user typed to find it. */
  search_term: string;
}

/** What a write changes about an exercise: `added` is true for a new one, and false for one that was removed. */
export type ExerciseChange = Partial<NewExercise> &
  Pick<NewExercise, 'ex_ord' | 'date_holder'> & { added?: boolean };

/*
 * The server takes exercises in by names of its own, and the phone keeps its writes by the same. `protocol` is there
 * what the app calls `protocol_type`. These names stay in this file: others read a write by `exerciseIn`.
 */

const removal = { exOrder: 'int', ex_id: 'int', date_holder: 'text', left_out: 'int' } as const;
type RemovedExercise = FieldsOf<typeof removal>;

type SetChanges = Omit<ExerciseOfDay, 'protocol'> & { exPerfs: Sets };

const addition = {
  exId: 'int',
  protocol: 'text',
  exName: 'text',
  exOrder: 'int',
  exType: 'text',
  date_holder: 'text',
  searchTerm: 'text',
  protocolStoreData: 'value',
  modified_by_user: 'int',
} as const;

interface AddedExercise extends FieldsOf<typeof addition> {
  protocolStoreData: Sets;
}

export const exclude_exercise: WriteKind<{ ex_id: number }, 'profile_exercise_exclusion_new'> = {
  name: 'exclude_exercise',
  fields: { ex_id: 'int' },
  script: 'profile_exercise_exclusion_new',
  subject: ({ ex_id }) => `exclusion ${ex_id}`,
  sets: () => ['exercise_exclusions'],
  form: ({ ex_id }) => ({ ...siteFields(), ex_id, source: 'training_experience' }),
  afterwards: () => after_changes.exerciseExcluded?.(),
};

export const delete_exercise: WriteKind<RemovedExercise, 'workouts_delete_exercise'> = {
  name: 'delete_exercise',
  fields: removal,
  script: 'workouts_delete_exercise',
  subject: ({ date_holder, exOrder }) => exerciseSubject(date_holder, exOrder),
  form: exercise => ({ ...siteFields(), ...exercise }),
};

export const protocol_edited: WriteKind<SetChanges, 'workouts_exercise_parameters_change_mobile_test2'> = {
  name: 'protocol_edited',
  fields: {
    exPerfs: 'value',
    ex_ord: 'int',
    ex_id: 'int',
    date_holder: 'text',
    protocol_type: 'text',
    modified_by_user: 'int',
    were_done: 'value',
    typed: 'value',
    shown: 'value',
    is_renumbered: 'value',
  },
  script: 'workouts_exercise_parameters_change_mobile_test2',
  newest_only: true,
  subject: ({ date_holder, ex_ord }) => exerciseSubject(date_holder, ex_ord),
  form: ({ exPerfs, protocol_type, were_done, typed, shown, is_renumbered, ...exercise }) => ({
    ...QVApp.net.commonFields(),
    ...unitsField(),
    ...exercise,
    exPerfs: JSON.stringify(exPerfs),
    protocolType: protocol_type,
    were_done: JSON.stringify(were_done ?? []),
    typed: JSON.stringify(typed ?? []),
    shown: JSON.stringify(shown ?? []),
    is_renumbered: is_renumbered ? 1 : 0,
  }),
  afterwards: ({ date_holder }, reply) => {
    if (reply) after_changes.newsFound?.(date_holder);
  },
};

export const workout_completed: WriteKind<
  { date_holder: string; duration: number },
  'workouts_record_mobile'
> = {
  name: 'workout_completed',
  fields: { date_holder: 'text', duration: 'int' },
  script: 'workouts_record_mobile',
  subject: ({ date_holder }) => `workout ${date_holder}`,
  form: workout => ({ user_id, ...workout }),
  afterwards: () => after_changes.workoutFinished?.(),
};

export const add_exercise: WriteKind<AddedExercise, 'workouts_exercise_search_add_mobile'> = {
  name: 'add_exercise',
  fields: addition,
  script: 'workouts_exercise_search_add_mobile',
  subject: ({ date_holder, exOrder }) => exerciseSubject(date_holder, exOrder),
  form: added => ({
    ...QVApp.net.commonFields(),
    ...unitsField(),
    ...added,
    protocolStoreData: JSON.stringify(added.protocolStoreData),
  }),
  afterwards: () => after_changes.exerciseAdded?.(),
  delayed: () => endBusy(),
};

/** The exercise that a write removes, adds or changes the sets of; undefined when it is about something else. */
export function exerciseIn({ kind, values }: MadeWrite): ExerciseChange | undefined {
  if (kind === delete_exercise) {
    const { exOrder: ex_ord, ex_id, date_holder } = values as RemovedExercise;
    return { ex_ord, ex_id, date_holder, added: false };
  }
  if (kind === add_exercise) {
    const added = values as AddedExercise;
    return {
      ex_ord: added.exOrder,
      ex_id: added.exId,
      ex_name: added.exName,
      ex_type: added.exType,
      date_holder: added.date_holder,
      protocol_type: added.protocol,
      protocol: added.protocolStoreData,
      modified_by_user: added.modified_by_user,
      added: true,
    };
  }
  if (kind !== protocol_edited) return undefined;
  const { exPerfs: protocol, ...exercise } = values as SetChanges;
  return { ...exercise, protocol };
}

/** What two changes of an exercise have touched of its sets. */
export function touchedByBoth(
  older: Partial<ExerciseOfDay> = {},
  newer: Partial<ExerciseOfDay>,
): { were_done: number[]; typed: TypedValue[]; is_renumbered: boolean } {
  const is_shorter = setNumbers(newer.protocol ?? {}).length < setNumbers(older.protocol ?? {}).length;
  const is_renumbered = newer.is_renumbered || is_shorter;
  return {
    were_done: [...(older.were_done ?? []), ...(newer.were_done ?? [])],
    typed: [...((!is_renumbered && older.typed) || []), ...(newer.typed ?? [])],
    // Also when a set was added since, and there are as many as before.
    is_renumbered: is_renumbered || (older.is_renumbered ?? false),
  };
}

export function exerciseSubject(date_holder: string, ex_ord: number): string {
  return `exercise ${date_holder} ${ex_ord}`;
}

const isSame = (one: Place, other: Place) =>
  one.ex_ord === other.ex_ord && one.ex_id === other.ex_id && one.date_holder === other.date_holder;

function siteFields() {
  return { mobileSite: 'true', user_id } as const;
}

/** Tells the server of an exercise that was added to a day. */
export function sendAddedExercise({ ex_name, ex_type, search_term, ...exercise }: NewExercise): void {
  QVApp.net.makeWrite(add_exercise, {
    exId: exercise.ex_id,
    protocol: exercise.protocol_type,
    exName: ex_name,
    exOrder: exercise.ex_ord,
    exType: ex_type,
    date_holder: exercise.date_holder,
    searchTerm: search_term,
    protocolStoreData: exercise.protocol,
    modified_by_user: exercise.modified_by_user,
  });
}

/** The numbers of exercises that the server may not have in a day yet, also those that another tab has just added. */
export function numbersAdded(date_holder: string): number[] {
  const added = QVApp.net.waitingWrites(add_exercise).filter(each => each.date_holder === date_holder);
  return added.map(each => each.exOrder);
}

/**
 * Tells the server of an exercise that was removed from a day, or left out with the rest of it: then what another device has
 * done of it stays, and the day's workout is over.
 */
export function sendRemovedExercise(
  ex_ord: number,
  ex_id: number,
  date_holder: string,
  is_left_out = false,
): void {
  // Its sets would bring it back after its removal. What was added goes first, so that the server knows which one is meant.
  QVApp.net.withdrawWrites(protocol_edited, sets => isSame(sets, { ex_ord, ex_id, date_holder }));
  QVApp.net.makeWrite(delete_exercise, {
    exOrder: ex_ord,
    ex_id,
    date_holder,
    left_out: Number(is_left_out),
  });
}

/** Whether the server still has to hear of any set. */
export function hasUnsentSets(): boolean {
  return (
    QVApp.net.waitingWrites(add_exercise).length > 0 || QVApp.net.waitingWrites(protocol_edited).length > 0
  );
}

/** Whether the user has removed an exercise from a day since the app was started, or the server hasn't heard of it. */
export function isExerciseRemoved(ex_ord: number, date_holder: string): boolean {
  const changes = QVApp.net.writesSince({ place: 0 }).map(exerciseIn);
  const isMeant = (change: ExerciseChange | undefined) =>
    change?.ex_ord === ex_ord && change.date_holder === date_holder;
  return changes.findLast(isMeant)?.added === false;
}

/** Tells the server never to plan the exercise again; the exclusions are downloaded once it knows. */
export function sendExcludedExercise(ex_id: number): void {
  QVApp.net.makeWrite(exclude_exercise, { ex_id });
}

/** What the coach has planned of a day's workout, as it stands here; nothing of a day that isn't in view. */
export function plannedExercises(day: string): [ex_ord: number, ex_id: number][] {
  const exercises = dayOfExercises() === day ? dayExercises() : [];
  const planned = exercises.filter(({ ex_phase_class }) => ex_phase_class !== 'added_exercises');
  return planned.map(({ ex_ord, ex_id }) => [ex_ord, ex_id]);
}

/** Keeps all sets of an exercise of a day as they are now, and sends them after the pause. */
export function sendSets(exercise: ExerciseOfDay, pause = 0): void {
  const { protocol, ...others } = exercise;
  // Those that wait were made before, here or in another tab.
  const waiting = QVApp.net.waitingWrites(protocol_edited).find(sets => isSame(sets, exercise));
  const touched = touchedByBoth(waiting && { ...waiting, protocol: waiting.exPerfs }, exercise);
  const { were_done, typed } = touched;
  const exPerfs = waiting
    ? withTyped(withDoneSets(protocol, waiting.exPerfs, were_done, typed), typed)
    : protocol;
  const shown = plannedExercises(exercise.date_holder);
  QVApp.net.makeWrite(protocol_edited, { ...others, ...touched, shown, exPerfs }, pause);
  if (exPerfs !== protocol) after_changes.newsFound?.(exercise.date_holder);
}

/** Tells the server of a finished workout and its length in minutes. */
export function sendFinishedWorkout(date_holder: string, duration: number): void {
  QVApp.net.makeWrite(workout_completed, { date_holder, duration });
}
