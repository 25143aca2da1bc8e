import { withFollowing } from '../../../../protocol/sets';
import { QVApp } from '../../../app';
import type { DataRecord } from '../../../platform/data';
import { dayOfExercises, exerciseOf, exercisesStore, otherRounds } from '../../session/day';
import { changed_by_user, type ExerciseInfo, type Sets } from '../../session/exercises';
import { doneSets, setNumbers, type TypedValue, withoutSet } from '../../session/sets';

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
  const is_renumbered = setNumbers(protocol).length < setNumbers(exercise.get('protocol')).length;
  changeSets(exercise, protocol);
  exercisesStore()?.save();
  sendSetsOf(exercise.get('ex_ord'), { ...sending, is_renumbered });
}

/** Leaves of these exercises what was done. One that isn't begun is removed, or just left out that day. */
export function keepDoneSets(exercises: readonly DataRecord<ExerciseInfo>[], is_left_out = false): void {
  const day = exercisesStore()!;
  for (const exercise of exercises) {
    const { ex_ord, ex_id, protocol } = exercise.data();
    const done = doneSets(protocol);
    const open = setNumbers(protocol).filter(number => !done.includes(number));
    if (done.length === 0) {
      QVApp.changes.sendRemovedExercise(ex_ord, ex_id, dayOfExercises(), is_left_out);
      day.remove(exercise);
    } else if (open.length > 0) {
      // From the last one on, since those behind a set move down.
      keepSets(exercise, open.reduceRight(withoutSet, protocol), { were_done: done });
    }
  }
  day.save();
}

/** The sets of an exercise after one was done. Those behind it follow, in later rounds, too. */
export function followDone(exercise: DataRecord<ExerciseInfo>, sets: Sets, instance: number): Sets {
  const later = otherRounds(exercise.data()).filter(
    round => round.get('ex_index') > exercise.get('ex_index'),
  );
  const rounds = [sets, ...later.map(round => round.get('protocol'))];
  const [followed, ...others] = withFollowing(rounds, instance);
  for (const [place, round] of later.entries()) round.set({ protocol: others[place]! });
  return followed!;
}

interface Sending {
  pause?: number;
  /** Where a set was taken away: those that were done until then. */
  were_done?: number[] | undefined;
  is_renumbered?: boolean;
  typed?: TypedValue[];
}

/** Sends all sets of an exercise to the server after the pause, for the day that the exercises belong to. */
export function sendSetsOf(ex_ord: number, { pause, ...touched }: Sending = {}): void {
  const exercise = exerciseOf(ex_ord)?.data();
  if (!exercise) return;
  const { protocol, ex_id, protocol_type, modified_by_user } = exercise;
  const date_holder = dayOfExercises();
  QVApp.changes.sendSets(
    { ex_ord, ex_id, date_holder, protocol_type, protocol, modified_by_user, ...touched },
    pause,
  );
}
