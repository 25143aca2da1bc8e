import { makeWrite, sendNext, withdrawWrites } from './offline_queue';
import { offlineStore, type Sets } from './offline_stores';

/*
 * An exercise of a day is known by its day and its order key `ex_ord`, which the next added exercise takes over
 * when the last one is removed. The `_offline` arguments keep their places for the callers.
 */

/** Tells the server of an exercise that was added to a day. */
export function addExerciseToServer(
  ex_id: number,
  protocol_type: string,
  ex_name: string,
  ex_ord: number,
  ex_type: string,
  date_holder: string,
  search_term: string,
  _offline: unknown,
  protocolStoreData: Sets,
  modified_by_user: number,
): void {
  makeWrite('add_exercise', {
    exId: ex_id,
    protocol: protocol_type,
    exName: ex_name,
    exOrder: ex_ord,
    exType: ex_type,
    date_holder,
    searchTerm: search_term,
    protocolStoreData,
    modified_by_user,
  });
}

/** Tells the server of an exercise that was removed from a day. */
export function deleteExerciseFromServer(ex_ord: number, date_holder: string, _offline?: unknown): void {
  // Anything about the exercise that came after its removal would bring it back.
  withdrawWrites('add_exercise', added => added.exOrder === ex_ord && added.date_holder === date_holder);
  withdrawWrites('protocol_edited', sets => sets.ex_ord === ex_ord && sets.date_holder === date_holder);
  makeWrite('delete_exercise', { exOrder: ex_ord, date_holder });
}

/** Tells the server never to plan the exercise again. */
export function excludeExerciseFromServer(ex_id: number, _offline?: unknown): void {
  makeWrite('exclude_exercise', { ex_id });
}

/** Sends all sets of an exercise of a day, as they are now. */
export function uploadProtocolChanges(
  exPerfs: Sets,
  ex_ord: number,
  date_holder: string,
  ex_id: number,
  _offline: unknown,
  protocol_type: string,
  modified_by_user: number,
): void {
  const addition = offlineStore('add_exercise')
    .records()
    .find(added => added.get('exOrder') === ex_ord && added.get('date_holder') === date_holder);
  if (!addition) {
    makeWrite('protocol_edited', { exPerfs, ex_ord, ex_id, date_holder, protocol_type, modified_by_user });
    return;
  }
  // The server doesn't know the exercise yet: it gets it with these sets.
  addition.set({ protocolStoreData: structuredClone(exPerfs), modified_by_user });
  addition.store?.save();
  sendNext(`exercise ${date_holder} ${ex_ord}`);
}

/** Tells the server of a finished workout and its length in minutes. */
export function recordWorkout(date_holder: string, duration: number): void {
  makeWrite('workout_completed', { date_holder, duration });
}
