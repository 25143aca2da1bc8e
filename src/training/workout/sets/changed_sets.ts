import { QVApp } from '../../../app';
import type { DataRecord } from '../../../platform/data';
import { dayOfExercises, exerciseOf, exercisesStore, otherRounds } from '../../session/day';
import { changed_by_user, type ExerciseInfo, type SetEntry, type Sets } from '../../session/exercises';
import { setNumbers, type TypedValue, withLifted } from '../../session/sets';

/** Gives an exercise the sets that the user has made of it: a new plan then leaves it alone. */
export function changeSets(exercise: DataRecord<ExerciseInfo>, protocol: Sets): void {
  exercise.set({
    protocol,
    tot_inst: setNumbers(protocol).length,
    modified_by_user: exercise.get('modified_by_user') || changed_by_user,
  });
}

/** Has phone and server keep the sets that the user has made of an exercise. */
export function keepSets(exercise: DataRecord<ExerciseInfo>, protocol: Sets, sending?: Sending): void {
  changeSets(exercise, protocol);
  exercisesStore()?.save();
  sendSetsOf(exercise.get('ex_ord'), sending);
}

/** The sets of an exercise after one was done in another way than planned; its other rounds follow that, too. */
export function followDone(
  exercise: DataRecord<ExerciseInfo>,
  sets: Sets,
  done: SetEntry,
  planned: SetEntry,
): Sets {
  for (const round of otherRounds(exercise.data())) {
    round.set({ protocol: withLifted(round.get('protocol'), done, planned) });
  }
  return withLifted(sets, done, planned);
}

interface Sending {
  pause?: number;
  /** Where a set was taken away: those that were done until then. */
  were_done?: number[] | undefined;
  typed?: TypedValue[];
}

/** Sends all sets of an exercise to the server after the pause, for the day that the exercises belong to. */
export function sendSetsOf(ex_ord: number, { pause, ...touched }: Sending = {}): void {
  const exercise = exerciseOf(ex_ord)?.data();
  if (!exercise) return;
  const { protocol, ex_id, protocol_type, modified_by_user } = exercise;
  const date_holder = dayOfExercises();
  QVApp.net.sendSets(
    { ex_ord, ex_id, date_holder, protocol_type, protocol, modified_by_user, ...touched },
    pause,
  );
}
