import { bodyOf } from '../body';
import { addDays, daysBetween } from '../dates';
import { equipmentAtHand } from '../equipment';
import { type ExerciseFacts, exercises, mainMuscles } from '../exercises';
import { canDo } from '../fitness_tests';
import { hasPicture } from '../media';
import { workoutDayOf } from '../schedule';
import { type Day, levelOf, type Planner } from '../world';
import { careFor } from './care';
import { isJustBack, isReadyForSpeed } from './earlier';
import { areRelated, weightsFor } from './first_weights';
import { experienceOn, hasLifts, lastTimes, trainedDays, wasTooMuch } from './history';
import * as limits from './limits';
import { beginWith, hasLoad } from './loads';
import type { Results } from './results';

/** The user and the day for which exercises are sought, and what they are for. */
export interface Search {
  person: Planner;
  date: string;
  /** How often a big lift is done that day. */
  reps: number;
  /** Exercises that the day has already, or isn't to have. */
  left_out: number[];
  sore_muscles: string[];
}

type Check = (row: ExerciseFacts) => boolean;

/** Whose arms have found a pull too much doesn't pull up the body for so many days. */
const lately_too_much = 14;
const idsOf = (isMeant: Check) => exercises.filter(isMeant).map(({ ex_id }) => ex_id);
const jumps = idsOf(row => limits.jumps.includes(row.movement));
const crunches = idsOf(row => limits.crunches.includes(row.movement));
const isSprint = ({ protocol_type }: ExerciseFacts) => protocol_type === 'cardio_intervals';

/** What hurts as well when a muscle is sore. */
const near: Record<string, string> = { lower_back: 'low_back', rotator_cuff: 'deltoids', shins: 'calves' };

export function soreOn({ sore_muscles = [] }: Day = {}): string[] {
  return sore_muscles.flatMap(muscle => [muscle, near[muscle] ?? muscle]);
}

/** A search for anything that a day might have. */
export function searchFor(person: Planner, date: string): Search {
  return { person, date, reps: 0, left_out: [], sore_muscles: soreOn(person.days[date]) };
}

/**
 * Tells what the user's answers leave possible on a day: with the equipment that is there, without sore muscles and joints
 * that are to be spared, and nothing that they never want. Later answers change nothing of what it tells.
 */
export function possibleFor(person: Planner, date: string): Check {
  const search = searchFor(person, date);
  const checks = [isThere(search), sparesJoints(search), isFresh(search)];
  const never = [...person.exclusions];
  return row => !never.includes(row.ex_id) && checks.every(isFine => isFine(row));
}

/** Tells whether the user may do an exercise that day: with what is there, and without harm. How able they are isn't asked. */
export function allowedFor(search: Search, results: Results): Check {
  const checks = [isWanted, isThere, sparesJoints, isUpToIt, isFresh, isPrepared, fitsDose];
  const checks_of_day = checks.map(checkFor => checkFor(search, results));
  return row => checks_of_day.every(isFine => isFine(row));
}

function isWanted({ person, date, left_out }: Search): Check {
  // Jumps are few as it is: instead of fewer there are none for a while.
  const is_careful = wasTooMuch(person.days, date) || isJustBack(person.days, date);
  const never = [...person.exclusions, ...left_out, ...(is_careful ? jumps : [])];
  // A user who never wants two crunches wants none.
  if (crunches.filter(ex_id => person.exclusions.includes(ex_id)).length > 1) never.push(...crunches);
  return row => !never.includes(row.ex_id) && (person.given_up?.[row.ex_id] ?? date) >= date;
}

function isThere({ person, date }: Search): Check {
  const equipment = equipmentAtHand(person, person.days[date]?.location);
  return row =>
    row.equipment.every(id => equipment.includes(id)) &&
    (row.kind !== 'flexibility' || hasPicture(row.ex_id));
}

function sparesJoints({ person }: Search): Check {
  const { spared } = careFor(person);
  return row =>
    !row.joints.some(joint => spared.includes(joint)) &&
    (spared.includes('knee') || !limits.for_sore_knees.includes(row));
}

/** Whether the legs are used to runs, and fresh: a workout that is still to come before may tire them. */
function maySprint(person: Planner, date: string): boolean {
  const { days, today } = person;
  const yesterday = addDays(date, -1);
  const is_fresh = yesterday < today ? !hasLifts(days[yesterday] ?? {}) : !workoutDayOf(person, yesterday);
  const weeksWith = (isMeant: Check) =>
    lastTimes(days, idsOf(isMeant), date, 28).map(time => Math.floor(daysBetween(time.date, date) / 7));
  const runs = weeksWith(({ kind, movement }) => kind === 'cardio' && movement === 'run');
  const lately = weeksWith(isSprint).filter(week => week === 0);
  const { weeks_with_runs, a_week, least_mass_index } = limits.sprints;
  const is_ready = weeks_with_runs.every(week => runs.includes(week)) && lately.length < a_week;
  return is_fresh && is_ready && bodyOf(person).mass_index >= least_mass_index;
}

/** Whether it isn't too much for the joints or the balance of a user of that age, weight and experience. */
function isUpToIt({ person, date }: Search): Check {
  const { age, mass_index } = bodyOf(person);
  const first = trainedDays(person.days, '', date).at(-1) ?? date;
  const is_new = levelOf(person, 'experience_level') < 3 && daysBetween(first, date) < 60;
  const is_fast = isReadyForSpeed(person, date);
  return row => {
    if (!is_fast && (isSprint(row) || limits.jumps.includes(row.movement))) return false;
    if (isSprint(row) && !maySprint(person, date)) return false;
    const limit = limits.limitFor(row, is_new);
    return !limit || (age <= limit.age && mass_index <= limit.mass_index);
  };
}

function isFresh({ sore_muscles }: Search): Check {
  return row => {
    const worked = row.kind === 'strength' ? Object.keys(row.muscles) : mainMuscles(row);
    return limits.for_sore_legs.includes(row) || !worked.some(muscle => sore_muscles.includes(muscle));
  };
}

function isPrepared({ person, date }: Search, { too_much }: Results): Check {
  const can_squat = isPreparedBy(limits.after_squats, person, date);
  const has_firm_trunk = isPreparedBy(limits.after_dead_bugs, person, date);
  const can_push_up = canDo(person, limits.push_up.ex_id) !== false;
  const wasPullTooMuch = (row: ExerciseFacts) =>
    [...too_much].some(([each, day]) => areRelated(each, row) && daysBetween(day, date) < lately_too_much);
  const { movements } = limits.after_squats;
  return row =>
    // Weights, too, come after the squat without one.
    (can_squat || !(movements.includes(row.movement) || (row.movement === 'squat' && hasLoad(row)))) &&
    (has_firm_trunk || !limits.after_dead_bugs.movements.includes(row.movement)) &&
    (can_push_up || row !== limits.dip) &&
    !(row.movement === 'pull_up' && wasPullTooMuch(row));
}

/** Whether it can be done so often, and so soon, and its least weight isn't too much. */
function fitsDose({ person, date, reps }: Search): Check {
  const { least_strength } = careFor(person);
  const experience = experienceOn(person, date);
  const is_back = isJustBack(person.days, date);
  return row => {
    if ((reps >= limits.heavy_only.reps || is_back) && limits.heavy_only.exercises.includes(row))
      return false;
    const { lightest, step } = weightsFor(person, row);
    if (lightest <= 2 * step || lastTimes(person.days, [row.ex_id], date, 1).length > 0) return true;
    return beginWith(person, date, row, reps, experience) >= least_strength * lightest;
  };
}

/** Whether a test, or how often they have done an exercise, shows that the user is ready for more. */
function isPreparedBy({ tested, done }: limits.Preparation, person: Planner, date: string): boolean {
  const [last] = lastTimes(person.days, [done.ex_id], date, 1);
  const sets = last?.exercises.flatMap(each => Object.values(each.protocol)) ?? [];
  return canDo(person, tested.ex_id) !== false || sets.some(set => Number(set.reps) >= limits.enough_reps);
}
