import type { Phase, SetEntry } from '../../protocol';
import type { ExerciseFacts } from '../exercises';
import { weakMuscles } from '../fitness_tests';
import { careFor } from './care';
import { type Choice, inTurn, type PlannedExercise, repeated } from './choice';
import type { Place } from './programmes';

/** The moves for a joint; those of the arms are for all others. */
const regions: Record<string, Place> = { hip: 'legs', knee: 'legs', ankle: 'legs', trunk: 'trunk' };
const a_minute: SetEntry = { duration: '60', recorded: '0' };

/** Moves first what the first exercises need; all of the body if there are none. */
export function warmUp(
  choice: Choice,
  main: PlannedExercise[],
  count: number,
  phase: Phase = 'warm_up',
): PlannedExercise[] {
  const { needs_balance } = careFor(choice.person);
  const is_for_balance = needs_balance && !!choice.without(main).fill('balance');
  const always: Place = is_for_balance ? 'balance' : 'trunk';
  const loaded = main.map(({ facts }) => regions[facts.joints[0] ?? ''] ?? 'arms');
  const needed: Place[] = main.length > 0 ? [...new Set([...loaded, always])] : ['legs', 'trunk', 'arms'];
  const wanted = Array.from({ length: count }, (_, at) => inTurn(needed, at)!);
  const is_short = is_for_balance && count > 0 && !wanted.includes('balance');
  if (is_short) wanted.push('balance');
  const moves: PlannedExercise[] = [];
  for (const region of wanted) {
    const left = choice.without([...main, ...moves]);
    moves.push(...moved(choice, phase, left.fill(region) ?? left.free('mobility')[0]));
  }
  // However short the day is, balance has its place; one set of each takes no more time.
  return is_short ? moves.map(move => ({ ...move, sets: move.sets.slice(0, 1) })) : moves;
}

/** For the muscles that have worked, and for one that a test has found wanting; then for any. */
export function stretchesFor(
  choice: Choice,
  main: PlannedExercise[],
  count: number,
  phase: Phase = 'cool_down',
): PlannedExercise[] {
  const { person } = choice;
  const { turn } = choice.rhythm;
  const [first, ...others] = main.flatMap(({ facts }) => Object.keys(facts.muscles));
  const weak = inTurn(weakMuscles(person, 'stretched'), turn) ?? first;
  const found: PlannedExercise[] = [];
  // The end of the workout needs some, too.
  const most = phase === 'main_workout' ? choice.free('flexibility').length - 3 : count;
  for (const muscle of [...new Set([first, weak, ...others]), ...Array<undefined>(count)]) {
    // Without a muscle all have their turn, one workout after the other.
    const left = choice.without([...main, ...found]).free('flexibility', muscle);
    const facts = inTurn(left, muscle ? turn : turn * count);
    if (found.length < Math.min(count, most)) found.push(...moved(choice, phase, facts));
  }
  return found;
}

/** Stretches that fill the rest of the main part; where that is long, longer ones in place of many. */
export function longStretches(choice: Choice, main: PlannedExercise[], minutes: number): PlannedExercise[] {
  const are_long = minutes > 22;
  // A user who wants to be flexible stretches all of the body, whatever has worked.
  const worked = choice.goal.focus === 'stretches' ? [] : main;
  const found = stretchesFor(choice, worked, Math.round(minutes / (are_long ? 6 : 3.7)), 'main_workout');
  return are_long ? found.map(each => ({ ...each, sets: repeated(a_minute, 3) })) : found;
}

/** Two minutes of it, or three in the main part. */
function moved(choice: Choice, phase: Phase, facts?: ExerciseFacts): PlannedExercise[] {
  if (!facts) return [];
  const is_held = facts.protocol_type === 'isometric_hold';
  const set: SetEntry = is_held ? { duration: facts.two_sided ? '30' : '60' } : { reps: '10' };
  const sets = repeated({ ...set, recorded: '0' }, phase === 'main_workout' ? 3 : 2);
  return [{ ...choice.planned(facts, is_held ? 'passive_stretch' : 'mobility', sets), phase }];
}
