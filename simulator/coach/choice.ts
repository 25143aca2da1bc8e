import type { Exercise, Goal, Modality, Phase, SetEntry } from '../../protocol';
import { goalOf } from '../body';
import { weekNumber } from '../dates';
import { areAlike, type ExerciseFacts, type Kind, mainMuscles } from '../exercises';
import { canDo, mayTry } from '../fitness_tests';
import { longRunDay } from '../schedule';
import { type Day, isOn, levelOf, type Person, type Planner, preference } from '../world';
import { type Abilities, abilitiesFor } from './abilities';
import { soreOn } from './allowed';
import { cardioDays } from './cardio_week';
import { careFor } from './care';
import { wasTooMuch } from './history';
import * as coach from './programmes';
import { type Rhythm, rhythmOf } from './rhythm';
import { lightWeekShare } from './volume';

export interface PlannedExercise extends Pick<Exercise, 'protocol_type' | 'prescribed_mod' | 'rest'> {
  facts: ExerciseFacts;
  phase: Phase;
  sets: SetEntry[];
  /** Where its sets alternate with those of others, each is planned by itself: which one it is, and all of them. */
  round?: { at: number; whole: PlannedExercise };
}

/** A muscle to bring forward, and the places that train it. */
export interface Wish {
  muscle: string;
  places: coach.Place[];
}

/** How much more than usual the user does, by how hard they want it; a user who feels great does a step more. */
const efforts = [0.75, 1, 1.1, 1.2, 1.35, 1.5];
/** Instead of fewer repetitions. */
const gentle: coach.Dose = { sets: 3, reps: 10, rest: 90 };

export const inTurn = <Item>(items: Item[], turn: number): Item | undefined => items[turn % items.length];
export const repeated = (set: SetEntry, count: number) => Array.from({ length: count }, () => ({ ...set }));

/** How much the user does beside what is usual. */
export function effortOf(person: Person, { feeling }: Day = {}): number {
  return efforts[levelOf(person, 'difficulty_level') - (feeling === 3 ? 0 : 1)]!;
}

/** How much of a big lift the user does for a goal; a user who does more has shorter rests. */
export function doseFor(person: Person, goal: Goal, effort: number): coach.Dose {
  const { dose: usual } = coach.programmes[goal] ?? coach.programmes.healthy;
  const dose = usual.reps < gentle.reps && !careFor(person).lifts_heavily ? gentle : usual;
  return { ...dose, rest: 5 * Math.round(dose.rest / Math.max(1, effort) / 5) };
}

/** What exercises a day can have; the same person and date always lead to the same ones. */
export class Choice {
  readonly day: Day;
  readonly goal: coach.Programme;
  readonly dose: coach.Dose;
  /** Whether all of it was too much the last times: of what has no weight that could be less, they get the easiest. */
  readonly is_overtaxed: boolean;
  readonly is_tired: boolean;
  readonly effort: number;
  /** What is left of the usual sets in a lighter week, and for a user who wants it easier. */
  readonly share_of_sets: number;
  /** Whether the day has fewer sets than usual. */
  readonly is_easy: boolean;
  readonly abilities: Abilities;
  /** Muscles that have worked on the day before. */
  readonly resting: string[] = [];

  constructor(
    readonly person: Planner,
    readonly date: string,
    taken: number[] = [],
    readonly rhythm: Rhythm = rhythmOf(person, date),
  ) {
    this.day = person.days[rhythm.done_on] ?? {};
    const needs_runs = !!longRunDay(person) && !isOn(person, 'exclude_endurance');
    // Where no cardio is possible, there is no race to train for.
    const lacks_runs = needs_runs && cardioDays({ ...person, days: {} }, date).length === 0;
    const goal = goalOf(person);
    this.goal = coach.programmes[lacks_runs ? 'healthy' : goal];
    this.effort = effortOf(person, this.day);
    this.dose = doseFor(person, goal, this.effort);
    this.is_overtaxed = wasTooMuch(person.days, date);
    this.is_tired = this.day.feeling === 1 || !!this.day.slept_badly || this.is_overtaxed;
    this.share_of_sets = lightWeekShare(person, date) * Math.min(1, this.effort);
    this.is_easy = this.is_tired || this.share_of_sets < 1;
    const sore_muscles = soreOn(this.day);
    this.abilities = abilitiesFor({ person, date, reps: this.dose.reps, left_out: taken, sore_muscles });
  }

  /** The same without what is planned already. */
  without(planned: Pick<PlannedExercise, 'facts'>[]): Choice {
    const possible = this.abilities.possible.filter(row => planned.every(({ facts }) => facts !== row));
    return Object.assign(Object.create(this) as Choice, { abilities: { ...this.abilities, possible } });
  }

  /** The same while muscles rest from lifts; they may still go for a run. */
  whileResting(resting: string[]): Choice {
    const lifts = resting.flatMap(muscle => this.free('strength', muscle));
    return Object.assign(this.without(lifts.map(facts => ({ facts }))), { resting });
  }

  /** All of one kind, maybe for one muscle. */
  free(kind: Kind, muscle = ''): ExerciseFacts[] {
    const { possible } = this.abilities;
    return possible.filter(row => row.kind === kind && (!muscle || mainMuscles(row).includes(muscle)));
  }

  /** Another one, if possible for the same muscle, measured alike and no harder: the next on the coach's page, else the best known. */
  like(facts: ExerciseFacts): ExerciseFacts | undefined {
    const choices = [...Object.keys(facts.muscles), ''].flatMap(muscle => {
      const fine = this.free(facts.kind, muscle).filter(this.abilities.isRight);
      const no_harder = fine.filter(row => row.level <= facts.level);
      const alike = no_harder.filter(row => areAlike(row, facts));
      return facts.kind === 'strength' ? [alike, no_harder, fine] : [alike];
    });
    const best = choices.find(rows => rows.length > 0) ?? [];
    const later = coach.in_order.slice(coach.in_order.indexOf(facts) + 1);
    return later.find(row => best.includes(row)) ?? best[0];
  }

  /** The best exercise for a place, maybe for one muscle; the easiest, or nothing, for users who find all of a kind too hard. */
  fill(place: coach.Place, muscle = ''): ExerciseFacts | undefined {
    const { isRight, stillGrowing, possible } = this.abilities;
    const isOpen = (row: ExerciseFacts) => possible.includes(row) && this.isMeantFor(row, muscle);
    const steps = coach.places[place].map(step => step.filter(isOpen));
    const stepsOf = (isFine: (row: ExerciseFacts) => boolean) =>
      steps.map(step => step.filter(isFine)).filter(step => step.length > 0);

    const right = stepsOf(isRight);
    const of_body = right.filter(([row]) => row!.protocol_type === 'set_rep_bw');
    const fine = this.is_overtaxed && of_body[0] === right[0] ? of_body.at(-1) : right[0];
    const is_big = coach.big.includes(place);
    const tried = coach.only_if_right.includes(place)
      ? undefined
      : stepsOf(row => this.isFair(row, is_big)).at(-1);
    return this.asChosen(inTurn(stillGrowing(fine ?? tried ?? []).slice(0, 2), this.turnFor(is_big)));
  }

  /** An exercise, or what the person always puts in its place. */
  asChosen(row?: ExerciseFacts, among = this.abilities.possible): ExerciseFacts | undefined {
    return among.find(({ ex_id }) => ex_id === this.person.in_place_of?.[row?.ex_id ?? 0]) ?? row;
  }

  /** What has become due after easier ones may be for a muscle beside others. */
  private isMeantFor(row: ExerciseFacts, muscle: string): boolean {
    const muscles = this.abilities.earned.has(row) ? Object.keys(row.muscles) : mainMuscles(row);
    return !muscle || muscles.includes(muscle);
  }

  /** Of big lifts people also try what they can't do yet, if it is easy for most. */
  private isFair({ ex_id, level }: ExerciseFacts, is_big: boolean): boolean {
    return canDo(this.person, ex_id) !== false || (is_big && (level === 1 || mayTry(this.person, ex_id)));
  }

  /** A big lift stays, so that it can grow; with more variety it changes by the week, with less nothing does. */
  private turnFor(is_big: boolean): number {
    const variety = preference(this.person, 'variation_level');
    if (variety === '1' || (is_big && variety !== '4')) return 0;
    const { turn, rests_between } = this.rhythm;
    // What comes once in a round of four workouts would always be the same.
    return is_big ? weekNumber(this.date) : turn + (rests_between ? Math.floor(turn / 4) : 0);
  }

  planned(facts: ExerciseFacts, effort: Modality, sets: SetEntry[], rest = 15): PlannedExercise {
    const protocol_type = sets[0]!.active_rest ? 'cardio_intervals' : facts.protocol_type;
    return { facts, phase: 'main_workout', protocol_type, prescribed_mod: effort, rest, sets };
  }
}
