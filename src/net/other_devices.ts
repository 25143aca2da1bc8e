import { current_lang, language, user_id } from '../common/device';
import { day_script, dayForm } from '../common/first_requests';
import type { Reply } from '../platform/http';
import { type Moment, moment } from '../platform/moment';
import { now } from '../platform/tasks';
import { added_by_user, type Sets } from '../training/session/exercises';
import { doneSets, setNumbers } from '../training/session/sets';
import { not_at_server, type RemovedExercise, type SetChanges, unsentSets } from './exercise_writes';
import { after_writes } from './followers';
import { type DayExercise, servedExercise, withLocalChanges } from './local_changes';
import { decodeRows, post } from './request';

interface Look {
  day: string;
  at: Moment;
  reply: Promise<Reply>;
}

function askForDay(day: string): Promise<Reply> {
  const asker = { user_id, current_lang, language };
  return post(day_script, dayForm(asker, day, { type: 'compare_sets' }));
}

/** Sets of several exercises that go at once need one look at their day. */
let look: Look | undefined;

function lookAt(day: string): Look {
  if (look?.day === day) return look;
  const new_look = { day, at: moment(), reply: askForDay(day) };
  look = new_look;
  void new_look.reply.then(() => {
    if (look === new_look) look = undefined;
  });
  return new_look;
}

/** Sets that go again within so many ms need no second look. */
const fresh = 300_000;

/**
 * What is to be sent in place of an exercise's sets, so that those that were done on another device stay done, and under
 * which number. Where all sets of a planned exercise are done here, nothing is taken back and nobody is asked.
 */
export function findSetsOfOthers(sets: SetChanges): Promise<Partial<SetChanges> | undefined> | undefined {
  const is_all_done = doneSets(sets.exPerfs).length === setNumbers(sets.exPerfs).length;
  const is_known = Math.abs(now() - sets.compared_at) < fresh;
  const is_planned = sets.modified_by_user !== added_by_user;
  return is_known || (is_planned && is_all_done && !sets.were_done?.length) ? undefined : askForSets(sets);
}

async function askForSets(sets: SetChanges): Promise<Partial<SetChanges> | undefined> {
  const { ex_ord, date_holder } = sets;
  const { at, reply } = lookAt(date_holder);
  const exercises = readExercises(await reply);
  if (!exercises) return undefined;
  const exercise = servedExercise(withLocalChanges(exercises, date_holder, at), sets);
  const known = { compared_at: now(), served_number: numberOf(exercise) };
  const protocol = exercise?.protocol as Sets | undefined;
  // Meanwhile the user may have gone on here.
  const own = unsentSets(ex_ord, date_holder)?.exPerfs;
  if (!protocol || !own || doneSets(protocol).length <= doneSets(own).length) return known;
  after_writes.newsFound?.(date_holder);
  return { ...known, exPerfs: protocol };
}

/**
 * Under which number an exercise is to be removed. Where the server has it no more, there is nothing to remove: the number
 * may be that of another device's exercise.
 */
export function findRemovedExercise(
  removed: RemovedExercise,
): Promise<Partial<RemovedExercise> | undefined> | undefined {
  return removed.ex_id ? askForRemoved(removed) : undefined;
}

async function askForRemoved(removed: RemovedExercise): Promise<Partial<RemovedExercise> | undefined> {
  const served_number = await askForNumber(removed.exOrder, removed.ex_id, removed.date_holder);
  return served_number === undefined ? undefined : { served_number: served_number || not_at_server };
}

/** The number of an exercise at the server: 0 when it isn't there, undefined while the server can't say. */
export async function askForNumber(ex_ord: number, ex_id: number, day: string): Promise<number | undefined> {
  const exercises = readExercises(await askForDay(day));
  return exercises && numberOf(servedExercise(exercises, { ex_ord, ex_id }));
}

function readExercises({ ok, text }: Reply): DayExercise[] | undefined {
  return ok ? decodeRows<DayExercise>(text) : undefined;
}

function numberOf(exercise: DayExercise | undefined): number {
  return Number(exercise?.ex_ord ?? 0);
}
