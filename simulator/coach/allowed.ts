import { bodyOf } from '../body';
import { daysBetween } from '../dates';
import { equipmentAtHand } from '../equipment';
import { type ExerciseFacts, exerciseCalled, exercises, mainMuscles } from '../exercises';
import { canDo } from '../fitness_tests';
import { hasPicture } from '../media';
import { type Day, levelOf, type Planner } from '../world';
import { careFor } from './care';
import { isJustBack, isReadyForSpeed } from './earlier';
import { areRelated, weightsFor } from './first_weights';
import { experienceOn, failedOn, lastTime, lastTimes, trainedDays, wasTooMuch } from './history';
import {
  after_dead_bugs,
  after_squats,
  dip,
  for_sore_knees,
  heavy_only,
  limitFor,
  type Preparation,
  push_up,
  without_jumps,
} from './limits';
import { beginWith, hasLoad } from './loads';
import type { Results } from './results';

/** For whom and for what a day looks for exercises. */
export interface Search {
  person: Planner;
  date: string;
  /** How often a big lift is done that day. */
  reps: number;
  /** Exercises that the day has already, or isn't to have. */
  left_out: number[];
  sore_muscles: string[];
  /** Muscles that rest from lifts, and may still go for a run. */
  resting_muscles: string[];
}

type Check = (row: ExerciseFacts) => boolean;

/** Whose arms have found a pull too much doesn't pull up the body for so many days. */
const lately_too_much = 14;
const jumps = exercises.filter(row => without_jumps.movements.includes(row.movement)).map(row => row.ex_id);
const sprints = exerciseCalled('Sprint Intervals');

/** What hurts as well when a muscle is sore. */
const near: Record<string, string> = { lower_back: 'low_back', rotator_cuff: 'deltoids', shins: 'calves' };

export function soreOn({ sore_muscles = [] }: Day = {}): string[] {
  return sore_muscles.flatMap(muscle => [muscle, near[muscle] ?? muscle]);
}

/**
 * Tells what somebody's answers leave possible on a day: with the equipment that is there, without sore muscles and joints
 * that are to be spared, and nothing that they never want. Later answers change nothing of what it tells.
 */
export function possibleFor(person: Planner, date: string): Check {
  const sore_muscles = soreOn(person.days[date]);
  const search = { person, date, reps: 0, left_out: [], sore_muscles, resting_muscles: [] };
  const checks = [isThere(search), sparesJoints(search), isFresh(search)];
  const never = [...person.exclusions];
  return row => !never.includes(row.ex_id) && checks.every(isFine => isFine(row));
}

/** Tells whether somebody may do an exercise that day: with what is there, and without harm. How able they are isn't asked. */
export function allowedFor(search: Search, results: Results): Check {
  const checks = [isWanted, isThere, sparesJoints, isUpToIt, isFresh, isPrepared, fitsDose];
  const checks_of_day = checks.map(checkFor => checkFor(search, results));
  return row => checks_of_day.every(isFine => isFine(row));
}

function isWanted({ person, date, left_out }: Search): Check {
  const never = [...person.exclusions, ...left_out, ...(areJumpsTooMuch(person, date) ? jumps : [])];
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
    row.joints.every(joint => !spared.includes(joint) || row.good_for?.includes(joint)) &&
    (spared.includes('knee') || !for_sore_knees.includes(row));
}

/** Whether it isn't too much for the joints or the balance of somebody of that age, weight and experience. */
function isUpToIt({ person, date }: Search): Check {
  const { age, mass_index } = bodyOf(person);
  const first = trainedDays(person.days, '', date).at(-1) ?? date;
  const experience = levelOf(person, 'experience_level');
  const days = daysBetween(first, date);
  const is_fast = isReadyForSpeed(person, date);
  return row => {
    if (!is_fast && (row === sprints || without_jumps.movements.includes(row.movement))) return false;
    const limit = limitFor(row, experience < 3 && days < 60);
    return !limit || (age <= limit.age && mass_index <= limit.mass_index);
  };
}

function isFresh({ sore_muscles, resting_muscles }: Search): Check {
  const tired_of_lifts = [...sore_muscles, ...resting_muscles];
  return row => {
    const tired = row.kind === 'strength' ? tired_of_lifts : sore_muscles;
    return !mainMuscles(row).some(muscle => tired.includes(muscle));
  };
}

function isPrepared({ person, date }: Search, { too_much }: Results): Check {
  const can_squat = isPreparedBy(after_squats, person, date);
  const has_firm_trunk = isPreparedBy(after_dead_bugs, person, date);
  const can_push_up = canDo(person, push_up.ex_id) !== false;
  const wasPullTooMuch = (row: ExerciseFacts) =>
    [...too_much].some(([each, day]) => areRelated(each, row) && daysBetween(day, date) < lately_too_much);
  return row =>
    (can_squat || !isAfterSquats(row)) &&
    (has_firm_trunk || !after_dead_bugs.movements.includes(row.movement)) &&
    (can_push_up || row !== dip) &&
    !(row.movement === 'pull_up' && wasPullTooMuch(row));
}

/** Whether it can be done so often, and so soon, and its least weight isn't too much. */
function fitsDose({ person, date, reps }: Search): Check {
  const { least_strength } = careFor(person);
  const experience = experienceOn(person, date);
  const is_back = isJustBack(person.days, date);
  return row => {
    if ((reps >= heavy_only.reps || is_back) && heavy_only.exercises.includes(row)) return false;
    const { lightest, step } = weightsFor(person, row);
    if (lightest <= 2 * step || lastTime(person.days, row.ex_id, date).length > 0) return true;
    return beginWith(person, date, row, reps, experience) >= least_strength * lightest;
  };
}

/** Whether a test, or how often they have done an exercise, shows that somebody is ready for more; nobody is asked for a test. */
function isPreparedBy({ tested, done, reps }: Preparation, person: Planner, date: string): boolean {
  const sets = lastTime(person.days, done.ex_id, date).flatMap(each => Object.values(each.protocol));
  return canDo(person, tested.ex_id) !== false || sets.some(set => Number(set.reps) >= reps);
}

/** Weights, too, come after the squat without one. */
function isAfterSquats(row: ExerciseFacts): boolean {
  const is_weighted_squat = row.movement === 'squat' && hasLoad(row);
  return after_squats.movements.includes(row.movement) || row === sprints || is_weighted_squat;
}

/** Jumps are few as it is: instead of fewer there are none for a while. */
function areJumpsTooMuch({ days }: Planner, date: string): boolean {
  if (wasTooMuch(days, date) || isJustBack(days, date)) return true;
  const [last, before] = lastTimes(days, jumps, date, 2);
  const were = [last, before].every(time =>
    time?.exercises.some(({ ex_id }) => failedOn(days[time.date]!, ex_id)),
  );
  return were && daysBetween(last!.date, date) < without_jumps.days;
}
