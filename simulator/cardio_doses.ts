import type { Modality, SetEntry } from '../protocol';
import { bodyOf } from './body';
import { cardioShare } from './cardio_share';
import { daysBetween } from './dates';
import { keptAfter, long_break } from './earlier';
import { type ExerciseFacts, exerciseCalled, exercises } from './exercises';
import {
  isRecorded,
  lastTimes,
  longestBreak,
  returnAfter,
  type Time,
  trainedDays,
  wasTooMuch,
} from './history';
import { isNewRunner, isShortestRun, nextRound, runsAndWalks, shortest_rounds } from './runs_and_walks';
import { isMetric, isOn, levelOf, type Planner } from './world';

/** Kilometres in an hour of who has some experience; other cardio leads nowhere. */
const speeds: Record<string, number> = { run: 9, cycle: 19, elliptical: 8, rower: 8.5, swim: 2 };
/** Everybody can walk: how fast depends on the length of their legs, and a little on high age and weight. */
const walking = { speed_by_metre: 3.1, age: 65, mass_index: 35, slower: 0.9, faster: 1.06 };
/**
 * Each time is a little faster than the last ones together, and more so below what one would expect, up to a limit. Where the
 * ways are too short to tell, each week is.
 */
const faster = { below: 1.03, above: 1.01, by_week: 0.005, most: 1.15 };
/** What was too much is slower the next time, down to so much of what one would expect. */
const slower = { share: 0.95, least: 0.85 };
/** So many ways tell how fast somebody is, from so many kilometres on. */
const ways_together = 10;
const long_way = 1.5;
/** What marks hard pieces: they say nothing about how long or how fast somebody goes on. */
export const hard_efforts = {
  sprint: 'below_maximum_effort_anaerobic',
  brisk: 'challenging_aerobic',
} satisfies Record<string, Modality>;
const six_weeks = 42;
export const running = exerciseCalled('Running');
const all_cardio = exercises.filter(({ kind }) => kind === 'cardio').map(({ ex_id }) => ex_id);
const joints_of_legs = ['hips', 'knees', 'ankles'] as const;
/** The most minutes of what nobody does for long, at first and ever. */
export const longest_minutes: Record<string, [number, number]> = {
  box: [15, 30],
  jump_rope: [10, 10],
  jumping_jack: [5, 5],
  stairs: [15, 30],
};
/** The minutes of a first run by experience. */
const first_runs = [25, 25, 30, 40, 50];
/** Those of a first walk or ride, for who is new, old or heavy, or spares a joint of the legs. */
const first_walk = 30;
const growth = 1.1;

/** So many minutes of cardio, a little faster than the last times, or as fast as experience and age let expect. */
export function cardioSet(person: Planner, date: string, facts: ExerciseFacts, minutes: number): SetEntry {
  const times = sinceLongBreak(person, steadyTimes(person, date, facts));
  // Who has trained meanwhile wasn't away.
  const days_off = times[0] ? longestBreak(person.days, times[0].date, date) : 0;
  const was_too_much = !!times[0] && wasCardioTooMuch(person, times[0]);
  const was_away = days_off >= long_break;
  if (facts.movement === 'run') {
    const begins_anew = days_off >= six_weeks;
    const is_overtaxed = was_too_much && wasTooMuch(person.days, date);
    const since = { was_away, was_too_much, begins_anew, is_overtaxed };
    const pieces = runsAndWalks(person, times.map(setsOf), since);
    if (pieces) return pieces;
  }
  if (facts.movement === 'box' && minutes >= shortest_rounds)
    return nextRound(times.map(setsOf), { was_away, was_too_much });
  const set: SetEntry = { recorded: '0', time: String(minutes) };
  const speed = speedOf(person, facts);
  if (!speed) return set;
  const expected = speed / (isMetric(person) ? 60 : 96.56);
  const known = paceOf(times);
  const pace = known ?? expected;
  if (was_too_much) {
    const eased = Math.max(slower.share * pace, slower.least * expected);
    return withDistance(set, Math.min(pace, eased), date);
  }
  if (was_away) {
    // Less is lost of speed than of strength, and nothing of what one would expect at first.
    const kept = Math.max(Math.sqrt(keptAfter(days_off)) * pace, expected);
    return withDistance(set, Math.min(pace, kept), date);
  }
  const grown = known
    ? Math.max(faster.above * pace, Math.min(faster.below * pace, expected))
    : (1 + faster.by_week * weeksOfTraining(person, date)) * expected;
  return withDistance(set, Math.max(pace, Math.min(grown, faster.most * expected)), date);
}

/** How many of the minutes it may have: a tenth more with each week of training, and never much of what nobody does for long. */
export function fineMinutes(person: Planner, date: string, facts: ExerciseFacts, minutes: number): number {
  const [first, most] = longest_minutes[facts.movement] ?? [firstMinutes(person, facts), Infinity];
  return Math.min(minutes, most, first * growth ** weeksOfTraining(person, date));
}

/** Runs are as long at first as experience allows, and so are walks and rides of who is careful. */
function firstMinutes(person: Planner, { movement }: ExerciseFacts): number {
  const is_new = isNewRunner(person);
  if (movement === 'run') return first_runs[is_new ? 0 : levelOf(person, 'experience_level') - 1]!;
  const is_careful = is_new || joints_of_legs.some(joint => isOn(person, joint));
  return is_careful ? first_walk : Infinity;
}

/** For how many weeks somebody has trained without a long break. */
export function weeksOfTraining({ days }: Planner, date: string): number {
  const first = returnAfter(long_break, days, date) || trainedDays(days, '', date).at(-1) || date;
  return Math.floor(daysBetween(first, date) / 7);
}

function wasCardioTooMuch({ days }: Planner, { date, exercises: done }: Time): boolean {
  return done.some(({ ex_id }) => days[date]!.maxed_out?.includes(ex_id));
}

/**
 * Whether something easier was too much the last time, or runs were until the shortest, or all cardio: until that goes well
 * again they are walks.
 */
export function isRunTooMuch(person: Planner, date: string): boolean {
  const [latest] = lastTimes(person.days, all_cardio, date, 1);
  const [last] = steadyTimes(person, date, running);
  if (latest && latest.date !== last?.date && wasCardioTooMuch(person, latest)) return true;
  if (!last || !wasCardioTooMuch(person, last)) return false;
  const share = cardioShare(person, date);
  return share < (setsOf(last).some(isShortestRun) ? 1 : 0.5);
}

/** Kilometres in an hour that one would expect. */
function speedOf(person: Planner, { movement }: ExerciseFacts): number | undefined {
  const { age, mass_index, metres } = bodyOf(person);
  if (movement === 'walk') {
    const is_slow = age >= walking.age || mass_index >= walking.mass_index;
    const is_fit = levelOf(person, 'experience_level') >= 3 && age < 60;
    return walking.speed_by_metre * metres * (is_slow ? walking.slower : is_fit ? walking.faster : 1);
  }
  const by_experience = 0.79 + 0.07 * levelOf(person, 'experience_level');
  return speeds[movement] && speeds[movement] * by_experience * (age > 50 ? 0.88 : 1);
}

const hard: Modality[] = Object.values(hard_efforts);

/** The last times of the same kind of cardio: who jogs can run. Hard pieces say nothing about either. */
function steadyTimes(person: Planner, date: string, { movement, protocol_type }: ExerciseFacts): Time[] {
  const alike = exercises.filter(row => row.movement === movement && row.protocol_type === protocol_type);
  const ids = alike.map(row => row.ex_id);
  return lastTimes(person.days, ids, date, 16).flatMap(({ date: day, exercises: done }) => {
    const steady = done.filter(each => !hard.includes(each.prescribed_mod));
    return steady.length > 0 ? [{ date: day, exercises: steady }] : [];
  });
}

/** Distances have tenths. One more would be too much at once, and rounding would lose less: so more and more days have it. */
function withDistance(set: SetEntry, pace: number, date: string): SetEntry {
  const distance = Number(set.time) * pace;
  const share = distance < long_way ? 0.5 : ((daysBetween('2000-01-01', date) % 5) + 0.5) / 5;
  return { ...set, distance: (Math.floor(10 * distance + share) / 10).toFixed(1) };
}

/** What was before a long break says little about today. */
function sinceLongBreak({ days }: Planner, times: Time[]): Time[] {
  const [last] = times;
  const returned = last && returnAfter(long_break, days, last.date);
  return returned ? times.filter(({ date }) => date >= returned) : times;
}

/** Distance by minute of the last ways together, since a single one is known too roughly; short ones tell nothing. */
function paceOf(times: Time[]): number | undefined {
  const sets = times.flatMap(setsOf).filter(set => isRecorded(set) && Number(set.time) > 0);
  const known = sets.filter(set => Number(set.distance) >= long_way).slice(0, ways_together);
  const total = (name: string) => known.reduce((sum, set) => sum + Number(set[name]), 0);
  return known.length > 0 ? total('distance') / total('time') : undefined;
}

const setsOf = ({ exercises }: Time) => exercises.flatMap(({ protocol }) => Object.values(protocol));
