import { isDeepStrictEqual } from 'node:util';
import type { Exercise } from '../protocol';
import { possibleFor } from './coach/allowed';
import { Choice, type PlannedExercise } from './coach/choice';
import { hasRecordedSet, isDone, isRecorded } from './coach/history';
import { leftOfPlan } from './coach/lift_choice';
import { planDay } from './coach/plan';
import { places } from './coach/programmes';
import {
  dayOf,
  exercisesOf,
  findMeant,
  fixedExercises,
  inPlaceOf,
  insertExercise,
  isAdded,
  makeExercise,
  nextOrder,
  placeExercise,
  toExercises,
} from './day';
import { findExercise } from './exercises';
import type { Day, Planner, TakenOut } from './world';

/*
 * A day is the coach's plan around what its user has made of it: exercises that they have begun, changed, added or chosen in
 * place of others stay, and what they have taken out stays away. A new plan fills the rest, whichever of both comes first.
 */

/** Whether the exercise is as it is by the user's hand. Where one was taken out, they have chosen what stands there. */
export function isOwn({ taken_out = [] }: Day, exercise: Exercise): boolean {
  const is_chosen = taken_out.some(({ ex_ord }) => ex_ord === exercise.ex_ord);
  return exercise.modified_by_user > 0 || hasRecordedSet(exercise) || isAdded(exercise) || is_chosen;
}

const most_told = 5;

/** Notes what a phone is told of days on which nothing is done yet. */
export function noteTold(person: Planner, dates: string[]): void {
  for (const date of dates.filter(each => each >= person.today)) {
    const list = exercisesOf(person, date);
    const day = dayOf(person, date);
    const isAsBefore = (told: Exercise[]) =>
      told.length === list.length && told.every((each, place) => isSame(each, list[place]!));
    if (list.some(hasRecordedSet)) continue;
    const others = day.told?.filter(told => !isAsBefore(told)) ?? [];
    day.told = [structuredClone(list), ...others].slice(0, most_told);
  }
}

/** What was said to be missed is there again, all of it, once the user trains it after all. */
export function takeUpMissed(person: Planner, date: string, ex_ord: number, ex_id: number): void {
  const list = fixedExercises(person, date);
  const day = dayOf(person, date);
  const { left_open = [], taken_out = [] } = day;
  const isMeant = (each: Exercise) => each.ex_ord === ex_ord && each.ex_id === ex_id;
  // One that is there was added by itself meanwhile.
  if (list.some(isMeant) || !left_open.some(isMeant)) return;
  for (const each of left_open) if (!taken_out.some(other => isSame(other, each))) placeExercise(list, each);
  delete day.left_open;
}

/**
 * A phone that had no reception may have begun a workout as it was told of it earlier: then that is the day's workout, whatever
 * was planned since, unless that has begun or the user has asked for it. Tells whether the phone showed another workout than
 * the day had.
 */
export function followBegun(
  person: Planner,
  date: string,
  shown: [ex_ord: number, ex_id: number][],
): boolean {
  const day = dayOf(person, date);
  const list = fixedExercises(person, date);
  // What the phone alone had in its plan, and was taken out of that, says nothing of this one.
  const taken_out = day.taken_out?.filter(({ tot_inst }) => tot_inst > 0) ?? [];
  const own = list.filter(each => isOwn({ taken_out }, each));
  const added = own.filter(isAdded);
  const areAllShown = (exercises: Exercise[]) =>
    shown.every(([ex_ord, ex_id]) => exercises.some(each => each.ex_ord === ex_ord && each.ex_id === ex_id));
  const isFollowed = (exercises: Exercise[]) =>
    areAllShown(exercises) && own.every(one => isAdded(one) || exercises.some(each => isSame(each, one)));
  if (areAllShown(list)) return false;
  // One that has begun is the day's workout already: the phone is to hear of it.
  if (list.some(hasRecordedSet)) return true;
  // The phone itself may have taken out what is never to come again. Other answers ask for another workout.
  const isNever = ({ ex_id }: Exercise) => person.exclusions.includes(ex_id);
  const isPossible = possibleOn(person, date);
  const isWanted = (exercises: Exercise[]) => exercises.every(each => isNever(each) || isPossible(each));
  const found = day.told?.find(exercises => isFollowed(exercises) && isWanted(exercises));
  if (!found) return true;
  const left = found.filter(each => !isNever(each) && !day.taken_out?.some(other => isSame(other, each)));
  day.exercises = left.map(each => own.find(one => isSame(one, each)) ?? structuredClone(each));
  for (const each of added) placeExercise(day.exercises, each);
  return true;
}

/** Plans a day anew for another place, another time or another state of the user. */
export function replan(person: Planner, date: string, change: Partial<Day>): void {
  changePlan(person, [date], () => Object.assign(dayOf(person, date), change));
}

/** Makes a change that these days follow, unless it leaves their plan as it was. */
export function changePlan(person: Planner, dates: string[], change: () => void): void {
  const before = dates.map(date => {
    // A phone may show them: from now on they keep their numbers.
    fixedExercises(person, date);
    return planFor(person, date);
  });
  change();
  for (const [index, date] of dates.entries()) {
    const plan = planFor(person, date);
    arrange(person, date, before[index]!, plan);
    const day = dayOf(person, date);
    // A missed workout may move to a day that has none.
    if (plan.exercises.length === 0 && day.exercises?.length === 0) delete day.exercises;
  }
}

/** Tells whether the user can do an exercise on a day, as far as their answers say. */
function possibleOn(person: Planner, date: string): (exercise: Exercise) => boolean {
  const isAllowed = possibleFor(person, date);
  return ({ ex_id }) => {
    const facts = findExercise(ex_id);
    return !facts || isAllowed(facts);
  };
}

interface Plan {
  exercises: PlannedExercise[];
  /** Whether an exercise can stay in that day. */
  isPossible: (exercise: Exercise) => boolean;
}

function planFor(person: Planner, date: string): Plan {
  const exercises = planDay(person, date);
  const is_missed = person.days[date]?.left_open;
  const isAllowed = possibleOn(person, date);
  return {
    exercises,
    isPossible: each => (exercises.length > 0 || (isAdded(each) && !is_missed)) && isAllowed(each),
  };
}

/** Puts a new plan around the user's own exercises. Those that have become impossible wait, unless they are begun. */
function arrange(person: Planner, date: string, before: Plan, plan: Plan): void {
  const day = dayOf(person, date);
  const { exercises = [], put_off = [], taken_out = [] } = day;
  const own = exercises.filter(each => isOwn(day, each));
  const lost = own.filter(each => !hasRecordedSet(each) && before.isPossible(each) && !plan.isPossible(each));
  const back = put_off.filter(plan.isPossible);
  const is_as_before = JSON.stringify(before.exercises) === JSON.stringify(plan.exercises);
  if (is_as_before && lost.length === 0 && back.length === 0) return;

  delete day.told;
  const staying = own.filter(each => !lost.includes(each));
  day.put_off = [...put_off.filter(each => !back.includes(each)), ...lost];
  const settled = [...staying, ...back, ...taken_out, ...day.put_off];
  const open = exercises.filter(each => !own.includes(each));
  const left = restOfPlan(person, plan.exercises, settled, open);
  const list = numbered(left, plan.exercises, exercises, settled);
  for (const each of staying) {
    const earlier = exercises.slice(0, exercises.indexOf(each));
    insertExercise(list, each, other => earlier.some(one => isSame(one, other)));
  }
  const planned = plan.exercises.map(({ facts }) => facts.ex_id);
  for (const each of back) {
    const earlier = planned.slice(0, planned.indexOf(each.ex_id));
    // On a phone that didn't show it another one may have been added under its number.
    const is_taken = list.some(({ ex_ord }) => ex_ord === each.ex_ord);
    const ex_ord = is_taken ? nextOrder([...list, ...settled]) : each.ex_ord;
    insertExercise(list, { ...each, ex_ord }, ({ ex_id }) => earlier.includes(ex_id));
  }
  day.exercises = list;
}

const kinds = Object.values(places).map(steps => steps.flat().map(({ ex_id }) => ex_id));
/** Whether a plan has one in the place of the other, such as two squats. */
const isAlike = (one: number, other: number) => kinds.some(ids => ids.includes(one) && ids.includes(other));

/**
 * What a plan adds to exercises that stay: all of one that the day hasn't had, nor one like it, and of a begun circuit
 * the open rounds.
 */
export function restOfPlan(
  person: Planner,
  planned: PlannedExercise[],
  staying: Exercise[],
  open: Exercise[],
): PlannedExercise[] {
  return leftOfPlan(person, planned, (ex_id, set) => {
    const isSame = (each: Exercise) => each.ex_id === ex_id;
    if (!staying.some(isSame))
      return open.some(isSame) || !staying.some(each => isDone(each) && isAlike(each.ex_id, ex_id));
    if (!open.some(isSame)) return false;
    const rounds = [...staying, ...open].filter(each => isSame(each) && !isAdded(each));
    const sets = rounds
      .sort((a, b) => a.ex_ord - b.ex_ord)
      .flatMap(each => Object.keys(each.protocol).map(() => each));
    return !staying.includes(sets[set]!);
  });
}

/**
 * Planned exercises as records. Those that the day has had keep their numbers, since sets of them may be on their way; not
 * where they begin to alternate, or do so no more, as the sets of a phone that doesn't know it are others then.
 */
function numbered(
  left: PlannedExercise[],
  plan: PlannedExercise[],
  before: Exercise[],
  others: Exercise[],
): Exercise[] {
  const whole = toExercises(plan);
  const comesAgain = (list: Exercise[], ex_id: number) =>
    list.filter(each => each.ex_id === ex_id).length > 1;
  // After a missed workout its plan alone tells them.
  const is_as_before = before.every(each => whole.some(other => isSame(each, other)));
  const known = is_as_before
    ? whole
    : before.filter(({ ex_id }) => comesAgain(before, ex_id) === comesAgain(whole, ex_id));
  const taken = new Set(others.map(({ ex_ord }) => ex_ord));
  let next = nextOrder([...before, ...known, ...others]);
  return toExercises(left).map(each => {
    const again = known.find(({ ex_id, ex_ord }) => ex_id === each.ex_id && !taken.has(ex_ord));
    const ex_ord = again?.ex_ord ?? next++;
    taken.add(ex_ord);
    return { ...each, ex_ord };
  });
}

const isSame = (one: Exercise, other: Exercise) => one.ex_ord === other.ex_ord && one.ex_id === other.ex_id;

/** An exercise as it stood in a list, with what it needs to come back to its place. */
export function takenFrom(list: Exercise[], exercise: Exercise): TakenOut {
  const earlier = list.slice(0, Math.max(0, list.indexOf(exercise))).map(({ ex_ord }) => ex_ord);
  return { ...structuredClone(exercise), earlier };
}

const isAmong =
  (orders: number[] = []) =>
  ({ ex_ord }: Exercise) =>
    orders.includes(ex_ord);

/** Takes an exercise out of a day for good, also where the plan has it under other numbers, or will have it later. */
export function takeOut(
  person: Planner,
  date: string,
  ex_ord: number,
  ex_id: number,
  left_out = false,
): void {
  const list = fixedExercises(person, date);
  const day = dayOf(person, date);
  const meant = findMeant(list, ex_ord, ex_id);
  const planned = list.filter(each => each.ex_id === ex_id && !isOwn(day, each));
  const unplanned = ex_id > 0 ? [makeExercise({ ex_ord, ex_id, protocol: {} })] : [];
  const removed = (meant ? [meant] : [...planned, ...unplanned]).map(each => ({
    ...takenFrom(list, each),
    left_out,
  }));
  const isLeft = (each: Exercise) => !removed.some(other => isSame(each, other));
  day.exercises = list.filter(isLeft);
  day.put_off = day.put_off?.filter(isLeft);
  day.taken_out = [...(day.taken_out ?? []).filter(isLeft), ...removed];
}

/** Ends an exercise for a day: what was done of it stays, the open sets go. */
export function leaveOut(person: Planner, date: string, ex_ord: number, ex_id: number): void {
  const exercise = findMeant(fixedExercises(person, date), ex_ord, ex_id);
  if (exercise && hasRecordedSet(exercise)) dropOpenSets(exercise);
  else takeOut(person, date, ex_ord, ex_id, true);
}

/** Leaves of an exercise what was done. */
export function dropOpenSets(exercise: Exercise): void {
  const done = Object.values(exercise.protocol).filter(isRecorded);
  exercise.protocol = Object.fromEntries(done.map((set, place) => [place + 1, set]));
  exercise.tot_inst = done.length;
}

/** An exercise that was replaced as too much comes on no later day, until the user chooses it again. */
export function giveUp(person: Planner, date: string, ex_id: number): void {
  const { days, today } = person;
  const standing = Object.keys(days).filter(day => day > date && day >= today && days[day]!.exercises);
  changePlan(person, standing, () => {
    person.given_up = { ...person.given_up, [ex_id]: date };
  });
}

/** A user who goes on with an exercise that was removed or replaced has it in its place again, with what was done of it. */
export function takeBack(person: Planner, date: string, ex_ord: number, ex_id: number): void {
  const day = dayOf(person, date);
  const { exercises = [], taken_out = [] } = day;
  const found = taken_out.find(each => each.ex_ord === ex_ord && each.ex_id === ex_id);
  if (!found || found.tot_inst === 0 || exercises.some(each => isSame(each, found))) return;
  delete person.given_up?.[ex_id];
  delete person.in_place_of?.[ex_id];
  const { moved_to, earlier, left_out, ...exercise } = found;
  const isInItsPlace = (each: Exercise) =>
    each.ex_ord === ex_ord && each.modified_by_user === 0 && !hasRecordedSet(each);
  day.exercises = exercises.filter(each => each.ex_ord !== moved_to && !isInItsPlace(each));
  day.taken_out = taken_out.filter(each => each !== found);
  placeExercise(day.exercises, exercise, isAmong(earlier));
}

/**
 * Adds what a phone has made of an exercise that the plan has no more, or under other numbers: it takes the place of as many
 * sets. One that has become impossible waits. Tells whether it only came in addition, so that a phone which shows it knows all.
 */
export function addOwn(person: Planner, date: string, exercise: Exercise): boolean {
  const list = fixedExercises(person, date);
  const day = dayOf(person, date);
  const others = (day.put_off ?? []).filter(each => !isSame(each, exercise));
  const stands = hasRecordedSet(exercise) || isAdded(exercise) || planFor(person, date).isPossible(exercise);
  day.put_off = stands ? others : [...others, exercise];
  if (!stands) return false;
  let surplus = isAdded(exercise) ? 0 : exercise.tot_inst;
  day.exercises = list.flatMap(each => {
    if (each.ex_id !== exercise.ex_id || isOwn(day, each)) return [each];
    const sets = Object.values(each.protocol).slice(surplus);
    surplus -= each.tot_inst - sets.length;
    const protocol = Object.fromEntries(sets.map((set, place) => [place + 1, set]));
    return sets.length > 0 ? [{ ...each, protocol, tot_inst: sets.length }] : [];
  });
  const is_addition = isDeepStrictEqual(day.exercises, list);
  placeExercise(day.exercises, exercise);
  return is_addition;
}

/**
 * Another exercise takes the place of one that is never to come again, under a number of its own: the phone takes that one
 * out by itself, before or after this. A user who has done all the others is left in peace.
 */
export function replaceExcluded(person: Planner, date: string, ex_id: number): void {
  const day = dayOf(person, date);
  const { exercises: list, taken_out = [] } = day;
  if (!list) return;
  const isMeant = (each: Exercise) => each.ex_id === ex_id && !hasRecordedSet(each);
  const isFree = ({ ex_ord }: Exercise) => list.every(each => each.ex_ord !== ex_ord);
  for (const { earlier, ...each } of taken_out)
    if (isMeant(each) && each.tot_inst > 0 && isFree(each)) insertExercise(list, each, isAmong(earlier));
  const facts = findExercise(ex_id);
  const is_over = list.every(each => isMeant(each) || isDone(each));
  const taken = [...list, ...taken_out].map(each => each.ex_id);
  const another = is_over || !facts ? undefined : new Choice(person, date, taken).like(facts);
  let order = nextOrder([...list, ...taken_out]);
  day.taken_out = taken_out.filter(each => each.ex_id !== ex_id);
  day.exercises = list.flatMap(each => {
    if (!isMeant(each)) return [each];
    return another ? [inPlaceOf(person, date, each, another, order++)] : [];
  });
}
