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
import { type Day, isOn, levelOf, type Planner, preference } from './world';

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
  private readonly possible: Set<ExerciseFacts>;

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
    const possible = exercises.filter(
      row =>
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
    this.possible = new Set(possible);
  }

  private free(kind: Kind, muscle = ''): ExerciseFacts[] {
    const isFor = (row: ExerciseFacts) => !muscle || mainMuscles(row).includes(muscle);
    return [...this.possible].filter(row => row.kind === kind && isFor(row));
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
    const steps = coach.places[place].map(step => step.filter(row => this.possible.has(row)));
    const fitting = [...steps.map(step => step.filter(isFine)), ...(is_big ? steps.toReversed() : [])];
    const step = fitting.find(rows => rows.length > 0) ?? [];
    // A big lift stays, so that it can grow; with more variety it changes by the week, with less nothing does.
    const variety = preference(this.person, 'variation_level');
    const turn = is_big ? (variety === '4' ? weekNumber(this.date) : 0) : this.turn;
    return inTurn(step, variety === '1' ? 0 : turn);
  }

  /** As many of the places as there is time for, the first ones before all others, in the order of a day. */
  lifts(places: coach.Place[], minutes: number): PlannedExercise[] {
    const { person, day, dose } = this;
    const difficulty = levelOf(person, 'difficulty_level');
    const harder = Number(difficulty >= 4) - Number(difficulty === 1) + Number(day.feeling === 3);
    const most = Math.min(dose.sets, 1 + Math.round(minutes / 10)) + harder;
    const circuiting = preference(person, 'circuiting');
    const is_short = minutes < 8 && dose.reps > 6;
    const lifts: PlannedExercise[] = [];
    const has_power = this.goal.first === 'power' && minutes > 12;
    for (const place of places) {
      const facts = place !== 'power' || has_power ? this.fill(place) : undefined;
      if (!facts) continue;
      // The others of a group work while one rests.
      const lift = this.lift(place, facts, is_short ? 2 : (group_sizes[circuiting] ?? 1));
      const fitting = Math.floor((minutes - minutesOf(lifts) - 0.5) / (minutesOf([lift]) - 0.5));
      if (lifts.length > 0 && fitting < (is_short ? 1 : Math.min(2, most))) continue;
      lift.sets = repeated(lift.sets[0]!, Math.max(1, Math.min(most, fitting)));
      lifts.push(lift);
    }
    if (this.is_tired) for (const { sets } of lifts) sets.length = Math.max(1, sets.length - 1);
    lifts.sort((a, b) => in_order.indexOf(a.facts) - in_order.indexOf(b.facts));
    return alternated(lifts, circuiting);
  }

  /** One set of an exercise, as the place, the goal and the exercise itself ask for. */
  private lift(place: coach.Place, facts: ExerciseFacts, group_size: number): PlannedExercise {
    const { reps, rest } = this.dose;
    const is_weighted = facts.protocol_type === 'set_rep';
    const is_big = coach.big.includes(place) && (is_weighted || facts.level >= 3);
    const easy = levelOf(this.person, 'experience_level') > 3 ? 15 : 12;
    const by_body = place === 'power' ? 6 : facts.level < 3 ? easy : place === 'pull' ? 6 : 8;
    const by_weight = is_big ? reps : Math.max(10, reps);
    const effort = by_weight > 10 ? 'strength_endurance' : by_weight > 6 ? 'controlled_range' : 'strength';
    const set = nextSet(this.person, this.date, facts, is_weighted ? by_weight : by_body);
    const own_rest = 5 * Math.round((is_big ? rest : Math.min(45, rest)) / group_size / 5);
    return this.planned(facts, place === 'power' ? 'dynamic' : effort, [set], own_rest);
  }

  /** Cardio that fits the goal, or short hard pieces of it. */
  cardio(minutes: number, is_hard = false): PlannedExercise[] {
    const { person, date, goal } = this;
    const level = levelOf(person, 'experience_level');
    const is_new = level <= 2 && Number(preference(person, 'age')) > 50;
    const kinds = is_new && goal.first !== 'cardio' ? ['walk', 'cycle'] : goal.kinds;
    // Intervals have exercises of their own.
    const able = this.free('cardio').filter(row => !(is_hard && row.movement === 'walk'));
    const meant = able.filter(row => (row.protocol_type === 'cardio_intervals') === is_hard);
    const wanted = kinds.flatMap(kind => meant.find(row => row.movement === kind) ?? []);
    const facts = inTurn(wanted, this.turn) ?? meant[0] ?? able[0];
    if (!facts) return [];
    if (is_hard) return [this.planned(facts, 'below_maximum_effort_anaerobic', pieces(minutes, 30, 30))];
    // Who is new to running walks between the runs.
    const is_first_run = level === 1 && facts.movement === 'run' && minutes > 10;
    const steady = cardioSet(person, date, facts, Math.round(minutes));
    return [this.planned(facts, 'moderate_aerobic', is_first_run ? pieces(minutes, 60, 90) : [steady])];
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
    const muscles = new Set([first, weak, ...others]);
    const found: PlannedExercise[] = [];
    for (const muscle of [...muscles, ...Array<undefined>(count)]) {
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
    this.possible.delete(facts);
    const { active_rest, distance } = sets[0]!;
    const cardio_type = active_rest ? 'cardio_intervals' : distance ? 'time_distance' : 'sets_time_pace';
    const protocol_type = facts.kind === 'cardio' ? cardio_type : facts.protocol_type;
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
  const rounds = [...Array(9).keys()].flatMap(round =>
    group.flatMap(each => (each.sets[round] ? { ...each, sets: [each.sets[round]] } : [])),
  );
  return [...rounds, ...alternated(others, circuiting)];
}

/** Minutes that lifts take with their rests, and half a minute from each to the next. */
export function minutesOf(lifts: PlannedExercise[]): number {
  const minutes = lifts.map(({ facts, rest, sets: [set, ...more] }) => {
    const work = Number(set!.duration ?? 3 * Number(set!.reps)) * (facts.two_sided ? 2 : 1);
    return 0.5 + ((1 + more.length) * (work + rest)) / 60;
  });
  return minutes.reduce((sum, each) => sum + each, 0);
}

function pieces(minutes: number, time: number, active_rest: number): SetEntry[] {
  const set = { active_rest: String(active_rest), recorded: '0', time: String(time) };
  return repeated(set, Math.round((60 * minutes) / (time + active_rest)));
}
