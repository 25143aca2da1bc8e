import type { Exercise, Goal, Modality, Phase, SetEntry } from '../protocol';
import { type Abilities, abilitiesOn } from './abilities';
import { bodyOf } from './body';
import { addDays, weekdayIndex, weekdayOf, weekNumber } from './dates';
import { isSetDue, modalityOf, nextSet, repetitionsOf } from './doses';
import { areAlike, type ExerciseFacts, type Kind, mainMuscles } from './exercises';
import { emptyBar, weightStep } from './first_weights';
import { canDo, weakMuscles } from './fitness_tests';
import { wasTooMuch } from './history';
import * as limits from './limits';
import { weekdays } from './preferences';
import * as coach from './programmes';
import { minutesOf as minutesOfDay, trainingDays } from './schedule';
import { lightWeekShare, roomFor, volumeOfDay } from './volume';
import { type Day, isMetric, levelOf, type Person, type Planner, preference } from './world';

export interface PlannedExercise extends Pick<Exercise, 'protocol_type' | 'prescribed_mod' | 'rest'> {
  facts: ExerciseFacts;
  phase: Phase;
  sets: SetEntry[];
}

/** A muscle to bring forward, and the places that train it. */
export interface Wish {
  muscle: string;
  places: coach.Place[];
}

/** Of how many exercises the sets alternate: in pairs that complement each other, in any pairs, and in circuits. */
const group_sizes: Record<string, number> = { 1: 2, 2: 2, 3: 4 };
/** What hurts as well when a muscle is sore. */
const near: Record<string, string> = { lower_back: 'low_back', rotator_cuff: 'deltoids', shins: 'calves' };
const regions: Record<string, coach.Place> = { hip: 'legs', knee: 'legs', ankle: 'legs', trunk: 'trunk' };
const minutes_between = 0.5;
const big_lifts = new Set(coach.big.flatMap(place => coach.places[place].flat()));
const in_order = Object.values(coach.places).flat(2);

export const inTurn = <Item>(items: Item[], turn: number): Item | undefined => items[turn % items.length];
const repeated = (set: SetEntry, count: number) => Array.from({ length: count }, () => ({ ...set }));

/** How much of a big lift somebody does for a goal, as it takes turns. */
export function doseFor(person: Person, goal: Goal, turn = 0): coach.Dose {
  const dose = inTurn((coach.programmes[goal] ?? coach.programmes.healthy).doses, turn)!;
  const { age } = bodyOf(person);
  const is_gentle = age < limits.gentle.from_age || age > limits.gentle.to_age;
  return is_gentle && dose.reps < limits.gentle.reps ? limits.gentle : dose;
}

/** Whether cardio takes all of a day: the long run of the week, or hard pieces when there is no time for more. */
export function isForCardio(person: Person, date: string): boolean {
  const days = trainingDays(person);
  const is_last = days.length > 1 && days.at(-1) === weekdayOf(date);
  if (coach.programmes[preference(person, 'goal') || 'healthy'].focus === 'cardio') return is_last;
  const is_hard = preference(person, `cardio_day_${weekdayOf(date)}`) === 'HIIT';
  return is_hard && minutesOfDay(person, date, {}) < limits.hard_day.minutes + 25;
}

/** Picks exercises for one day, each once; the same person and date always lead to the same ones. */
export class Choice {
  readonly day: Day;
  readonly days: number[];
  readonly goal: coach.Programme;
  /** Whether the day has fewer sets than usual. */
  readonly is_easy: boolean;
  private readonly is_tired: boolean;
  /** How many workouts a week have more than cardio. */
  readonly sessions_a_week: number;
  /** The number of the workout, counted through all weeks: what takes turns is chosen by it. */
  readonly turn: number;
  /** Who has found all of it too much for a fortnight only moves on every second one of days in a row. */
  readonly is_for_recovery: boolean;
  /** What is left of the sets in a week that is to be lighter. */
  private readonly share_of_week: number;
  private readonly dose: coach.Dose;
  private readonly abilities: Abilities;
  /** What the person can do that day and isn't planned yet, the best known first. */
  private possible: ExerciseFacts[];

  constructor(
    readonly person: Planner,
    readonly date: string,
    taken: number[] = [],
    /** Muscles that work on the day before or after. */
    readonly resting: string[] = [],
  ) {
    this.day = person.days[date] ?? {};
    this.days = trainingDays(person).map(weekday => weekdays.indexOf(weekday));
    const today = weekdayIndex(date);
    const counted = this.days.filter(weekday => !isForCardio(person, addDays(date, weekday - today)));
    this.sessions_a_week = counted.length;
    const earlier = counted.filter(weekday => weekday < today).length;
    // Who trains on a day off doesn't do the next workout in advance.
    const number = weekNumber(date) * counted.length + earlier + (counted.includes(today) ? 0 : 1);
    const is_overtaxed = [date, addDays(date, -14)].every(day => wasTooMuch(person.days, day));
    const has_recovery = is_overtaxed && this.trainsInARow();
    this.is_for_recovery = has_recovery && number % 2 === 1;
    this.turn = has_recovery ? Math.floor(number / 2) : number;
    const goal = preference(person, 'goal') || 'healthy';
    this.goal = coach.programmes[goal];
    this.dose = doseFor(person, goal, this.turn);
    this.is_tired = this.day.feeling === 1 || !!this.day.slept_badly || wasTooMuch(person.days, date);
    this.share_of_week = lightWeekShare(person, date);
    this.is_easy = this.is_tired || this.share_of_week < 1;
    const sore = (this.day.sore_muscles ?? []).flatMap(muscle => [muscle, near[muscle] ?? muscle]);
    this.abilities = abilitiesOn(person, date, this.dose.reps, taken, sore, resting);
    this.possible = this.abilities.possible;
  }

  free(kind: Kind, muscle = ''): ExerciseFacts[] {
    return this.possible.filter(row => row.kind === kind && (!muscle || mainMuscles(row).includes(muscle)));
  }

  /** Another exercise for the same muscle, measured alike: the next one on the coach's page, else the best known. */
  like(facts: ExerciseFacts): ExerciseFacts | undefined {
    const alike = this.free(facts.kind, Object.keys(facts.muscles)[0]).filter(row => areAlike(row, facts));
    return in_order.slice(in_order.indexOf(facts) + 1).find(row => alike.includes(row)) ?? alike[0];
  }

  /** The best exercise for a place, maybe for one muscle. Who finds all of a kind too hard gets the easiest. */
  fill(place: coach.Place, muscle = ''): ExerciseFacts | undefined {
    const is_big = coach.big.includes(place);
    const isMeant = (row: ExerciseFacts) => !muscle || mainMuscles(row).includes(muscle);
    const steps = coach.places[place].map(step =>
      step.filter(row => this.possible.includes(row) && isMeant(row)),
    );
    const fine = steps.map(step => step.filter(this.abilities.isRight)).find(step => step.length > 0);
    // Only a big lift is tried by who can't do it yet, and nothing that is hard for most people.
    const isFair = (row: ExerciseFacts) =>
      (is_big && row.level === 1) || canDo(this.person, row.ex_id) !== false;
    const easiest = steps.map(step => step.filter(isFair)).findLast(step => step.length > 0);
    // A big lift stays, so that it can grow; with more variety it changes by the week, with less nothing does.
    const variety = preference(this.person, 'variation_level');
    const turn = is_big ? weekNumber(this.date) : this.turn;
    const stays = variety === '1' || (is_big && variety !== '4');
    return inTurn(fine ?? easiest ?? [], stays ? 0 : turn);
  }

  /**
   * The first of the places that there is time for, on short days also for a single set, in the order of a day. What is for
   * a wished muscle gets one set more, and a place that comes again another exercise.
   */
  lifts(places: coach.Place[], minutes: number, wish?: Wish): PlannedExercise[] {
    const by_difficulty = [-1, 0, 0, 1, 1][levelOf(this.person, 'difficulty_level') - 1] ?? 0;
    const by_feeling = this.day.feeling === 3 ? 1 : 0;
    const usual = Math.min(this.dose.sets, 1 + Math.round(minutes / 10)) + by_difficulty + by_feeling;
    const circuiting = preference(this.person, 'circuiting');
    const group_size = minutes < 8 && this.dose.reps > 6 ? 2 : (group_sizes[circuiting] ?? 1);
    const has_power = this.goal.focus === 'power' && minutes > 12;
    const volume = volumeOfDay(this.person, this.sessions_a_week, this.trainsInARow());
    const lifts: PlannedExercise[] = [];
    for (const [at, place] of places.entries()) {
      const is_again = places.indexOf(place) < at;
      const is_big = coach.big.includes(place);
      const muscle = wish?.places.includes(place) ? wish.muscle : '';
      // The first big lift is the one that grows, the second one is for the muscle.
      const wanted = is_again || !is_big ? muscle : '';
      const facts = place !== 'power' || has_power ? this.fill(place, wanted) : undefined;
      const isAlike = (each: PlannedExercise) => each.facts.movement === facts?.movement;
      if (!facts || (is_again ? !this.isWorthMore(facts) : lifts.some(isAlike))) continue;
      // Two exercises for a small muscle are better than all of its sets with one.
      const most =
        (is_big ? usual : Math.min(usual, Math.ceil(volume.of_muscle / 2))) + (muscle && !is_again ? 1 : 0);
      const fewest = minutes < (is_big ? 8 : 11) ? 1 : Math.min(2, most);
      const room = roomFor(facts, lifts, volume) + (wish && mainMuscles(facts).includes(wish.muscle) ? 1 : 0);
      if (room < fewest) continue;
      const lift = this.lift(place, facts, group_size);
      const fitting = fittingSets(lift, minutes - minutesOf(lifts));
      if (lifts.length > 0 && fitting < fewest) continue;
      lifts.push({ ...lift, sets: repeated(lift.sets[0]!, Math.max(1, Math.min(most, fitting, room))) });
    }
    for (const lift of lifts) {
      const is_due = isSetDue(this.person, this.date, lift.facts, lift.sets[0]!);
      const has_room =
        roomFor(lift.facts, lifts, volume) > 0 && fittingSets(lift, minutes - minutesOf(lifts)) > 0;
      if (is_due && has_room) lift.sets.push({ ...lift.sets[0]! });
    }
    const small = lifts.filter(({ facts }) => !big_lifts.has(facts));
    if (this.sessions_a_week >= limits.often.days) restLonger(small, minutes - minutesOf(lifts));
    this.ease(lifts);
    if (group_size === 1) for (const lift of lifts) lift.sets = this.withLighterSet(lift.facts, lift.sets);
    lifts.sort((a, b) => in_order.indexOf(a.facts) - in_order.indexOf(b.facts));
    return alternated(lifts, circuiting);
  }

  /** Whether it is hard enough to follow another exercise for the same. */
  private isWorthMore(facts: ExerciseFacts): boolean {
    return this.abilities.isRight(facts) && (facts.protocol_type === 'set_rep' || facts.level > 1);
  }

  trainsInARow(): boolean {
    return this.days.some(day => this.days.includes(day + 1));
  }

  /** Who is tired gets a set less of everything, and a lighter week has fewer in all; nothing else fills that time. */
  private ease(lifts: PlannedExercise[]): void {
    const share = this.share_of_week;
    let all = 0;
    for (const lift of lifts) {
      const before = all;
      all += lift.sets.length;
      const count = Math.round(share * all) - Math.round(share * before) - (this.is_tired ? 1 : 0);
      lift.sets = lift.sets.slice(0, Math.max(1, count));
    }
  }

  /** Before heavy sets comes a lighter one. */
  private withLighterSet(facts: ExerciseFacts, sets: SetEntry[]): SetEntry[] {
    const [first, ...others] = sets;
    const step = weightStep(isMetric(this.person));
    const lighter = Math.round((limits.lighter_set * Number(first!.weight)) / step) * step;
    const is_heavy =
      Number(first!.reps) <= limits.heavy_reps && lighter >= (emptyBar(this.person, facts) || 4 * step);
    return is_heavy && others.length > 1 ? [{ ...first!, weight: `${lighter}` }, ...others] : sets;
  }

  /** One set of an exercise, as the place, the goal and the exercise itself ask for. */
  private lift(place: coach.Place, facts: ExerciseFacts, group_size: number): PlannedExercise {
    const is_weighted = facts.protocol_type === 'set_rep';
    const is_big = coach.big.includes(place) && (is_weighted || facts.level >= 3);
    const is_fast = place === 'power' && !is_weighted;
    const reps = is_big ? this.dose.reps : Math.max(10, this.dose.reps);
    const rest = is_big ? this.dose.rest : Math.min(45, this.dose.rest);
    const set = is_fast
      ? { recorded: '0', reps: `${limits.fast_reps}` }
      : nextSet(this.person, this.date, facts, is_weighted ? reps : this.repsByBody(place, facts));
    // The others of a group work while one rests.
    const own_rest = 5 * Math.round(rest / group_size / 5);
    return this.planned(facts, place === 'power' ? 'dynamic' : modalityOf(reps), [set], own_rest);
  }

  /** How often somebody begins with what has no weight: what is hard only a few times. */
  private repsByBody(place: coach.Place, facts: ExerciseFacts): number {
    if (canDo(this.person, facts.ex_id) === false) return repetitionsOf(facts)[0];
    if (facts.level >= 3) return place === 'pull' ? 6 : 8;
    if (this.abilities.earned.has(facts) && facts.protocol_type !== 'set_rep_bands') return 8;
    return levelOf(this.person, 'experience_level') > 3 ? 15 : 12;
  }

  /** Moves first what the first exercises need; all of the body if there are none. */
  warmUp(main: PlannedExercise[], count: number, phase: Phase = 'warm_up'): PlannedExercise[] {
    const loaded = [...main.flatMap(({ facts }) => facts.joints.slice(0, 1)), 'trunk'];
    const regions_loaded = new Set(loaded.map(joint => regions[joint] ?? 'arms'));
    const needed: coach.Place[] = main.length > 0 ? [...regions_loaded] : ['legs', 'trunk', 'arms'];
    const wanted = Array.from({ length: count }, (_, at) => inTurn(needed, at)!);
    return wanted.flatMap(region => this.moved(phase, this.fill(region) ?? this.free('mobility')[0]));
  }

  /** For the muscles that have worked, and for one that a test has found wanting; then for any. */
  stretches(main: PlannedExercise[], count: number, phase: Phase = 'cool_down'): PlannedExercise[] {
    const [first, ...others] = main.flatMap(({ facts }) => Object.keys(facts.muscles));
    const weak = inTurn(weakMuscles(this.person, 'stretched'), this.turn) ?? first;
    const found: PlannedExercise[] = [];
    // The end of the workout needs some, too.
    const most = phase === 'main_workout' ? this.free('flexibility').length - 3 : count;
    for (const muscle of [...new Set([first, weak, ...others]), ...Array<undefined>(count)]) {
      const facts = inTurn(this.free('flexibility', muscle), this.turn);
      if (found.length < Math.min(count, most)) found.push(...this.moved(phase, facts));
    }
    return found;
  }

  /** Stretches that fill the rest of the main part. */
  longStretches(main: PlannedExercise[], minutes: number): PlannedExercise[] {
    return this.stretches(main, Math.round(minutes / 3.7), 'main_workout');
  }

  /** Two minutes of it, or three in the main part. */
  private moved(phase: Phase, facts?: ExerciseFacts): PlannedExercise[] {
    if (!facts) return [];
    const is_held = facts.protocol_type === 'isometric_hold';
    const set: SetEntry = is_held ? { duration: facts.two_sided ? '30' : '60' } : { reps: '10' };
    const sets = repeated({ ...set, recorded: '0' }, phase === 'main_workout' ? 3 : 2);
    return [{ ...this.planned(facts, is_held ? 'passive_stretch' : 'dynamic', sets), phase }];
  }

  /** Takes an exercise out of what is left for the day. */
  planned(facts: ExerciseFacts, effort: Modality, sets: SetEntry[], rest = 15): PlannedExercise {
    this.possible = this.possible.filter(row => row !== facts);
    const protocol_type = sets[0]!.active_rest ? 'cardio_intervals' : facts.protocol_type;
    return { facts, phase: 'main_workout', protocol_type, prescribed_mod: effort, rest, sets };
  }
}

/** How many sets of a lift there is time for; the last one may take a little longer. */
function fittingSets(lift: PlannedExercise, minutes: number): number {
  const a_set = minutesOf([{ ...lift, sets: lift.sets.slice(0, 1) }]) - minutes_between;
  return Math.floor((minutes - minutes_between) / a_set + 0.3);
}

/** Who has time left after all sets that are good for them rests longer between them. */
function restLonger(lifts: PlannedExercise[], minutes_left: number): void {
  const count = lifts.reduce((total, { sets }) => total + sets.length, 0);
  const longer = Math.max(0, Math.min(limits.often.longer_rest, (60 * minutes_left) / count));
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
