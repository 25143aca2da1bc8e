import { all_equipment } from '../../../protocol/equipment';
import tests from '../../data/fitness_tests.json';
import { type ExerciseFacts, exercises, findExercise } from '../../exercises';
import { equipmentNeeded, jointsAsked } from './body_facts';
import { big_lifts, type Pattern, patternOf } from './patterns';
import { bodies, hasStrongArms, levels, massIndex, places, spared, type Who } from './people';

/** The exercises that tests try out one after the other, from the easiest on. */
const ladders = tests.flatMap(test => (test.levels ? [test.levels] : []));

export function isEquipped({ place }: Who, { ex_name }: ExerciseFacts): boolean {
  const there = all_equipment.filter(({ id }) => (places[place] as number[]).includes(id));
  const names: string[] = [...there.map(({ name }) => name), place];
  return equipmentNeeded(ex_name).every(name => names.includes(name));
}

/** Whether it asks much of a joint that is to be spared; what nobody has looked at might. */
export function isSpared(who: Who, { ex_name }: ExerciseFacts): boolean {
  const asked = jointsAsked(ex_name);
  return !asked || spared[who.spared].some(joint => asked.includes(joint));
}

/** Whether it is nothing new to them; a test can show that it isn't. */
export function isKnown(who: Who, { ex_id, level }: ExerciseFacts): boolean {
  const was_shown = who.tests === 'high' && ladders.some(ladder => ladder.includes(ex_id));
  return was_shown || level <= levels[who.level];
}

function isPossible(who: Who, facts: ExerciseFacts): boolean {
  return isKnown(who, facts) && isEquipped(who, facts) && !isSpared(who, facts);
}

/** Whether there is an exercise of one of these families for them. */
export function canDo(who: Who, families: string[]): boolean {
  return exercises.some(facts => families.includes(facts.movement) && isPossible(who, facts));
}

/** Whether one of them may have a weight. */
export function canLift(who: Who, families: string[]): boolean {
  const weighted = exercises.filter(({ protocol_type }) => protocol_type === 'set_rep');
  return weighted.some(facts => families.includes(facts.movement) && isPossible(who, facts));
}

const anyPossible = (who: Who, ids: number[]) => ids.some(each => isPossible(who, findExercise(each)!));

/** Nobody does these before a whole squat. */
const harder_than_squats = ['lunge', 'side_lunge', 'split_squat', 'step_up', 'burpee', 'jump'];

/** Whether it is a later step of a test that ended with the first one, and an earlier step could be done. */
export function isBeyondTests(who: Who, { ex_id, movement }: ExerciseFacts): boolean {
  if (who.tests !== 'low' || ladders.some(ladder => ladder[0] === ex_id)) return false;
  if (harder_than_squats.includes(movement)) return true;
  return ladders.some(ladder => anyPossible(who, ladder.slice(0, Math.max(0, ladder.indexOf(ex_id)))));
}

/** Whether it is the first step of a long test that they have done to the end, and a later one could be done. */
export function isBelowTests(who: Who, { ex_id }: ExerciseFacts): boolean {
  if (who.tests !== 'high') return false;
  return ladders.some(
    ladder => ladder.length > 3 && ladder[0] === ex_id && anyPossible(who, ladder.slice(1)),
  );
}

/** Whether nobody would expect it of them before a test. */
function isUnlikely(who: Who, { movement }: ExerciseFacts): boolean {
  return who.tests === 'untested' && movement === 'push_up' && !hasStrongArms(who);
}

/** Whether it bends a back that is old, or has much to carry. */
function isHardOnBack(who: Who, { movement }: ExerciseFacts): boolean {
  return movement === 'crunch' && (massIndex(who) > 33 || bodies[who.body].age > 69);
}

const known_patterns = new Map<string, Set<Pattern>>();

/** Whether a test has tried it, and ended with something easier. */
export function isTooHard(who: Who, { ex_id }: ExerciseFacts): boolean {
  return who.tests === 'low' && ladders.some(ladder => ladder.indexOf(ex_id) > 0);
}

/** Whether a test of its family ended with the first step. */
export function hasFailed(who: Who, { movement }: ExerciseFacts): boolean {
  const later_steps = ladders.flatMap(ladder => ladder.slice(1));
  return who.tests === 'low' && later_steps.some(ex_id => findExercise(ex_id)!.movement === movement);
}

/** The patterns that they have a strength exercise for. */
export function possiblePatterns(who: Who): Set<Pattern> {
  const key = [who.place, who.level, who.body, who.spared, who.tests].join();
  const known = known_patterns.get(key);
  if (known) return known;
  const possible = exercises.filter(
    facts =>
      facts.kind === 'strength' &&
      isPossible(who, facts) &&
      !isHardOnBack(who, facts) &&
      !(facts.level > 1 && (hasFailed(who, facts) || isUnlikely(who, facts))),
  );
  const found = new Set(possible.map(patternOf));
  known_patterns.set(key, found);
  return found;
}

/** Whether there is enough for them that one workout needn't be like the other. */
export function hasChoice(who: Who): boolean {
  return big_lifts.filter(pattern => possiblePatterns(who).has(pattern)).length > 2;
}
