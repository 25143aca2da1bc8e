import type { Exercise, SetEntry } from '../protocol';
import { bodyOf } from './body';
import { daysBetween } from './dates';
import { isMost, left_alone, repetitionsOf, secondsOf } from './doses';
import { earlier, long_break } from './earlier';
import { equipmentAtHand } from './equipment';
import { type ExerciseFacts, exercises, findExercise, mainMuscles } from './exercises';
import { areRelated, noviceWeight, weightsFor } from './first_weights';
import { canDo } from './fitness_tests';
import {
  experienceOn,
  isRecorded,
  lastTime,
  lastTimes,
  latestTimes,
  returnAfter,
  trainedDays,
  wasTooMuch,
} from './history';
import {
  after_squats,
  body_first,
  dip,
  heavy_only,
  limits,
  only_by_wish,
  push_up,
  push_up_on_bench,
  runs_when_old,
  whole_squat,
  without_jumps,
} from './limits';
import { beginWith, hasLoad } from './loads';
import { hasPicture } from './media';
import { joints } from './preferences';
import { big, by_arms, places, programmes } from './programmes';
import { isOn, levelOf, type Planner, preference } from './world';

/** What somebody can do on a day. */
export interface Abilities {
  /** The best known first. */
  possible: ExerciseFacts[];
  /** Neither too hard for them nor untried: the right step of a row of exercises. */
  isRight: (row: ExerciseFacts) => boolean;
  /** Whether they do the most that there is of it. */
  isAtMost: (row: ExerciseFacts) => boolean;
  /** Exercises that have become easy, and what comes after them. */
  earned: Set<ExerciseFacts>;
  /** Those of some exercises that somebody can do more of; else the latest, until the others have been left for long enough. */
  stillGrowing: (rows: ExerciseFacts[]) => ExerciseFacts[];
}

/** Whose arms have found a pull too much doesn't pull up the body for so many days. */
const lately_too_much = 14;
const on_page = new Set(Object.values(places).flat(2));
const jumps = exercises.filter(row => without_jumps.movements.includes(row.movement)).map(row => row.ex_id);
/** Strength exercises are those of the coach's page. */
const known = exercises.filter(row => row.kind !== 'strength' || on_page.has(row));

/** Leaves out what is named, what works sore muscles, lifts for those that are to rest, and what nobody does so often. */
export function abilitiesOn(
  person: Planner,
  date: string,
  reps: number,
  left_out: number[],
  sore: string[],
  resting: string[],
): Abilities {
  const equipment = equipmentAtHand(person, person.days[date]?.location);
  const spared = joints.filter(type => isOn(person, type)).map(type => type.slice(0, -1));
  const whole_squats = lastTime(person.days, whole_squat.ex_id, date).flatMap(each =>
    Object.values(each.protocol),
  );
  const can_squat =
    canDo(person, whole_squat.ex_id) !== false ||
    whole_squats.some(set => Number(set.reps) >= after_squats.reps);
  const can_push_up = canDo(person, push_up.ex_id) !== false;
  const isStraining = strainingFor(person, date);
  const never = [...person.exclusions, ...left_out, ...(areJumpsTooMuch(person, date) ? jumps : [])];
  // Muscles that rest from lifting may still go for a run.
  const no_lifts = [...sore, ...resting];
  const isLightEnough = (row: ExerciseFacts) => {
    const { lightest, step } = weightsFor(person, row);
    const is_known = () => lastTime(person.days, row.ex_id, date).length > 0;
    return lightest <= 2 * step || is_known() || beginWith(person, date, row, reps) >= 0.7 * lightest;
  };
  const returned = returnAfter(long_break, person.days, date);
  const has_just_returned = daysBetween(returned, date) < body_first.days;
  const isAllowed = (row: ExerciseFacts) =>
    row.equipment.every(id => equipment.includes(id)) &&
    !row.joints.some(joint => spared.includes(joint)) &&
    !isStraining(row) &&
    (can_squat || !isAfterSquats(row)) &&
    (can_push_up || row !== dip) &&
    (row !== push_up_on_bench || spared.includes('knee')) &&
    !(row.movement === 'pull_up' && isTooMuchNow(row)) &&
    (row.kind !== 'flexibility' || hasPicture(row.ex_id)) &&
    row !== only_by_wish &&
    !never.includes(row.ex_id) &&
    !mainMuscles(row).some(muscle => (row.kind === 'strength' ? no_lifts : sore).includes(muscle)) &&
    !(reps >= heavy_only.reps && heavy_only.exercises.includes(row)) &&
    !((has_just_returned || too_much.size > 0) && body_first.exercises.includes(row)) &&
    isLightEnough(row);

  const experience = experienceOn(person, date);
  const { mastered, too_much, too_hard } = resultsBefore(person, date);
  const isTooMuchNow = (row: ExerciseFacts) =>
    [...too_much].some(([each, day]) => areRelated(each, row) && daysBetween(day, date) < lately_too_much);
  const beyond = notEasierThan(too_hard);
  const isHarder = (row: ExerciseFacts) =>
    [...too_much.keys()].some(each => each.movement === row.movement && each.level < row.level);
  const heavier = liftsOfBodyFor(too_hard);
  // After a long break nobody begins with something harder.
  const lately = new Map([...mastered].filter(([, day]) => day >= returned));
  const earned = new Set([...mastered.keys(), ...nextSteps(lately, too_hard, isAllowed)]);
  const isReached = (row: ExerciseFacts) =>
    row.level <= experience || earned.has(row) || canDo(person, row.ex_id) === true;
  return {
    possible: known.filter(row => isAllowed(row) && isReached(row) && !heavier.has(row)),
    isAtMost: row => mastered.has(row),
    earned,
    stillGrowing: rows => {
      const dayOf = (row: ExerciseFacts) => mastered.get(row) ?? '';
      const growing = rows.filter(row => !dayOf(row) || daysBetween(dayOf(row), date) >= left_alone.days);
      return growing.length > 0
        ? growing
        : rows.toSorted((a, b) => dayOf(b).localeCompare(dayOf(a))).slice(0, 1);
    },
    isRight: row =>
      earned.has(row) || (!beyond.has(row) && !isHarder(row) && canDo(person, row.ex_id) !== false),
  };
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
function strainingFor(person: Planner, date: string): (row: ExerciseFacts) => boolean {
  const { age, mass_index } = bodyOf(person);
  const first = trainedDays(person.days, '', date).at(-1) ?? date;
  const experience = levelOf(person, 'experience_level');
  const is_new = experience < 3 && daysBetween(first, date) < 60;
  const may_run =
    programmes[preference(person, 'goal') || 'healthy'].focus === 'cardio' &&
    experience >= runs_when_old.experience &&
    canDo(person, runs_when_old.strong_legs.ex_id) === true &&
    daysBetween(first, date) >= runs_when_old.days;
  return ({ movement, variant }) => {
    const limit = (limits[variant] ?? limits[movement])?.[is_new ? 0 : 1];
    if (!limit) return false;
    const is_too_old = age > limit.age && !(may_run && limit === limits.run![1]);
    return is_too_old || mass_index > limit.mass_index;
  };
}

/** Jumps are few as it is: instead of fewer there are none for a while. */
function areJumpsTooMuch({ days }: Planner, date: string): boolean {
  const [last, before] = lastTimes(days, jumps, date, 2);
  const were = [last, before].every(time =>
    time?.exercises.some(({ ex_id }) => days[time.date]!.maxed_out?.includes(ex_id)),
  );
  return were && (daysBetween(last!.date, date) < without_jumps.days || wasTooMuch(days, date));
}

/** Exercises with the day on which they were done last. */
type Results = Map<ExerciseFacts, string>;

/** What was done so often that something harder is due, what was too much, and what hardly went at all. */
function resultsBefore(person: Planner, date: string): Record<'mastered' | 'too_much' | 'too_hard', Results> {
  const results = { mastered: new Map(), too_much: new Map(), too_hard: new Map() };
  for (const [ex_id, { date: day, exercises: done }] of latestTimes(person.days, date)) {
    const facts = findExercise(ex_id);
    if (!facts || !on_page.has(facts)) continue;
    if (person.days[day]!.maxed_out?.includes(ex_id)) results.too_much.set(facts, day);
    if (isMastered(person, date, facts, done)) results.mastered.set(facts, day);
    if (isTooHard(person, facts, done, person.days[day]!.overdone?.[ex_id])) results.too_hard.set(facts, day);
  }
  return results;
}

/** What is too hard gives way to what comes later on the coach's page, and asks for no more experience. */
function notEasierThan(too_hard: Results): Set<ExerciseFacts> {
  const found = new Set(too_hard.keys());
  for (const [place, steps] of Object.entries(places)) {
    const has_equals = ['power', ...big].includes(place);
    const hard = steps.findLastIndex(step => step.some(row => too_hard.has(row)));
    const level = Math.min(...(steps[hard]?.filter(row => too_hard.has(row)) ?? []).map(row => row.level));
    for (const [at, step] of steps.entries()) {
      // What takes turns with a big lift or a jump is as hard.
      const is_as_hard = at < hard || (at === hard && has_equals);
      for (const row of step) if (is_as_hard || row.level > level) found.add(row);
    }
  }
  return found;
}

/** Who finds a weight in the hands too much doesn't lift the body with the arms instead, nor dips it after any push. */
function liftsOfBodyFor(too_hard: Results): Set<ExerciseFacts> {
  const rows = by_arms.map(place => places[place].flat());
  const hard = rows.filter(row => row.some(each => each.protocol_type === 'set_rep' && too_hard.has(each)));
  const can_push = !places.push.flat().some(each => too_hard.has(each));
  const lifts = hard.flat().filter(each => each.protocol_type === 'set_rep_bw');
  return new Set(can_push ? lifts : [...lifts, dip]);
}

function isMastered(person: Planner, date: string, facts: ExerciseFacts, done: Exercise[]): boolean {
  if (facts.protocol_type === 'set_rep') return false;
  const sets = done.flatMap(({ protocol }) => Object.values(protocol)).filter(isRecorded);
  const isEnough = (set: SetEntry) => isMost(facts, set) || Number(set.duration) >= secondsOf(person)[1];
  return sets.every(isEnough) && !!earlier(person, date, facts.ex_id)?.is_done;
}

/** Whether it went only a few times with the least weight that there is, or was too much with far less than a beginner's. */
function isTooHard(person: Planner, facts: ExerciseFacts, done: Exercise[], overdone?: SetEntry): boolean {
  const { lightest } = weightsFor(person, facts);
  if (overdone?.weight) {
    const light = 0.6 * noviceWeight(person, facts, Number(overdone.reps));
    if (Number(overdone.weight) <= Math.max(light, lightest)) return true;
  }
  const last = overdone ?? done.flatMap(({ protocol }) => Object.values(protocol)).findLast(isRecorded)!;
  const [fewest] = repetitionsOf(facts);
  const is_least = (Number(last.weight) || 0) <= lightest && Number(last.reps) <= fewest;
  return is_least && (!!overdone || Number(last.reps) < fewest);
}

/** The exercises on the coach's page that come after those that somebody has mastered. */
function nextSteps(
  mastered: Results,
  too_hard: Results,
  isAllowed: (row: ExerciseFacts) => boolean,
): Set<ExerciseFacts> {
  const found = new Set<ExerciseFacts>();
  for (const steps of Object.values(places)) {
    const known = steps.findIndex(step => step.some(row => mastered.has(row)));
    const row = steps[known]?.find(each => mastered.has(each));
    const harder = steps.slice(0, Math.max(0, known)).findLast(step => step.some(isAllowed)) ?? [];
    for (const each of harder) {
      const was_tried_since = (too_hard.get(each) ?? '') > mastered.get(row!)!;
      if (each.level <= row!.level + 2 && !was_tried_since) found.add(each);
    }
  }
  return found;
}
