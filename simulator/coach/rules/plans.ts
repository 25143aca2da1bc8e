import type { Exercise } from '../../../protocol';
import { addDays, daysBetween } from '../../dates';
import { exercisesOf } from '../../day';
import { type ExerciseFacts, findExercise } from '../../exercises';
import type { Account } from '../../world';
import { type Pattern, patternOf } from './patterns';
import { accountOf, type Who } from './people';

/** A planned exercise as a coach reads it. */
export interface Entry {
  record: Exercise;
  facts: ExerciseFacts;
  name: string;
  pattern: Pattern;
  sets: number;
  /** 0 for what is held, and for cardio. */
  reps: number;
  /** In kilograms, after lighter sets; 0 without one. */
  weight: number;
  /** Of a band, in kilograms; 0 without one. */
  tension: number;
  /** All sets with their rests. */
  minutes: number;
}

/** Exercises by what they are there for. */
interface Parts {
  all: Entry[];
  warm_up: Entry[];
  main: Entry[];
  /** What trains strength in the main part, and what trains the heart. */
  lifts: Entry[];
  cardio: Entry[];
  cool_down: Entry[];
}

export interface Workout extends Parts {
  date: string;
}

/** Workouts with the exercises of all of them. */
export interface Period extends Parts {
  workouts: Workout[];
}

/** The fortnight after the sign-up. */
export interface Plan extends Period {
  who: Who;
  account: Account;
  weeks: [Period, Period];
  /** What they find when they have just signed up: on a Sunday, when few of them train. */
  first: Workout;
}

export const sign_up_day = '2026-01-04';
export const first_monday = '2026-01-05';
export const second_monday = '2026-01-12';

export function planOf(who: Who): Plan {
  const account = accountOf(who, sign_up_day);
  const first = workoutOn(account, sign_up_day);
  account.today = first_monday;
  const weeks: Plan['weeks'] = [weekFrom(account, first_monday), weekFrom(account, second_monday)];
  return { who, account, first, weeks, ...together(weeks.flatMap(week => week.workouts)) };
}

/** The workouts of seven days; days off are left out. */
export function weekFrom(account: Account, monday: string): Period {
  const days = [0, 1, 2, 3, 4, 5, 6].map(days => workoutOn(account, addDays(monday, days)));
  return together(days.filter(({ all }) => all.length > 0));
}

/** Whether a day only has moves and a little cardio, or stretches, between hard ones. */
export function isEasy({ main, lifts }: Workout): boolean {
  return lifts.length === 0 && ['mobility', 'flexibility'].includes(main[0]?.facts.kind ?? '');
}

export function workoutOn(account: Account, date: string): Workout {
  return { date, ...partsOf(exercisesOf(account, date).map(entryOf)) };
}

/** The sets are done: all of each exercise, the first half of them, or only the first. Half of a single one is every other day. */
export type Diligence = 'all' | 'half' | 'first';

export function finish(account: Account, { date, all }: Workout, diligence: Diligence = 'all'): void {
  const exercises = all.map(({ record }) => {
    const { protocol, tot_inst } = record;
    const half = tot_inst > 1 ? Math.floor(tot_inst / 2) : daysBetween(sign_up_day, date) % 2;
    const done = { all: tot_inst, half, first: 1 }[diligence];
    const sets = Object.entries(protocol).map(([number, set]) => [
      number,
      { ...set, recorded: Number(number) <= done ? '1' : '0' },
    ]);
    return { ...record, protocol: Object.fromEntries(sets) };
  });
  account.days[date] = { exercises, completed: true };
}

export function together(workouts: Workout[]): Period {
  return { workouts, ...partsOf(workouts.flatMap(({ all }) => all)) };
}

function partsOf(all: Entry[]): Parts {
  const inPhase = (phase: string) => all.filter(each => each.record.ex_phase_class === phase);
  const main = inPhase('main_workout');
  return {
    all,
    warm_up: inPhase('warm_up'),
    main,
    lifts: main.filter(each => each.pattern !== 'cardio' && each.pattern !== 'stretch' && !isLoosening(each)),
    cardio: main.filter(({ pattern }) => pattern === 'cardio'),
    cool_down: inPhase('cool_down'),
  };
}

/** Moves as in a warm-up, on days that have nothing else. */
function isLoosening({ facts, record }: Entry): boolean {
  return facts.kind === 'mobility' && record.prescribed_mod === 'mobility';
}

function entryOf(record: Exercise): Entry {
  const facts = findExercise(record.ex_id)!;
  const { reps, tension } = record.protocol['1']!;
  const weights = Object.values(record.protocol).map(set => Number(set.weight ?? 0));
  return {
    record,
    facts,
    name: record.ex_name,
    pattern: patternOf(facts),
    sets: record.tot_inst,
    reps: Number(reps ?? 0),
    weight: Math.max(...weights),
    tension: Number(tension ?? 0),
    minutes: minutesOf(record, facts),
  };
}

/** A repetition takes three seconds, a heavy one four. */
function minutesOf(record: Exercise, { two_sided, movement }: ExerciseFacts): number {
  const { tot_inst, protocol_type, prescribed_mod, rest } = record;
  const { time, active_rest, duration, reps } = record.protocol['1']!;
  if (protocol_type === 'cardio_intervals') return (tot_inst * (Number(time) + Number(active_rest))) / 60;
  if (time) return tot_inst * Number(time);
  const work = duration ? Number(duration) : Number(reps) * (prescribed_mod === 'strength' ? 4 : 3);
  return (tot_inst * (work * (two_sided || movement === 'lunge' ? 2 : 1) + rest)) / 60;
}
