import { bodyOf } from '../body';
import { daysBetween } from '../dates';
import { equipmentAtHand } from '../equipment';
import { type ExerciseFacts, exercises, mainMuscles } from '../exercises';
import { canDo } from '../fitness_tests';
import { hasPicture } from '../media';
import { joints } from '../preferences';
import { isOn, isPastFifty, levelOf, type Planner, preference } from '../world';
import { long_break } from './earlier';
import { areRelated, weightsFor } from './first_weights';
import { lastTime, lastTimes, returnAfter, trainedDays, wasTooMuch } from './history';
import {
  after_dead_bugs,
  after_squats,
  body_first,
  dip,
  heavy_only,
  limits,
  old_age,
  only_by_wish,
  type Preparation,
  push_up,
  push_up_on_bench,
  runs_when_old,
  used_to_weight,
  without_jumps,
} from './limits';
import { beginWith, hasLoad } from './loads';
import { programmes } from './programmes';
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

/** Whose arms have found a pull too much doesn't pull up the body for so many days. */
const lately_too_much = 14;
const jumps = exercises.filter(row => without_jumps.movements.includes(row.movement)).map(row => row.ex_id);

/** Tells whether somebody may do an exercise that day: with what is there, and without harm. How able they are isn't asked. */
export function allowedFor(search: Search, { too_much, mastered }: Results): (row: ExerciseFacts) => boolean {
  const { person, date, reps, left_out, sore_muscles, resting_muscles } = search;
  const equipment = equipmentAtHand(person, person.days[date]?.location);
  const isThere = (row: ExerciseFacts) =>
    row.equipment.every(id => equipment.includes(id)) &&
    (row.kind !== 'flexibility' || hasPicture(row.ex_id));

  const no_jumps = areJumpsTooMuch(person, date) ? jumps : [];
  const never = [...person.exclusions, ...left_out, ...no_jumps, only_by_wish.ex_id];

  const spared = joints.filter(type => isOn(person, type)).map(type => type.slice(0, -1));
  const isStraining = strainingFor(person, date, mastered);
  const sparesJoints = (row: ExerciseFacts) =>
    !row.joints.some(joint => spared.includes(joint)) &&
    !isStraining(row) &&
    (row !== push_up_on_bench || spared.includes('knee'));

  const tired = { lifts: [...sore_muscles, ...resting_muscles], others: sore_muscles };
  const isFresh = (row: ExerciseFacts) =>
    !mainMuscles(row).some(muscle => tired[row.kind === 'strength' ? 'lifts' : 'others'].includes(muscle));

  const can_squat = isPreparedBy(after_squats, person, date);
  const has_firm_trunk = isPreparedBy(after_dead_bugs, person, date);
  const can_push_up = canDo(person, push_up.ex_id) !== false;
  const wasPullTooMuch = (row: ExerciseFacts) =>
    [...too_much].some(([each, day]) => areRelated(each, row) && daysBetween(day, date) < lately_too_much);
  const returned = returnAfter(long_break, person.days, date);
  const is_body_enough = too_much.size > 0 || daysBetween(returned, date) < body_first.days;
  const isPrepared = (row: ExerciseFacts) =>
    (can_squat || !isAfterSquats(row)) &&
    (has_firm_trunk || !after_dead_bugs.movements.includes(row.movement)) &&
    (can_push_up || row !== dip) &&
    !(row.movement === 'pull_up' && wasPullTooMuch(row)) &&
    !(is_body_enough && body_first.exercises.includes(row));

  // Who is old tries no bar that is more than enough.
  const least_share = bodyOf(person).age < old_age ? 0.7 : 1;
  const isLightEnough = (row: ExerciseFacts) => {
    const { lightest, step } = weightsFor(person, row);
    const is_known = () => lastTime(person.days, row.ex_id, date).length > 0;
    return lightest <= 2 * step || is_known() || beginWith(person, date, row, reps) >= least_share * lightest;
  };
  const fitsDose = (row: ExerciseFacts) =>
    !(reps >= heavy_only.reps && heavy_only.exercises.includes(row)) && isLightEnough(row);

  return row =>
    !never.includes(row.ex_id) &&
    isThere(row) &&
    sparesJoints(row) &&
    isFresh(row) &&
    isPrepared(row) &&
    fitsDose(row);
}

/** Whether a test, or how often they have done an exercise, shows that somebody is ready for more; nobody is asked for a test. */
function isPreparedBy({ tested, done, reps }: Preparation, person: Planner, date: string): boolean {
  const sets = lastTime(person.days, done.ex_id, date).flatMap(each => Object.values(each.protocol));
  return canDo(person, tested.ex_id) !== false || sets.some(set => Number(set.reps) >= reps);
}

/** Weights, too, come after the squat without one. */
function isAfterSquats(row: ExerciseFacts): boolean {
  const { movement, variant } = row;
  return (
    after_squats.movements.includes(movement) ||
    variant === 'sprint' ||
    (movement === 'squat' && hasLoad(row))
  );
}

/** Tells what is too much for the joints or the balance of somebody of that age, weight and experience. */
function strainingFor(
  person: Planner,
  date: string,
  mastered: Results['mastered'],
): (row: ExerciseFacts) => boolean {
  const { age, mass_index } = bodyOf(person);
  const first = trainedDays(person.days, '', date).at(-1) ?? date;
  const experience = levelOf(person, 'experience_level');
  const days = daysBetween(first, date);
  const is_new = experience < 3 && days < 60;
  const is_too_early_to_jump = isPastFifty(person) && days < without_jumps.first_days_past_fifty;
  const may_run =
    programmes[preference(person, 'goal') || 'healthy'].focus === 'race' &&
    experience >= runs_when_old.experience &&
    canDo(person, runs_when_old.strong_legs.ex_id) === true &&
    days >= runs_when_old.days;
  return row => {
    const { movement, variant } = row;
    if (is_too_early_to_jump && without_jumps.movements.includes(movement)) return true;
    const limit = (limits[variant] ?? limits[movement])?.[is_new ? 0 : 1];
    if (!limit) return false;
    const is_too_old = age > limit.age && !(may_run && limit === limits.run![1]);
    const easier = used_to_weight.get(row);
    const is_used_to_it = !!easier && mastered.has(easier);
    return is_too_old || (mass_index > limit.mass_index && !is_used_to_it);
  };
}

/** Jumps are few as it is: instead of fewer there are none for a while. */
function areJumpsTooMuch({ days }: Planner, date: string): boolean {
  if (wasTooMuch(days, date)) return true;
  const [last, before] = lastTimes(days, jumps, date, 2);
  const were = [last, before].every(time =>
    time?.exercises.some(({ ex_id }) => days[time.date]!.maxed_out?.includes(ex_id)),
  );
  return were && daysBetween(last!.date, date) < without_jumps.days;
}
