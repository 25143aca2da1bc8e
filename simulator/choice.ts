import type { Exercise, Goal, Modality, Phase, SetEntry } from '../protocol';
import { type Abilities, abilitiesOn } from './abilities';
import { bodyOf } from './body';
import { cardioDays } from './cardio_week';
import { addDays, weekdayIndex, weekNumber } from './dates';
import { areAlike, type ExerciseFacts, type Kind, mainMuscles } from './exercises';
import { canDo, mayTry, weakMuscles } from './fitness_tests';
import { wasTooMuch } from './history';
import * as limits from './limits';
import { weekdays } from './preferences';
import * as coach from './programmes';
import { trainingDays } from './schedule';
import { lightWeekShare } from './volume';
import { type Day, type Person, type Planner, preference } from './world';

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

/** What hurts as well when a muscle is sore. */
const near: Record<string, string> = { lower_back: 'low_back', rotator_cuff: 'deltoids', shins: 'calves' };
const regions: Record<string, coach.Place> = { hip: 'legs', knee: 'legs', ankle: 'legs', trunk: 'trunk' };
/** The exercises of the coach's page in the order of a day. */
export const in_order = Object.values(coach.places).flat(2);

export const inTurn = <Item>(items: Item[], turn: number): Item | undefined => items[turn % items.length];
export const repeated = (set: SetEntry, count: number) => Array.from({ length: count }, () => ({ ...set }));

/** How much of a big lift somebody does for a goal, as it takes turns. */
export function doseFor(person: Person, goal: Goal, turn = 0): coach.Dose {
  const dose = inTurn((coach.programmes[goal] ?? coach.programmes.healthy).doses, turn)!;
  const { age } = bodyOf(person);
  const is_gentle = age < limits.gentle.from_age || age > limits.gentle.to_age;
  return is_gentle && dose.reps < limits.gentle.reps ? limits.gentle : dose;
}

const a_minute: SetEntry = { duration: '60', recorded: '0' };

/** Picks exercises for one day, each once; the same person and date always lead to the same ones. */
export class Choice {
  readonly day: Day;
  readonly days: number[];
  /** Those of them that have nothing but cardio. */
  readonly cardio_days: number[];
  readonly goal: coach.Programme;
  /** Whether the day has fewer sets than usual. */
  readonly is_easy: boolean;
  readonly is_tired: boolean;
  /** Whether all of it was too much the last times: of what has no weight that could be less, they get the easiest. */
  readonly is_overtaxed: boolean;
  /** How many workouts a week have more than cardio. */
  readonly sessions_a_week: number;
  /** The number of the workout, counted through all weeks: what takes turns is chosen by it. */
  readonly turn: number;
  /** Who has found all of it too much for a fortnight only moves on every second one of days in a row. */
  readonly is_for_recovery: boolean;
  /** What is left of the sets in a week that is to be lighter. */
  readonly share_of_week: number;
  readonly dose: coach.Dose;
  /** Where it can't take turns. */
  readonly usual_dose: coach.Dose;
  readonly abilities: Abilities;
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
    this.cardio_days = cardioDays(person, date);
    const counted = this.days.filter(weekday => !this.cardio_days.includes(weekday));
    this.sessions_a_week = counted.length;
    const earlier = counted.filter(weekday => weekday < today).length;
    // Who trains on a day off doesn't do the next workout in advance.
    const number = weekNumber(date) * counted.length + earlier + (counted.includes(today) ? 0 : 1);
    this.is_overtaxed = wasTooMuch(person.days, date);
    const has_recovery =
      this.is_overtaxed && wasTooMuch(person.days, addDays(date, -14)) && this.trainsInARow();
    // A day for cardio has it every other week.
    const is_second = (counted.includes(today) ? number : weekNumber(date)) % 2 === 1;
    this.is_for_recovery = has_recovery && is_second;
    this.turn = has_recovery ? Math.floor(number / 2) : number;
    const goal = preference(person, 'goal') || 'healthy';
    this.goal = coach.programmes[goal];
    this.dose = doseFor(person, goal, this.turn);
    this.usual_dose = doseFor(person, goal);
    this.is_tired = this.day.feeling === 1 || !!this.day.slept_badly || this.is_overtaxed;
    this.share_of_week = lightWeekShare(person, date);
    this.is_easy = this.is_tired || this.share_of_week < 1;
    const sore = (this.day.sore_muscles ?? []).flatMap(muscle => [muscle, near[muscle] ?? muscle]);
    this.abilities = abilitiesOn(person, date, this.dose.reps, taken, sore, resting);
    this.possible = this.abilities.possible;
  }

  /** What is left for the day of one kind, maybe for one muscle. */
  free(kind: Kind, muscle = ''): ExerciseFacts[] {
    return this.possible.filter(row => row.kind === kind && (!muscle || mainMuscles(row).includes(muscle)));
  }

  /** Another exercise for the same muscle, measured alike: the next one on the coach's page, else the best known. */
  like(facts: ExerciseFacts): ExerciseFacts | undefined {
    const alike = this.free(facts.kind, Object.keys(facts.muscles)[0]).filter(row => areAlike(row, facts));
    return in_order.slice(in_order.indexOf(facts) + 1).find(row => alike.includes(row)) ?? alike[0];
  }

  /** The best exercise for a place, maybe for one muscle. Who finds all of a kind too hard gets the easiest, or nothing. */
  fill(place: coach.Place, muscle = ''): ExerciseFacts | undefined {
    const is_big = coach.big.includes(place);
    // What has become due after easier ones may be for it beside others.
    const isMeant = (row: ExerciseFacts) =>
      !muscle ||
      mainMuscles(row).includes(muscle) ||
      (this.abilities.earned.has(row) && muscle in row.muscles);
    const steps = coach.places[place].map(step =>
      step.filter(row => this.possible.includes(row) && isMeant(row)),
    );
    const right = steps.map(step => step.filter(this.abilities.isRight)).filter(step => step.length > 0);
    const of_body = right.filter(([row]) => row!.protocol_type === 'set_rep_bw');
    const fine = this.is_overtaxed && of_body[0] === right[0] ? of_body.at(-1) : right[0];
    // Of big lifts people also try what they can't do yet, if it is easy for most.
    const isFair = (row: ExerciseFacts) =>
      (is_big && (row.level === 1 || mayTry(this.person, row.ex_id))) ||
      canDo(this.person, row.ex_id) !== false;
    const easiest = steps.map(step => step.filter(isFair)).findLast(step => step.length > 0);
    // A big lift stays, so that it can grow; with more variety it changes by the week, with less nothing does.
    const variety = preference(this.person, 'variation_level');
    const turn = is_big ? weekNumber(this.date) : this.turn;
    const stays = variety === '1' || (is_big && variety !== '4');
    const tried = coach.only_if_right.includes(place) ? undefined : easiest;
    return inTurn(this.abilities.stillGrowing(fine ?? tried ?? []).slice(0, 2), stays ? 0 : turn);
  }

  /** Whether there are days of lifts without another one between them. */
  trainsInARow(): boolean {
    return this.days.some(day => this.isInARow(day));
  }

  /** Whether a day of lifts comes before or after another one. */
  isInARow(day = weekdayIndex(this.date)): boolean {
    const lift_days = this.days.filter(each => !this.cardio_days.includes(each));
    return lift_days.includes(day) && (lift_days.includes(day - 1) || lift_days.includes(day + 1));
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

  /** Stretches that fill the rest of the main part; where that is long, longer ones in place of many. */
  longStretches(main: PlannedExercise[], minutes: number): PlannedExercise[] {
    const are_long = minutes > 22;
    const found = this.stretches(main, Math.round(minutes / (are_long ? 6 : 3.7)), 'main_workout');
    return are_long ? found.map(each => ({ ...each, sets: repeated(a_minute, 3) })) : found;
  }

  /** Two minutes of it, or three in the main part. */
  private moved(phase: Phase, facts?: ExerciseFacts): PlannedExercise[] {
    if (!facts) return [];
    const is_held = facts.protocol_type === 'isometric_hold';
    const set: SetEntry = is_held ? { duration: facts.two_sided ? '30' : '60' } : { reps: '10' };
    const sets = repeated({ ...set, recorded: '0' }, phase === 'main_workout' ? 3 : 2);
    return [{ ...this.planned(facts, is_held ? 'passive_stretch' : 'mobility', sets), phase }];
  }

  /** Takes an exercise out of what is left for the day. */
  planned(facts: ExerciseFacts, effort: Modality, sets: SetEntry[], rest = 15): PlannedExercise {
    this.possible = this.possible.filter(row => row !== facts);
    const protocol_type = sets[0]!.active_rest ? 'cardio_intervals' : facts.protocol_type;
    return { facts, phase: 'main_workout', protocol_type, prescribed_mod: effort, rest, sets };
  }
}
