import type { Moment } from '../platform/moment';
import { text } from '../res';
import type { AddedExercise, RemovedExercise, SetChanges, Sets } from './exercise_writes';
import { writesSince } from './offline_queue';

/** An exercise as the day reply has it. */
type DayExercise = Record<string, unknown>;

/** What the user has made of the exercise at one place of the day. */
interface Change {
  ex_id?: number;
  /** The user's own addition; false for an exercise that was removed. */
  added?: AddedExercise | false;
  sets?: Sets;
  modified_by_user?: number;
}

/**
 * The exercises of a day reply as the user left them. The server may have made the reply, asked for at
 * `asked_at`, before it heard of the latest sets, additions and removals.
 */
export function withLocalChanges(
  exercises: readonly DayExercise[],
  date_holder: string,
  asked_at: Moment,
): DayExercise[] {
  const changes = changesOf(date_holder, asked_at);
  const kept = exercises.flatMap(exercise => {
    const change = changes.get(Number(exercise.ex_ord));
    if (!change) return [exercise];
    if (change.added === false) return [];
    // The day was planned anew meanwhile; or an exercise was removed and the next one took its place.
    if (change.ex_id !== Number(exercise.ex_id)) return change.added ? [] : [exercise];
    changes.delete(Number(exercise.ex_ord));
    return [{ ...exercise, ...setFields(change) }];
  });
  const added = [...changes.values()].filter(change => change.added);
  return [...kept, ...added.map((change, place) => addedExercise(change, exercises.length + place + 1))];
}

function changesOf(date_holder: string, since: Moment): Map<number, Change> {
  const changes = new Map<number, Change>();
  for (const { kind, values } of writesSince(since)) {
    if ((values as { date_holder?: string }).date_holder !== date_holder) continue;
    if (kind === 'delete_exercise') {
      changes.set((values as RemovedExercise).exOrder, { added: false });
    }
    if (kind === 'add_exercise') {
      const added = values as AddedExercise;
      const { exId: ex_id, protocolStoreData: sets, modified_by_user } = added;
      changes.set(added.exOrder, { ex_id, added, sets, modified_by_user });
    }
    if (kind === 'protocol_edited') {
      const { ex_ord, ex_id, exPerfs: sets, modified_by_user } = values as SetChanges;
      changes.set(ex_ord, { ...changes.get(ex_ord), ex_id, sets, modified_by_user });
    }
  }
  return changes;
}

function setFields({ sets, modified_by_user }: Change): DayExercise {
  return { protocol: sets, tot_inst: Object.keys(sets ?? {}).length, modified_by_user };
}

function addedExercise(change: Change, ex_index: number): DayExercise {
  const { exId, exName, exOrder, exType, protocol } = change.added as AddedExercise;
  return {
    ex_index,
    ex_id: exId,
    ex_name: exName,
    ex_ord: exOrder,
    ex_type: exType,
    protocol_type: protocol,
    ex_phase_class: 'added_exercises',
    ex_phase: text('workout_phase_added_exercises'),
    ...setFields(change),
  };
}
