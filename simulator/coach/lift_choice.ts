import type { SetEntry } from '../../protocol';
import { type ExerciseFacts, mainMuscles } from '../exercises';
import { canDo } from '../fitness_tests';
import { levelOf, type Person, preference } from '../world';
import { type Choice, type PlannedExercise, repeated, type Wish } from './choice';
import { modalityOf, nextSet, repetitionsOf } from './doses';
import { weightsFor } from './first_weights';
import * as limits from './limits';
import { hasLoad } from './loads';
import { big, by_arms, in_order, type Place } from './programmes';
import { roomFor, type Volume, volumeOfDay } from './volume';

/** Of how many exercises the sets alternate: in pairs that complement each other, in any pairs, and in circuits. */
const group_sizes: Record<string, number> = { 1: 2, 2: 2, 3: 4 };
const minutes_between = 0.5;
/** The most seconds that a rest gets longer where there is time left. */
const longer_rest = 60;
/** What the user has grown to do more often takes no time from other exercises: all of it is a little faster by then. */
const counted_reps = 12;
/** With fewer minutes a day is for the whole body: a wish has no set more, and beside it nobody jumps. */
const short_day = 18;
/** A day with so many minutes for lifts needs no single sets. */
const long_day = 30;
/** What a user begins with who couldn't do it in a test; of all else it is the least. */
const first_reps: Record<string, number> = { squat: 8, push_up: 5 };

/** The lifts of a day, and what there is for them. */
interface Session {
  lifts: PlannedExercise[];
  minutes: number;
  volume: Volume;
  usual_sets: number;
  /** Whether a muscle works on every second day. */
  takes_turns: boolean;
  /** What rests are divided by: the others of a group work meanwhile, and very short days have no time for whole ones. */
  parts_of_rest: number;
  wish?: Wish;
}

/** The first of the places that there is time for, on short days also for a single set, in the order of a day. */
export function planLifts(choice: Choice, places: Place[], minutes: number, wish?: Wish): PlannedExercise[] {
  const { person, goal, dose } = choice;
  const circuiting = preference(person, 'circuiting');
  const is_hurried = minutes < 8 && dose.reps > 6 && !choice.is_tired;
  const parts_of_rest = Math.max(group_sizes[circuiting] ?? 1, is_hurried ? 2 : 1);
  // Beside runs each day has something for the same muscles.
  const takes_turns = choice.rhythm.rests_between && goal.focus !== 'race';
  const volume = volumeOfDay(choice, takes_turns);
  // A day with few sets shares them out.
  const usual_sets = Math.min(dose.sets, 1 + Math.round(minutes / 10), Math.ceil(volume.sets / 4));
  const lifts: PlannedExercise[] = [];
  const session = { lifts, minutes, volume, usual_sets, takes_turns, parts_of_rest, wish };
  const has_power = goal.focus === 'power' && minutes > (wish ? short_day : 11);
  for (const [at, place] of places.entries())
    if (place !== 'power' || has_power) addLift(choice, session, place, places.indexOf(place) < at);
  // For strength longer rests are worth more than stretches; those of big lifts are long.
  const small = lifts.filter(({ rest }) => rest < dose.rest);
  if (goal.cardio === 0) restLonger(small, minutes - minutesOf(lifts));
  ease(choice, lifts, wish);
  for (const lift of lifts) lift.sets = withLighterSet(person, lift.facts, lift.sets);
  lifts.sort((a, b) => in_order.indexOf(a.facts) - in_order.indexOf(b.facts));
  return alternated(lifts, circuiting);
}

/** Adds an exercise for a place, if there is one with enough time and room; for a place that comes again another one. */
function addLift(choice: Choice, session: Session, place: Place, is_again: boolean): void {
  const { lifts, minutes, volume, parts_of_rest, wish } = session;
  const muscle = wish?.places.includes(place) ? wish.muscle : '';
  const facts = choice.without(lifts).fill(place, muscle);
  const isAlike = (each: PlannedExercise) => each.facts.movement === facts?.movement;
  if (!facts || (is_again ? !isWorthMore(choice, facts) : lifts.some(isAlike))) return;
  const [fewest, most] = setsFor(session, place, !!muscle && !is_again);
  const room = roomFor(facts, lifts, volume);
  if (room < fewest) return;
  const lift = liftFor(choice, place, facts, parts_of_rest);
  const minutes_left = minutes - minutesOf(lifts) - minutes_between;
  // The last set may take a little longer.
  const fitting = Math.floor(minutes_left / (minutesOf([lift]) - minutes_between) + 0.3);
  if (lifts.length > 0 && fitting < fewest) return;
  lifts.push({ ...lift, sets: repeated(lift.sets[0]!, Math.max(1, Math.min(most, fitting, room))) });
}

/** The fewest sets that are worth it, and the most; for a wish one more. */
function setsFor(session: Session, place: Place, is_wished: boolean): [fewest: number, most: number] {
  const { minutes, volume, usual_sets, takes_turns, wish } = session;
  const is_big = big.includes(place);
  // Two exercises for a small muscle are better than all of its sets with one.
  const usual = is_big ? usual_sets : Math.min(usual_sets, Math.ceil(volume.of_muscle / 2));
  const most = usual + (is_wished && (minutes > short_day || takes_turns) ? 1 : 0);
  // On short days, and beside a wished muscle, a big lift stays with a single set, too.
  const may_be_single = minutes < 11 || (is_big && (wish || minutes < long_day));
  return [may_be_single ? 1 : Math.min(2, most), most];
}

/** Whether it is hard enough to follow another exercise for the same, and the person fresh enough. */
function isWorthMore({ abilities, is_tired }: Choice, facts: ExerciseFacts): boolean {
  return !is_tired && abilities.isRight(facts) && (facts.protocol_type === 'set_rep' || facts.level > 1);
}

/** A tired user has a set less of everything, and a lighter week fewer in all, but two for a wish; nothing fills that time. */
function ease({ share_of_sets, is_tired }: Choice, lifts: PlannedExercise[], wish?: Wish): void {
  let all = 0;
  for (const lift of lifts) {
    const before = all;
    all += lift.sets.length;
    const count = Math.round(share_of_sets * all) - Math.round(share_of_sets * before) - (is_tired ? 1 : 0);
    const fewest = !is_tired && wish && mainMuscles(lift.facts).includes(wish.muscle) ? 2 : 1;
    lift.sets = lift.sets.slice(0, Math.max(fewest, count));
  }
}

/** The first of three sets or more is a lighter one, unless all are light. */
export function withLighterSet(person: Person, facts: ExerciseFacts, sets: SetEntry[]): SetEntry[] {
  const [first, ...others] = sets;
  const { lightest, step } = weightsFor(person, facts);
  const weight = Number(first!.weight);
  const lighter = Math.max(lightest, Math.round((limits.lighter_set * weight) / step) * step);
  const is_there = weight > 6 * step && lighter < 0.8 * weight && others.length > 1;
  return is_there ? [{ ...first!, weight: `${lighter}` }, ...others] : sets;
}

/** One set of an exercise, as the place, the goal and the exercise itself ask for. */
function liftFor(choice: Choice, place: Place, facts: ExerciseFacts, parts_of_rest: number): PlannedExercise {
  const { person, date, dose, effort } = choice;
  const has_load = hasLoad(facts);
  const is_big = big.includes(place) && (has_load ? facts.joints.length > 1 : facts.level >= 3);
  const is_fast = place === 'power' && !has_load;
  // Bands have too few strengths for less than eight times.
  const fewest = !is_big ? 10 : facts.protocol_type === 'set_rep_bands' ? 8 : 0;
  const reps = Math.max(fewest, dose.reps);
  const rest = is_big ? dose.rest : Math.min(45 / Math.max(1, effort), dose.rest);
  const set = is_fast
    ? { recorded: '0', reps: `${limits.fast_reps}` }
    : nextSet(person, date, facts, has_load ? reps : repsByBody(choice, place, facts));
  return choice.planned(
    facts,
    place === 'power' ? 'dynamic' : modalityOf(reps),
    [set],
    inFives(rest / parts_of_rest),
  );
}

/** How often the user begins with what has no weight: what is hard only a few times. */
function repsByBody({ person, abilities }: Choice, place: Place, facts: ExerciseFacts): number {
  const tried = limits.for_sore_knees.includes(facts) ? limits.push_up : facts;
  if (canDo(person, tried.ex_id) === false) return first_reps[facts.movement] ?? repetitionsOf(facts)[0];
  if (facts.level >= 3) return place === 'pull' || facts.level === 5 ? 5 : 8;
  // The arms of few people lift the body often at first.
  if (abilities.earned.has(facts) || by_arms.includes(place)) return 8;
  return levelOf(person, 'experience_level') > 3 ? 15 : 12;
}

/** A user who has time left after all sets that are good for them rests longer between them. */
function restLonger(lifts: PlannedExercise[], minutes_left: number): void {
  const count = lifts.reduce((total, { sets }) => total + sets.length, 0);
  const longer = Math.max(0, Math.min(longer_rest, (60 * minutes_left) / count));
  for (const lift of lifts) lift.rest += 5 * Math.floor(longer / 5);
}

/** In supersets and circuits each round of a group stands in the day by itself, with one set of each exercise. */
function alternated(lifts: PlannedExercise[], circuiting: string): PlannedExercise[] {
  const [first, ...rest] = lifts;
  const size = group_sizes[circuiting];
  if (!first || !size) return lifts;
  const isFresh = ({ facts }: PlannedExercise) =>
    circuiting !== '1' || !mainMuscles(facts).some(muscle => mainMuscles(first.facts).includes(muscle));
  const group = [first, ...rest.filter(isFresh).slice(0, size - 1)];
  const others = rest.filter(each => !group.includes(each));
  const rounds = group.flatMap(whole => {
    // A smaller group has less work to rest in.
    const rest = inFives((size * whole.rest) / group.length);
    if (group.length === 1) return [{ ...whole, rest, round: { at: 0, whole } }];
    return whole.sets.map((set, at) => ({ ...whole, rest, sets: [set], round: { at, whole } }));
  });
  return [...rounds.sort((a, b) => a.round.at - b.round.at), ...alternated(others, circuiting)];
}

/** A plan with those of its sets alone that are left; where they alternate, they do so anew among themselves. */
export function leftOfPlan(
  person: Person,
  planned: PlannedExercise[],
  isLeft: (ex_id: number, set: number) => boolean,
): PlannedExercise[] {
  const hasLeft = ({ facts, sets }: PlannedExercise) => sets.some((_, at) => isLeft(facts.ex_id, at));
  const in_rounds = new Set(planned.flatMap(({ round }) => round?.whole ?? []));
  const regrouped = alternated([...in_rounds].filter(hasLeft), preference(person, 'circuiting'));
  const first = planned.findIndex(({ round }) => round);
  const all = planned.flatMap((each, at) => (at === first ? regrouped : each.round ? [] : [each]));
  return all.flatMap(each => {
    const sets = each.sets.filter((_, at) => isLeft(each.facts.ex_id, at + (each.round?.at ?? 0)));
    return sets.length > 0 ? [{ ...each, sets }] : [];
  });
}

const inFives = (seconds: number) => 5 * Math.round(seconds / 5);

/** Minutes that lifts take with their rests, and from each to the next. A lunge counts once both legs have had their turn. */
export function minutesOf(lifts: PlannedExercise[]): number {
  return lifts.reduce((minutes, { facts, rest, sets }) => {
    const { duration, reps } = sets[0]!;
    const seconds = Number(duration ?? 3 * Math.min(counted_reps, Number(reps)));
    const work = seconds * (facts.two_sided || facts.movement === 'lunge' ? 2 : 1);
    return minutes + minutes_between + (sets.length * (work + rest)) / 60;
  }, 0);
}
