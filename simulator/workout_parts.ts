import type { Modality, Phase, ProtocolType, SetEntry } from '../protocol';
import type { Choice } from './choice';
import { cardioEffort, doseAt, nextSet } from './doses';
import { type ExerciseFacts, jointsLoaded, mainMuscles } from './exercises';
import { weakMuscles } from './fitness_tests';
import { any_cardio, gentle_cardio, opposites, type Place, places_in_order, warm_ups } from './programmes';
import { levelOf, preference } from './world';

export interface PlannedExercise {
  facts: ExerciseFacts;
  phase: Phase;
  protocol_type: ProtocolType;
  prescribed_mod: Modality;
  rest: number;
  sets: SetEntry[];
}

/** Of how many exercises the sets alternate: in pairs that complement each other, in any pairs, and in circuits. */
const group_sizes: Record<string, number> = { 1: 2, 2: 2, 3: 4 };
/** From one exercise to the next. */
const seconds_between = 30;

/** As many of the places as there is time for, the first ones before all others, in the order of a day. */
export function planLifts(choice: Choice, wanted: Place[], seconds: number): PlannedExercise[] {
  const circuiting = preference(choice.person, 'circuiting');
  const size = group_sizes[circuiting] ?? 1;
  const most = mostSets(choice, seconds);
  const planned: [Place, PlannedExercise][] = [];
  let left = seconds;
  for (const place of wanted) {
    const facts = choice.fill(place);
    if (!facts) continue;
    const exercise = liftAt(choice, place, facts, size);
    const sets = Math.min(most, Math.floor((left - seconds_between) / secondsOfSets(exercise)));
    if (planned.length > 0 && sets < Math.min(2, most)) continue;
    exercise.sets = repeated(exercise.sets[0]!, Math.max(1, sets));
    planned.push([place, exercise]);
    left -= secondsOfSets(exercise) + seconds_between;
  }
  // Where little is possible, there is time for more sets of it.
  for (const [, exercise] of [...planned, ...planned]) {
    if (left < 300) break;
    left -= secondsOfSets(exercise) / exercise.sets.length;
    exercise.sets.push({ ...exercise.sets[0]! });
  }
  if (choice.is_tired) for (const [, { sets }] of planned) sets.length = Math.max(1, sets.length - 1);
  planned.sort(([a], [b]) => places_in_order.indexOf(a) - places_in_order.indexOf(b));
  return size === 1
    ? planned.map(([, exercise]) => exercise)
    : groups(planned, size, circuiting === '1').flatMap(alternate);
}

function mostSets({ goal, person, day }: Choice, seconds: number): number {
  const difficulty = levelOf(person, 'difficulty_level');
  const harder = (difficulty >= 4 ? 1 : 0) - (difficulty === 1 ? 1 : 0) + (day.feeling === 3 ? 1 : 0);
  return Math.min(goal.doses[0]!.sets, 1 + Math.round(seconds / 600)) + harder;
}

/** One set of what fills a place. The others of a group are done while one rests. */
function liftAt(choice: Choice, place: Place, facts: ExerciseFacts, size: number): PlannedExercise {
  const { goal, turn, person, date } = choice;
  const { modality, reps, rest } = doseAt(place, facts, goal.doses[turn % goal.doses.length]!);
  const set = nextSet(person, date, facts, reps);
  return planned(facts, 'main_workout', modality, Math.round(rest / size / 5) * 5, [set]);
}

function groups(
  lifts: [Place, PlannedExercise][],
  size: number,
  only_opposites: boolean,
): PlannedExercise[][] {
  const [first, ...rest] = lifts;
  if (!first) return [];
  const fits = ([place]: [Place, PlannedExercise]) =>
    opposites[first[0]] === place || opposites[place] === first[0];
  const others = (only_opposites ? rest.filter(fits) : rest).slice(0, size - 1);
  const after = rest.filter(each => !others.includes(each));
  return [[first, ...others].map(([, exercise]) => exercise), ...groups(after, size, only_opposites)];
}

/** Each round of a group stands in the day by itself, with one set of each exercise. */
function alternate(group: PlannedExercise[]): PlannedExercise[] {
  if (group.length === 1) return group;
  const rounds = Math.max(...group.map(({ sets }) => sets.length));
  return Array.from({ length: rounds }, (_, round) => round).flatMap(round =>
    group.flatMap(each => (each.sets[round] ? { ...each, sets: [each.sets[round]] } : [])),
  );
}

/** Cardio that fits the goal, for so many minutes. Intervals change after ten minutes or so, all else goes on. */
export function planCardio(choice: Choice, minutes: number, type: ProtocolType): PlannedExercise[] {
  const intervals = type === 'cardio_intervals';
  const blocks = intervals ? Math.max(1, Math.round(minutes / 10)) : 1;
  const modality = intervals ? 'below_maximum_effort_anaerobic' : 'moderate_aerobic';
  return Array.from({ length: blocks }, (_, block) => block).flatMap(block => {
    const facts = cardioFor(choice, block, intervals);
    if (!facts) return [];
    const effort = cardioEffort(choice.person, choice.date, facts, Math.round(minutes / blocks), type);
    return { ...planned(facts, 'main_workout', modality, 15, []), ...effort };
  });
}

function cardioFor(choice: Choice, block: number, intervals: boolean): ExerciseFacts | undefined {
  const { goal, person, turn } = choice;
  const is_new = levelOf(person, 'experience_level') <= (Number(preference(person, 'age')) > 50 ? 2 : 1);
  const kinds = (is_new && goal.first !== 'cardio' ? gentle_cardio : (goal.kinds ?? any_cardio)).filter(
    kind => kind !== 'walk' || !intervals,
  );
  for (const at of kinds.keys()) {
    const found = choice.fill(kinds[(turn + block + at) % kinds.length]!);
    if (found) return found;
  }
  return choice.take(
    choice.freeWhere(row => row.kind === 'cardio' && !(intervals && row.movement === 'walk')),
  );
}

/** Moves first what the first exercises need. */
export function planWarmUp(choice: Choice, main: PlannedExercise[], count: number): PlannedExercise[] {
  const regions = main.map(({ facts }) => regionOf(Object.keys(jointsLoaded(facts))[0]));
  const order = [...new Set([...regions, 'trunk' as const])];
  return Array.from({ length: count }, (_, at) => order[at % order.length]!).flatMap(region => {
    const facts =
      choice.take(choice.free(warm_ups[region])) ??
      choice.take(choice.freeWhere(row => row.kind === 'mobility'));
    return facts ? moved(facts, 'warm_up', 2) : [];
  });
}

function regionOf(joint = 'trunk'): keyof typeof warm_ups {
  if (['hip', 'knee', 'ankle'].includes(joint)) return 'legs';
  return joint === 'trunk' ? 'trunk' : 'arms';
}

/** For one of the muscles that a test has found wanting, then for those that have worked, then for any. */
export function planStretches(
  choice: Choice,
  main: PlannedExercise[],
  count: number,
  phase: Phase,
): PlannedExercise[] {
  const weak = weakMuscles(choice.person);
  const worked = main.flatMap(({ facts }) => mainMuscles(facts));
  const helped = main.flatMap(({ facts }) => Object.keys(facts.muscles));
  const found: PlannedExercise[] = [];
  for (const muscle of [
    ...new Set([weak[choice.turn % weak.length], ...worked, ...helped]),
    ...Array(count),
  ]) {
    const isMeant = (row: ExerciseFacts) => !muscle || mainMuscles(row).includes(muscle);
    const facts = choice.take(choice.freeWhere(row => row.kind === 'flexibility' && isMeant(row)));
    if (facts) found.push(moved(facts, phase, phase === 'cool_down' ? 2 : 3));
    if (found.length >= count) break;
  }
  return found;
}

/** So many sets of a warm-up or a stretch, with as long as a minute for both sides together. */
function moved(facts: ExerciseFacts, phase: Phase, count: number): PlannedExercise {
  const is_held = facts.protocol_type === 'isometric_hold';
  const set: SetEntry = is_held
    ? { recorded: '0', duration: facts.two_sided ? '30' : '60' }
    : { recorded: '0', reps: '10' };
  return planned(facts, phase, is_held ? 'passive_stretch' : 'dynamic', 15, repeated(set, count));
}

function planned(
  facts: ExerciseFacts,
  phase: Phase,
  prescribed_mod: Modality,
  rest: number,
  sets: SetEntry[],
): PlannedExercise {
  return { facts, phase, protocol_type: facts.protocol_type, prescribed_mod, rest, sets };
}

function repeated(set: SetEntry, count: number): SetEntry[] {
  return Array.from({ length: count }, () => ({ ...set }));
}

/** Seconds that the sets of a lift take, with the rests after them. */
function secondsOfSets({ facts, rest, sets }: PlannedExercise): number {
  const sides = facts.two_sided ? 2 : 1;
  const { duration, reps } = sets[0]!;
  return sets.length * (Number(duration ?? 3 * Number(reps)) * sides + rest);
}

/** Minutes that lifts take. */
export function minutesOfLifts(lifts: PlannedExercise[]): number {
  const exercises = new Set(lifts.map(({ facts }) => facts)).size;
  return (lifts.reduce((sum, each) => sum + secondsOfSets(each), 0) + exercises * seconds_between) / 60;
}
