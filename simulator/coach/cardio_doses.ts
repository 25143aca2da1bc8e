import type { Modality, SetEntry } from '../../protocol';
import { daysBetween, weekNumber } from '../dates';
import { minutesOfCardio } from '../done_sets';
import { type ExerciseFacts, exerciseCalled, exercises } from '../exercises';
import { isLongByWish } from '../schedule';
import { levelOf, type Planner } from '../world';
import { cardioShare, least_minutes } from './cardio_share';
import { inTenths, nextPace } from './cardio_speed';
import { careFor } from './care';
import { keptAfter, long_break } from './earlier';
import { failedOn, isRecorded, lastTimes, longestBreak, returnAfter, type Time, wasTooMuch } from './history';
import { long_run } from './limits';
import { isNewRunner, runsAndWalks } from './runs_and_walks';

/** What marks hard pieces: they say nothing about how long or how fast the user goes on. */
export const hard_efforts = {
  sprint: 'below_maximum_effort_anaerobic',
  brisk: 'challenging_aerobic',
} satisfies Record<string, Modality>;
/** Runs of more days before the next one tell nothing of it, whatever else was done since. */
export const four_weeks = 28;
export const running = exerciseCalled('Running');
const all_cardio = exercises.filter(({ kind }) => kind === 'cardio').map(({ ex_id }) => ex_id);
/** The most minutes of what nobody does for long, at first and ever. */
export const longest_minutes: Record<string, [number, number]> = {
  box: [15, 20],
  jump_rope: [10, 10],
  jumping_jack: [5, 5],
  stairs: [10, 20],
};
/** Seconds of a round, with an easy minute after it. */
const rounds: Record<string, number> = { box: 90, jump_rope: 60 };
/** The minutes of a first run by experience. */
const first_runs = [25, 25, 30, 40, 50];
/** Those of a first walk or ride, for a user who is new, old or heavy, or spares a joint of the legs. */
const first_walk = 30;
/** In a week; runs come back faster than that. */
const growth = { usual: 1.1, back: 1.2 };

/** So many minutes of cardio, a little faster than the last times, or as fast as experience and age let expect. */
export function cardioSet(person: Planner, date: string, facts: ExerciseFacts, minutes: number): SetEntry {
  const { times, days_off, is_new_again } = lately(person, date, facts);
  const was_too_much = !!times[0] && wasCardioTooMuch(person, times[0]);
  if (facts.movement === 'run') {
    const begins_anew = is_new_again || (was_too_much && wasTooMuch(person.days, date));
    const last_runs = is_new_again ? [] : times.map(setsOf);
    const pieces = runsAndWalks(person, last_runs, { days_off, was_too_much, begins_anew });
    if (pieces) return pieces;
  }
  const round = rounds[facts.movement];
  if (round) return { active_rest: '60', recorded: '0', time: `${round}` };
  const set: SetEntry = { recorded: '0', time: String(minutes) };
  const pace = nextPace(person, date, facts, times.flatMap(setsOf), { was_too_much, days_off });
  return pace ? { ...set, distance: inTenths(pace * minutes, date) } : set;
}

/** How many of the minutes it may have: a tenth more than the week before, and less after a break or what was too much. */
export function fineMinutes(person: Planner, date: string, facts: ExerciseFacts, minutes: number): number {
  const [first, most] = longest_minutes[facts.movement] ?? [firstMinutes(person, facts), Infinity];
  const { times, kept, is_back } = lately(person, date, facts);
  const by_week = kept < 1 ? 1 : growth[is_back && facts.movement === 'run' ? 'back' : 'usual'];
  const grown = times.map(time => minutesOf(time) * (daysBetween(time.date, date) < 7 ? 1 : by_week));
  const fine = cardioShare(person, date) * kept * Math.max(is_back ? 0 : first, ...grown);
  const weeksAgo = (time: Time) => Math.floor(daysBetween(time.date, times[0]!.date) / 7);
  const minutesIn = (week: number) =>
    times.reduce((total, time) => total + (weeksAgo(time) === week ? minutesOf(time) : 0), 0);
  // Equal days would hold each other down if a week couldn't grow, or were a lighter one.
  const share = long_run.share * by_week * Math.max(...[0, 1, 2, 3].map(minutesIn));
  // Long runs are shorter in each fourth week.
  const lighter = weekNumber(date) % 4 === 3 ? 0.75 * fine : fine;
  const longest = isLongByWish(person, date) ? lighter : Math.min(lighter, share);
  const wanted = facts.movement === 'run' ? Math.min(fine, Math.max(long_run.minutes, longest)) : fine;
  return Math.min(minutes, most, Math.max(least_minutes, wanted));
}

/** Runs are as long at first as experience allows, and so are walks and rides of users who have to be careful. */
function firstMinutes(person: Planner, { movement }: ExerciseFacts): number {
  const is_new = isNewRunner(person);
  const { spares_legs, gains_experience } = careFor(person);
  if (movement === 'run') return first_runs[is_new ? 0 : levelOf(person, 'experience_level') - 1]!;
  return is_new || spares_legs || !gains_experience ? first_walk : Infinity;
}

function wasCardioTooMuch({ days }: Planner, { date, exercises: done }: Time): boolean {
  return done.some(({ ex_id }) => failedOn(days[date]!, ex_id));
}

/** Whether something easier, the shortest runs or all cardio was too much the last time: until that goes well they are walks. */
export function isRunTooMuch(person: Planner, date: string): boolean {
  const [latest] = lastTimes(person.days, all_cardio, date, 1);
  const [last] = steadyTimes(person, date, running);
  if (latest && latest.date !== last?.date && wasCardioTooMuch(person, latest)) return true;
  return !!last && wasCardioTooMuch(person, last) && cardioShare(person, date) < 0.8;
}

/** The last times of the same kind of cardio: a user who jogs can run. Hard pieces say nothing about either. */
function steadyTimes(person: Planner, date: string, { movement, protocol_type }: ExerciseFacts): Time[] {
  const alike = exercises.filter(row => row.movement === movement && row.protocol_type === protocol_type);
  const ids = alike.map(row => row.ex_id);
  return lastTimes(person.days, ids, date, 16).flatMap(({ date: day, exercises: done }) => {
    const steady = done.filter(each => !Object.values<Modality>(hard_efforts).includes(each.prescribed_mod));
    return steady.length > 0 ? [{ date: day, exercises: steady }] : [];
  });
}

/** The times of a kind that tell something of today: what was before a long break says little. */
function lately(person: Planner, date: string, facts: ExerciseFacts) {
  const all = steadyTimes(person, date, facts);
  const [last] = all;
  const returned = last ? returnAfter(long_break, person.days, last.date) : '';
  const isTooFar = (time: Time, at: number) => daysBetween(time.date, all[at - 1]?.date ?? date) > four_weeks;
  const gap = facts.movement === 'run' ? all.findIndex(isTooFar) : -1;
  const times = all.slice(0, gap < 0 ? all.length : gap).filter(time => time.date >= returned);
  const is_new_again = !!last && times.length === 0;
  // A user who has trained meanwhile wasn't away.
  const days_off = last ? longestBreak(person.days, last.date, date) : 0;
  // Whose legs aren't used to it any more begins with half.
  const kept = keptAfter(days_off) * (is_new_again ? 0.5 : 1);
  const is_back = kept < 1 || times.length < all.length;
  return { times: is_new_again ? all : times, days_off, kept, is_back, is_new_again };
}

const setsOf = ({ exercises }: Time) => exercises.flatMap(({ protocol }) => Object.values(protocol));

const minutesOf = (time: Time) => minutesOfCardio(setsOf(time).filter(isRecorded));
