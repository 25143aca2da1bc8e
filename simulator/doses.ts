import type { Exercise, Modality, SetEntry } from '../protocol';
import { bodyOf } from './body';
import { daysBetween } from './dates';
import { type ExerciseFacts, exerciseCalled, firstLoad, mainMuscles } from './exercises';
import { experienceOn, isRecorded, lastTimes, longestBreak } from './history';
import { isMetric, levelOf, type Person, type Planner, preference } from './world';

/** Kilometres in an hour of who has some experience; other cardio leads nowhere. */
const speeds: Record<string, number> = { run: 9, walk: 5.2, cycle: 19, elliptical: 8, rower: 8.5, swim: 2 };
/** What is left at an age of the strength of the best years; the first line that the age is up to holds. */
const strength_by_age = [
  [17, 0.8],
  [50, 1],
  [60, 0.85],
  [70, 0.75],
  [80, 0.65],
  [120, 0.55],
] as const;
/** How much less than a man of her weight a woman lifts at first: arms differ more than backs and legs. */
const women_lift: Record<string, number> = {
  chest: 0.58,
  deltoids: 0.58,
  triceps: 0.58,
  biceps: 0.6,
  latissimus_dorsi: 0.75,
};
const women_lift_else = 0.82;
/** After so many days without training, so much of what was done before is enough to begin with. */
const kept_after_break = [
  [70, 0.65],
  [42, 0.75],
  [21, 0.85],
  [10, 0.92],
] as const;
/** The stronger somebody is, beside a beginner of the same body, the more days they stay at a weight before it grows. */
const days_before_growth = [
  [1.25, 0],
  [1.5, 6],
  [1.8, 10],
  [2.2, 14],
  [Infinity, 20],
] as const;
/** What is lifted with nothing but the body comes no more often than that, nor is it held for more seconds. */
export const most_without_weight = { reps: 20, hard_reps: 12, duration: 60 };
/** A maximum that somebody has told says what else they can lift with the same muscles. */
const told_maxima: { test: `${number}`; like: ExerciseFacts; muscles: string[]; with_body?: true }[] = [
  { test: '161', like: exerciseCalled('Barbell Bench Press'), muscles: ['chest', 'deltoids', 'triceps'] },
  {
    test: '195',
    like: exerciseCalled('Wide-Grip Lat Pulldown'),
    muscles: ['latissimus_dorsi'],
    with_body: true,
  },
];
const pound = 0.45359237;

/** The least that a weight can change by, in kilograms or pounds. */
export const weightStep = (metric: boolean): number => (metric ? 2.5 : 5);

/** What sets of so many repetitions train. */
export function effortOf(reps: number): Modality {
  return reps <= 6 ? 'strength' : reps <= 10 ? 'controlled_range' : 'strength_endurance';
}

/** What was done on a day, and how much of it is enough after the time that has gone by. */
interface Earlier {
  sets: SetEntry[];
  kept: number;
  is_done: boolean;
}

/** The last time; where sets of few and of many repetitions take turns, the last time of that kind. */
function earlier(
  person: Planner,
  date: string,
  { ex_id }: ExerciseFacts,
  effort?: Modality,
): Earlier | undefined {
  const recent = lastTimes(person.days, ex_id, date, 4);
  const latest = recent.find(({ exercises }) => exercises[0]!.prescribed_mod === effort) ?? recent[0];
  if (!latest) return undefined;
  const pause = longestBreak(person.days, latest.date, date);
  const sets = workingSets(latest.exercises);
  const was_too_much = !!person.days[latest.date]!.maxed_out?.includes(ex_id);
  // Where other sets followed, they have become easier at once.
  const from = was_too_much && sets.length === 1 ? 0.92 : 1;
  const kept = kept_after_break.find(([days]) => pause >= days)?.[1] ?? from;
  return { sets, kept, is_done: !was_too_much && sets.every(isRecorded) };
}

/** All sets but the lighter ones at the beginning. */
function workingSets(exercises: Exercise[]): SetEntry[] {
  const sets = exercises.flatMap(each => Object.values(each.protocol));
  const isLighter = (set: SetEntry, at: number) => Number(set.weight) < 0.8 * Number(sets[at + 1]?.weight);
  return sets.slice(sets.findIndex((set, at) => !isLighter(set, at)));
}

/** A set as it comes next: if all of the last time was done, with more repetitions, and then with more weight. */
export function nextSet(person: Planner, date: string, facts: ExerciseFacts, reps: number): SetEntry {
  const last = earlier(person, date, facts, effortOf(reps));
  if (facts.protocol_type === 'set_rep') return nextLift(person, date, facts, reps, last);
  const most = most_without_weight;
  if (facts.protocol_type !== 'isometric_hold') {
    const top = facts.level >= 3 ? most.hard_reps : most.reps;
    return { recorded: '0', reps: `${grown('reps', reps, 1, top, last)}` };
  }
  const first = 20 + 5 * levelOf(person, 'experience_level');
  return { recorded: '0', duration: `${grown('duration', first, 5, most.duration, last)}` };
}

/** What to begin with, or the least of the last time, and a step more if no set was left out. */
function grown(name: string, first: number, step: number, most: number, last?: Earlier): number {
  const done = last?.sets.filter(isRecorded).map(set => Number(set[name]) || 0) ?? [];
  if (!last || done.length === 0) return first;
  const least = Math.min(...done);
  if (last.kept < 1) return Math.max(step, step * Math.floor((least * last.kept) / step));
  return Math.min(most, least + (last.is_done ? step : 0));
}

function nextLift(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  reps: number,
  last?: Earlier,
): SetEntry {
  const step = weightStep(isMetric(person));
  const done = last?.sets.filter(isRecorded) ?? [];
  // Who has done only the lighter sets tries the others again.
  const weight = Number((done.at(-1) ?? last?.sets[0])?.weight);
  // Somebody may have a lighter bar.
  const lightest = Math.min(emptyBar(person, facts) || step, weight || Infinity);
  const rounded = (wanted: number) => Math.max(lightest, Math.round(wanted / step) * step);
  const setOf = (times: number, load: number) => ({ recorded: '0', reps: `${times}`, weight: `${load}` });
  if (!last || !weight)
    return setOf(reps, rounded(firstWeight(person, facts, reps, experienceOn(person, date))));
  const least = Math.min(...(done.length > 0 ? done : last.sets).map(set => Number(set.reps) || reps));
  const as_hard = (weight * (30 + least)) / (30 + reps);
  if (last.kept < 1) return setOf(reps, rounded(last.kept * as_hard));
  if (least < 0.75 * reps) return setOf(reps, rounded(as_hard));
  // The lighter the weight and the more experienced the person, the more repetitions it takes to be ready for the next.
  const more = Math.max((reps * step) / weight, levelOf(person, 'experience_level') / 2 - 1);
  const ready = Math.round(reps + Math.min(more, reps / 2));
  const grows = last.is_done && hasSettled(person, date, facts, weight, least);
  if (grows && least >= ready)
    return setOf(reps, Math.max(rounded(weight + step), least > ready ? rounded(as_hard) : 0));
  if (least > ready) return setOf(reps, rounded(as_hard));
  return setOf(Math.max(reps, least + (grows ? 1 : 0)), weight);
}

/** Whether something has been done for so long, as hard as the last time, that it is time for more. */
function hasSettled(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  weight: number,
  reps: number,
): boolean {
  // Small weights have come far by a single step.
  const strength = (weight - weightStep(isMetric(person)) / 2) / usualWeight(person, facts, reps, 1);
  const wanted = days_before_growth.find(([most]) => strength <= most)![1];
  const isAsHard = (set: SetEntry) =>
    isRecorded(set) && Number(set.weight) * (30 + Number(set.reps)) > 0.99 * weight * (30 + reps);
  const times = lastTimes(person.days, facts.ex_id, date, 10);
  const easier = times.findIndex(({ exercises }) => !workingSets(exercises).every(isAsHard));
  const first = times.at(easier - 1);
  return easier !== 0 && !!first && daysBetween(first.date, date) >= wanted;
}

/** What to begin with, by body, sex, age and experience, and by a maximum that was told. */
export function firstWeight(
  person: Person,
  facts: ExerciseFacts,
  reps: number,
  experience = levelOf(person, 'experience_level'),
): number {
  const usual = (each: ExerciseFacts, times: number) => usualWeight(person, each, times, experience);
  const told = told_maxima.find(
    ({ test, muscles }) => muscles.includes(mainMuscles(facts)[0]!) && Number(preference(person, test)) > 0,
  );
  if (!told) return usual(facts, reps);
  const lifted = Number(preference(person, told.test)) + (told.with_body ? bodyWeight(person) : 0);
  // The other exercises are new, so that a tenth less is enough.
  return 0.9 * usual(facts, reps) * (lifted / usual(told.like, 1));
}

/** What somebody of that body, sex, age and experience lifts so many times. */
function usualWeight(person: Person, facts: ExerciseFacts, reps: number, experience: number): number {
  const { age, is_woman, lifting_mass } = bodyOf(person);
  const by_experience = [1, 1.25, 1.8, 2.2, 2.6][experience - 1]!;
  const by_sex = is_woman ? (women_lift[mainMuscles(facts)[0]!] ?? women_lift_else) : 1;
  const by_age = strength_by_age.find(([most]) => age <= most)![1];
  const kilograms = (lifting_mass * firstLoad(facts) * by_experience * by_sex * by_age * 32) / (30 + reps);
  return isMetric(person) ? kilograms : kilograms / pound;
}

/** In kilograms or pounds. */
function bodyWeight(person: Person): number {
  return (Number(preference(person, 'weight')) || 165) * (isMetric(person) ? pound : 1);
}

/** What a long bar weighs without plates; others come in every weight. */
export function emptyBar(person: Person, { equipment, movement }: ExerciseFacts): number {
  const is_long = equipment.includes(1) && !['curl', 'triceps_extension'].includes(movement);
  return is_long ? (isMetric(person) ? 20 : 45) : 0;
}

/** So many minutes of cardio, a little faster than the last time, or as fast as experience and age let expect. */
export function cardioSet(person: Planner, date: string, facts: ExerciseFacts, minutes: number): SetEntry {
  const last = earlier(person, date, facts);
  const experience = levelOf(person, 'experience_level');
  const { age, mass_index } = bodyOf(person);
  // Who is new to running walks in between: the runs get longer and the walks shorter, until they run all the way.
  const is_new = experience === 1 || age > 60 || mass_index > 30;
  const walk = facts.movement === 'run' && is_new ? walkBetween(last) : 0;
  if (walk >= 30) {
    return { active_rest: `${walk}`, recorded: '0', time: `${grown('time', 60, 15, 600, last)}` };
  }
  const set: SetEntry = { recorded: '0', time: String(minutes) };
  const speed = speeds[facts.movement];
  if (!speed) return set;
  const by_age = age > 50 ? 0.88 : 1;
  const expected = (speed * (0.79 + 0.07 * experience) * by_age) / (isMetric(person) ? 60 : 96.56);
  const [before] = last?.sets ?? [];
  const pace = Number(before?.distance) / Number(before?.time) || expected;
  const as_fast = minutes * pace * (last?.kept ?? 1);
  const is_ready = last?.is_done && last.kept === 1 && pace < 1.2 * expected;
  return { ...set, distance: (as_fast + (is_ready ? 0.1 : 0)).toFixed(1) };
}

/** Seconds of walking after each run; after a break they are longer again. */
function walkBetween(last?: Earlier): number {
  const before = last?.sets.findLast(isRecorded)?.active_rest;
  if (!last) return 90;
  if (!before) return 0;
  return Number(before) + (last.kept < 1 ? 30 : last.is_done ? -5 : 0);
}
