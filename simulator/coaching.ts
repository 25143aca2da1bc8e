import type { Exercise, SetEntry } from '../protocol';
import { addOwn, giveUp, isOwn, takenFrom, takeOut } from './arranged_day';
import type { CallOf, Endpoints } from './call';
import { allowedFor, searchFor } from './coach/allowed';
import { Choice } from './coach/choice';
import { nextSet } from './coach/doses';
import { experienceOn, failedOn, hasRecordedSet, isRecorded } from './coach/history';
import { rateSet } from './coach/rating';
import { resultsBefore } from './coach/results';
import {
  dayOf,
  dayRecords,
  findMeant,
  fixedExercises,
  inPlaceOf,
  isAdded,
  makeExercise,
  placeExercise,
  roundsOf,
} from './day';
import { encodeReply } from './encode';
import { exerciseName } from './exercise_names';
import { areAlike, type ExerciseFacts, exercises, findExercise, mainMuscles } from './exercises';
import { inUnits } from './formats';
import { hasPicture } from './media';
import { music } from './music';
import { dayReply } from './workouts';
import { type Account, type Day, isMetric } from './world';

/** How the day adapts while the user trains: to a set's difficulty, and to what else they would rather do. */
export const coaching_endpoints = {
  stringtest_adaptive_progression_feedback_intraset: call => {
    call.is_reply_made_anew = true;
    // A later set may have been rated since.
    const message = call.is_repeat ? '' : adaptToRating(call);
    return `${encodeReply(dayReply(call))}[{'user_message_id':'${message}'}]`;
  },
  stringtest_workouts_switch_exercise_mobile: alternatives,
  workouts_substitute_exercise_change_mobile_test: substitute,
  music_load_available_files: () => [music],
  profile_exercise_exclusions_load_mobile: call =>
    call.account.exclusions.map(ex_id => ({
      ex_id,
      ex_name: exerciseName(ex_id, call.language) ?? `Exercise ${ex_id}`,
    })),
} satisfies Partial<Endpoints>;

/** Changes the open sets after the rated one; tells which message says so. */
function adaptToRating(call: CallOf<'stringtest_adaptive_progression_feedback_intraset'>): string {
  const { account } = call;
  const order = call.number('ex_order');
  const list = fixedExercises(account, call.day());
  const exercise = list.find(each => each.ex_ord === order);
  if (!exercise) return '';
  const sets = roundsOf(exercise, list).flatMap(({ protocol }) => Object.values(protocol));
  const protocol = Object.fromEntries(sets.map((set, place) => [place + 1, set]));
  const rated = sets.indexOf(exercise.protocol[call.number('instanceNumber')]!) + 1;
  const [reps, time] = [call.text('repsInLastSet'), call.text('timeInLastSet')];
  const sent = { 1: { weight: call.text('weightInLastSet') } };
  const { weight } = inUnits('set_rep', sent, call.isMetric, isMetric(account))[1]!;
  const done = { ...(weight && { weight }), ...(reps && { reps }), ...(time && { duration: time, time }) };
  const rating = call.text('setDifficultyRating');
  return rateSet(account, call.day(), { ...exercise, protocol }, rated, rating, done);
}

/**
 * Up to eight exercises for the same muscle that the coach might plan that day; where these are few, also for another one
 * that the given exercise trains. First come those that have a picture and share most with it. Where the coach plans no
 * other one, all that the user can do are offered.
 */
function alternatives(
  call: CallOf<'stringtest_workouts_switch_exercise_mobile'>,
): Pick<Exercise, 'ex_id' | 'ex_name' | 'img_url'>[] | null {
  const old = findExercise(call.number('ex_id'));
  if (!old) return null;
  const muscles = mainMuscles(old);
  const shared = (row: ExerciseFacts) => row.works.filter(each => old.works.includes(each)).length;
  const pictured = (row: ExerciseFacts) => Number(hasPicture(row.ex_id));
  const { account } = call;
  const given_way = gaveWayTo(old.ex_id, dayOf(account, call.day()));
  const others = dayRecords(account, call.day(), call.language).map(({ ex_id }) => ex_id);
  const taken = others.filter(ex_id => !given_way.includes(ex_id));
  const bestFirst = (rows: ExerciseFacts[]) =>
    rows.filter(row => areAlike(row, old)).sort((a, b) => pictured(b) - pictured(a) || shared(b) - shared(a));
  const planned = new Choice(account, call.day(), [...taken, old.ex_id]).free(old.kind);
  const comparable = bestFirst(planned.filter(row => row.level <= old.level + 1));
  const for_same = comparable.filter(row => mainMuscles(row)[0] === muscles[0]);
  const for_any = comparable.filter(row => mainMuscles(row).some(muscle => muscles.includes(muscle)));
  // In a full gym the first one or two may be taken as well.
  const of_plans = for_same.length > 2 ? for_same : for_any;
  const found = of_plans.length > 0 ? of_plans : bestFirst(neverPlanned(account, call.day(), old, taken));
  if (found.length === 0) return null;
  return found.slice(0, 8).map(({ ex_id }) => ({
    ex_id,
    ex_name: exerciseName(ex_id, call.language) ?? '',
    img_url: String(ex_id),
  }));
}

/** What an exercise has replaced that day: of that a few sets may be done, and the bar is free again. */
function gaveWayTo(ex_id: number, { exercises: list = [], taken_out = [] }: Day): number[] {
  const isHere = ({ ex_ord }: Exercise) => list.some(each => each.ex_ord === ex_ord && each.ex_id === ex_id);
  return taken_out.filter(isHere).map(each => each.ex_id);
}

/** What the user can do for one of the same muscles that day, whether the coach ever plans it or not. */
function neverPlanned(account: Account, date: string, old: ExerciseFacts, taken: number[]): ExerciseFacts[] {
  const isPossible = allowedFor(searchFor(account, date), resultsBefore(account, date));
  const hardest = Math.max(old.level, experienceOn(account, date));
  const isOther = ({ ex_id }: ExerciseFacts) => ex_id !== old.ex_id && !taken.includes(ex_id);
  const isForSame = ({ muscles }: ExerciseFacts) =>
    Object.keys(muscles).some(muscle => muscle in old.muscles);
  return exercises.filter(
    row => row.kind === old.kind && row.level <= hardest && isOther(row) && isForSame(row) && isPossible(row),
  );
}

/** Puts another exercise in the place of one, also in later rounds, for the sets that are open; what was done stays. */
function substitute(call: CallOf<'workouts_substitute_exercise_change_mobile_test'>): '' {
  const { account } = call;
  const date = call.day();
  const list = fixedExercises(account, date);
  const day = dayOf(account, date);
  const facts = findExercise(call.number('new_ex_id'));
  const ex_ord = call.number('exOrder');
  const ex_id = Number(call.text('ex_id'));
  // One that has taken the place of another has kept its number.
  const isChosen = (each: Exercise) => each.ex_ord === ex_ord && isOwn(day, each) && !isAdded(each);
  const old =
    findMeant(list, ex_ord, ex_id) ?? list.find(isChosen) ?? list.find(each => each.ex_id === ex_id);
  if (!facts || old?.ex_id === facts.ex_id) return '';
  delete account.given_up?.[facts.ex_id];
  delete account.in_place_of?.[facts.ex_id];
  if (!old) {
    // The day was planned anew in the meantime, without the old one.
    const set = nextSet(account, date, facts, 10);
    const protocol = { 1: { ...set }, 2: { ...set }, 3: { ...set } };
    takeOut(account, date, ex_ord, ex_id);
    addOwn(account, date, makeExercise({ ex_id: facts.ex_id, ex_ord, protocol }));
    return '';
  }
  if (failedOn(day, old.ex_id)) giveUp(account, date, old.ex_id);
  if (hasReplaced(account, date, old.ex_id, facts.ex_id)) {
    const before = Object.entries(account.in_place_of ?? {});
    // What the old one stood for comes as the new one, too.
    const moved = before.map(([ex_id, other]) => [ex_id, other === old.ex_id ? facts.ex_id : other]);
    account.in_place_of = { ...Object.fromEntries(moved), [old.ex_id]: facts.ex_id };
  }
  for (const round of roundsOf(old, list)) {
    const is_begun = hasRecordedSet(round);
    if (is_begun && round !== old) continue;
    const taken_out = takenFrom(list, round);
    const open = openSets(round);
    const left = open.length > 0 ? { ...round, ...numbered(open) } : round;
    const fresh = backInPlace(day, left, facts.ex_id) ?? inPlaceOf(account, date, left, facts, round.ex_ord);
    if (is_begun) keepRecordedSets(round);
    else list.splice(list.indexOf(round), 1, fresh);
    const moved_to = is_begun ? placeExercise(list, fresh) : undefined;
    day.taken_out = [...(day.taken_out ?? []), { ...taken_out, ...(moved_to && { moved_to }) }];
  }
  return '';
}

/** Whether the user has put the one exercise in the place of the other on an earlier day, too. */
function hasReplaced({ days }: Account, date: string, old: number, other: number): boolean {
  const earlier = Object.entries(days).filter(([day]) => day < date);
  return earlier.some(
    ([, day]) => day.taken_out?.some(each => each.ex_id === old) && gaveWayTo(other, day).includes(old),
  );
}

/**
 * What was replaced there goes on where it was left, with no more open sets than the one that it replaces. What has been done
 * of it stood in the day by itself, and may have changed.
 */
function backInPlace(day: Day, { ex_ord, tot_inst }: Exercise, ex_id: number): Exercise | undefined {
  const { exercises: list = [], taken_out = [] } = day;
  const left = taken_out.find(each => each.ex_ord === ex_ord && each.ex_id === ex_id && each.tot_inst > 0);
  if (!left) return undefined;
  const { moved_to, earlier, ...exercise } = left;
  const aside = list.findIndex(each => each.ex_ord === moved_to && each.ex_id === ex_id);
  const [begun = exercise] = aside < 0 ? [] : list.splice(aside, 1);
  day.taken_out = taken_out.filter(each => each !== left);
  const done = Object.values(begun.protocol).filter(isRecorded);
  const open = openSets(exercise);
  // The lighter sets come first, and the last one tells what the user can lift.
  const still_open = [...open.slice(0, -1).slice(0, tot_inst - 1), ...open.slice(-1)];
  return { ...exercise, ...numbered([...done, ...still_open]) };
}

const openSets = ({ protocol }: Exercise): SetEntry[] =>
  Object.values(protocol).filter(set => !isRecorded(set));

function keepRecordedSets(exercise: Exercise): void {
  Object.assign(exercise, numbered(Object.values(exercise.protocol).filter(isRecorded)));
}

function numbered(sets: SetEntry[]): Pick<Exercise, 'protocol' | 'tot_inst'> {
  return {
    protocol: Object.fromEntries(sets.map((set, place) => [place + 1, set])),
    tot_inst: sets.length,
  };
}
