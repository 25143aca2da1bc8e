import type { Exercise, Modality, Phase, SetEntry } from '../protocol';
import { weekdayIndex, weekNumber } from './dates';
import { cardioSet, emptyBar, firstWeight, nextSet } from './doses';
import { equipmentAtHand } from './equipment';
import { type ExerciseFacts, exercises, type Kind, mainMuscles } from './exercises';
import { canDo, weakMuscles } from './fitness_tests';
import { hasPicture } from './media';
import { joints, weekdays } from './preferences';
import * as coach from './programmes';
import { trainingDays } from './schedule';
import { type Day, isOn, isPastFifty, levelOf, type Planner, preference } from './world';

export interface PlannedExercise extends Pick<Exercise, 'protocol_type' | 'prescribed_mod' | 'rest'> {
  facts: ExerciseFacts;
  phase: Phase;
  sets: SetEntry[];
}

/** Of how many exercises the sets alternate: in pairs that complement each other, in any pairs, and in circuits. */
const group_sizes: Record<string, number> = { 1: 2, 2: 2, 3: 4 };
/** What hurts as well when a muscle is sore. */
const near: Record<string, string> = { lower_back: 'low_back', rotator_cuff: 'deltoids', shins: 'calves' };
const regions: Record<string, coach.Place> = { hip: 'legs', knee: 'legs', ankle: 'legs', trunk: 'trunk' };
const minutes_between = 0.5;
const sprint: SetEntry = { active_rest: '30', recorded: '0', time: '30' };
const in_order = Object.values(coach.places).flat(2);

export const inTurn = <Item>(items: Item[], turn: number): Item | undefined => items[turn % items.length];
const repeated = (set: SetEntry, count: number) => Array.from({ length: count }, () => ({ ...set }));

/** Picks exercises for one day, each once; the same person and date always lead to the same ones. */
export class Choice {
  readonly day: Day;
  readonly days: number[];
  readonly goal: coach.Programme;
  readonly is_tired: boolean;
  /** Counts the workouts, so that sessions and exercises take turns. */
  readonly turn: number;
  private readonly dose: coach.Dose;
  /** What the person can do that day and isn't planned yet, the best known first. */
  private possible: ExerciseFacts[];

  constructor(
    readonly person: Planner,
    readonly date: string,
    taken: number[] = [],
  ) {
    this.day = person.days[date] ?? {};
    this.days = trainingDays(person).map(weekday => weekdays.indexOf(weekday));
    const today = weekdayIndex(date);
    const earlier = this.days.filter(weekday => weekday < today).length;
    // Who trains on a day off doesn't do the next workout in advance.
    this.turn = weekNumber(date) * this.days.length + earlier + (this.days.includes(today) ? 0 : 1);
    this.goal = coach.programmes[preference(person, 'goal') || 'healthy'];
    this.dose = inTurn(this.goal.doses, this.turn)!;
    this.is_tired = this.day.feeling === 1 || !!this.day.slept_badly;
    const equipment = equipmentAtHand(person, this.day.location);
    const spared = joints.filter(type => isOn(person, type)).map(type => type.slice(0, -1));
    const sore = (this.day.sore_muscles ?? []).flatMap(muscle => [muscle, near[muscle]]);
    const can_squat = canDo(person, coach.whole_squat.ex_id) !== false;
    this.possible = exercises.filter(
      row =>
        row !== coach.only_by_wish &&
        (row.kind !== 'flexibility' || hasPicture(row.ex_id)) &&
        (row.level <= levelOf(person, 'experience_level') || canDo(person, row.ex_id)) &&
        (can_squat || row.kind !== 'strength' || !coach.after_squats.includes(row.movement)) &&
        row.equipment.every(id => equipment.includes(id)) &&
        !row.joints.some(joint => spared.includes(joint)) &&
        ![...person.exclusions, ...taken].includes(row.ex_id) &&
        !mainMuscles(row).some(muscle => sore.includes(muscle)) &&
        !(this.dose.reps > 10 && coach.heavy_only.includes(row)) &&
        firstWeight(person, row, this.dose.reps) >= 0.7 * emptyBar(person, row),
    );
  }

  private free(kind: Kind, muscle = ''): ExerciseFacts[] {
    return this.possible.filter(row => row.kind === kind && (!muscle || mainMuscles(row).includes(muscle)));
  }

  /** Another exercise for the same muscle, measured alike: the next one on the coach's page, else the best known. */
  like(facts: ExerciseFacts): ExerciseFacts | undefined {
    const { kind, muscles, protocol_type } = facts;
    const alike = this.free(kind, Object.keys(muscles)[0]).filter(row => row.protocol_type === protocol_type);
    return in_order.slice(in_order.indexOf(facts) + 1).find(row => alike.includes(row)) ?? alike[0];
  }

  /** The best exercise for a place. Who finds all big lifts of a kind too hard begins with the easiest. */
  fill(place: coach.Place): ExerciseFacts | undefined {
    const is_big = coach.big.includes(place);
    const isFine = (row: ExerciseFacts) => canDo(this.person, row.ex_id) !== false;
    const steps = coach.places[place].map(step => step.filter(row => this.possible.includes(row)));
    const fine = steps.map(step => step.filter(isFine)).find(step => step.length > 0);
    const easiest = is_big ? steps.findLast(step => step.length > 0) : undefined;
    // A big lift stays, so that it can grow; with more variety it changes by the week, with less nothing does.
    const variety = preference(this.person, 'variation_level');
    const turn = is_big ? weekNumber(this.date) : this.turn;
    const stays = variety === '1' || (is_big && variety !== '4');
    return inTurn(fine ?? easiest ?? [], stays ? 0 : turn);
  }

  /** The first of the places that there is time for, on short days also for a single set, in the order of a day. */
  lifts(places: coach.Place[], minutes: number): PlannedExercise[] {
    const by_difficulty = [-1, 0, 0, 1, 1][levelOf(this.person, 'difficulty_level') - 1] ?? 0;
    const by_feeling = this.day.feeling === 3 ? 1 : 0;
    const most = Math.min(this.dose.sets, 1 + Math.round(minutes / 10)) + by_difficulty + by_feeling;
    const circuiting = preference(this.person, 'circuiting');
    const group_size = minutes < 8 && this.dose.reps > 6 ? 2 : (group_sizes[circuiting] ?? 1);
    const has_power = this.goal.focus === 'power' && minutes > 12;
    const lifts: PlannedExercise[] = [];
    for (const place of places) {
      const facts = place !== 'power' || has_power ? this.fill(place) : undefined;
      if (!facts) continue;
      const lift = this.lift(place, facts, group_size);
      const a_set = minutesOf([lift]) - minutes_between;
      const fitting = Math.floor((minutes - minutesOf(lifts) - minutes_between) / a_set);
      const fewest = minutes < (coach.big.includes(place) ? 8 : 11) ? 1 : Math.min(2, most);
      if (lifts.length > 0 && fitting < fewest) continue;
      lifts.push({ ...lift, sets: repeated(lift.sets[0]!, Math.max(1, Math.min(most, fitting))) });
    }
    if (this.is_tired) for (const { sets } of lifts) sets.length = Math.max(1, sets.length - 1);
    lifts.sort((a, b) => in_order.indexOf(a.facts) - in_order.indexOf(b.facts));
    return alternated(lifts, circuiting);
  }

  /** One set of an exercise, as the place, the goal and the exercise itself ask for. */
  private lift(place: coach.Place, facts: ExerciseFacts, group_size: number): PlannedExercise {
    const is_weighted = facts.protocol_type === 'set_rep';
    const is_big = coach.big.includes(place) && (is_weighted || facts.level >= 3);
    const reps = is_big ? this.dose.reps : Math.max(10, this.dose.reps);
    const rest = is_big ? this.dose.rest : Math.min(45, this.dose.rest);
    const set = nextSet(this.person, this.date, facts, is_weighted ? reps : this.repsByBody(place, facts));
    const effort = reps <= 6 ? 'strength' : reps <= 10 ? 'controlled_range' : 'strength_endurance';
    // The others of a group work while one rests.
    const own_rest = 5 * Math.round(rest / group_size / 5);
    return this.planned(facts, place === 'power' ? 'dynamic' : effort, [set], own_rest);
  }

  /** How often somebody does what has no weight: what is fast or hard only a few times. */
  private repsByBody(place: coach.Place, { level }: ExerciseFacts): number {
    if (place === 'power') return 6;
    if (level >= 3) return place === 'pull' ? 6 : 8;
    return levelOf(this.person, 'experience_level') > 3 ? 15 : 12;
  }

  /** Cardio that fits the goal, or short hard pieces of it. */
  cardio(minutes: number, is_hard = false): PlannedExercise[] {
    const is_older = isPastFifty(this.person) && this.goal.focus !== 'cardio';
    const is_new = levelOf(this.person, 'experience_level') <= 2;
    const kinds = is_older ? ['walk', 'cycle', ...(is_new ? [] : this.goal.kinds)] : this.goal.kinds;
    const able = this.free('cardio').filter(row => !(is_hard && row.movement === 'walk'));
    // Intervals have exercises of their own.
    const meant = able.filter(row => (row.protocol_type === 'cardio_intervals') === is_hard);
    const wanted = kinds.flatMap(kind => meant.find(row => row.movement === kind) ?? []);
    const facts = inTurn(wanted, this.turn) ?? meant[0] ?? able[0];
    if (!facts) return [];
    const set = is_hard ? sprint : cardioSet(this.person, this.date, facts, Math.round(minutes));
    const seconds = Number(set.time) + Number(set.active_rest);
    const sets = repeated(set, set.active_rest ? Math.max(1, Math.round((60 * minutes) / seconds)) : 1);
    return [this.planned(facts, is_hard ? 'below_maximum_effort_anaerobic' : 'moderate_aerobic', sets)];
  }

  /** Moves first what the first exercises need. */
  warmUp(main: PlannedExercise[], count: number, phase: Phase = 'warm_up'): PlannedExercise[] {
    const loaded = [...main.flatMap(({ facts }) => facts.joints.slice(0, 1)), 'trunk'];
    const needed = [...new Set(loaded.map(joint => regions[joint] ?? 'arms'))];
    const wanted = Array.from({ length: count }, (_, at) => inTurn(needed, at)!);
    return wanted.flatMap(region => this.moved(phase, this.fill(region) ?? this.free('mobility')[0]));
  }

  /** For the muscles that have worked, and for one that a test has found wanting; then for any. */
  stretches(main: PlannedExercise[], count: number, phase: Phase = 'cool_down'): PlannedExercise[] {
    const [first, ...others] = main.flatMap(({ facts }) => Object.keys(facts.muscles));
    const weak = inTurn(weakMuscles(this.person), this.turn) ?? first;
    const found: PlannedExercise[] = [];
    for (const muscle of [...new Set([first, weak, ...others]), ...Array<undefined>(count)]) {
      const facts = inTurn(this.free('flexibility', muscle), this.turn);
      if (found.length < count) found.push(...this.moved(phase, facts));
    }
    return found;
  }

  /** Two minutes of it, or three in the main part. */
  private moved(phase: Phase, facts?: ExerciseFacts): PlannedExercise[] {
    if (!facts) return [];
    const is_held = facts.protocol_type === 'isometric_hold';
    const set: SetEntry = is_held ? { duration: facts.two_sided ? '30' : '60' } : { reps: '10' };
    const sets = repeated({ ...set, recorded: '0' }, phase === 'main_workout' ? 3 : 2);
    return [{ ...this.planned(facts, is_held ? 'passive_stretch' : 'dynamic', sets), phase }];
  }

  private planned(facts: ExerciseFacts, effort: Modality, sets: SetEntry[], rest = 15): PlannedExercise {
    this.possible = this.possible.filter(row => row !== facts);
    const protocol_type = sets[0]!.active_rest ? 'cardio_intervals' : facts.protocol_type;
    return { facts, phase: 'main_workout', protocol_type, prescribed_mod: effort, rest, sets };
  }
}

/** In supersets and circuits each round of a group stands in the day by itself, with one set of each exercise. */
function alternated(lifts: PlannedExercise[], circuiting: string): PlannedExercise[] {
  const [first, ...rest] = lifts;
  const size = group_sizes[circuiting];
  if (!first || !size) return lifts;
  const isFresh = ({ facts }: PlannedExercise) =>
    circuiting !== '1' || !Object.keys(facts.muscles).some(muscle => muscle in first.facts.muscles);
  const group = [first, ...rest.filter(isFresh).slice(0, size - 1)];
  const others = rest.filter(each => !group.includes(each));
  if (group.length === 1) return [{ ...first, rest: size * first.rest }, ...alternated(others, circuiting)];
  const single_sets = group.flatMap(each => each.sets.map((set, round) => ({ ...each, round, sets: [set] })));
  return [...single_sets.sort((a, b) => a.round - b.round), ...alternated(others, circuiting)];
}

/** Minutes that lifts take with their rests, and from each to the next. */
export function minutesOf(lifts: PlannedExercise[]): number {
  return lifts.reduce((minutes, { facts, rest, sets }) => {
    const { duration, reps } = sets[0]!;
    const work = Number(duration ?? 3 * Number(reps)) * (facts.two_sided ? 2 : 1);
    return minutes + minutes_between + (sets.length * (work + rest)) / 60;
  }, 0);
}
