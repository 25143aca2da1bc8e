import type { SetEntry } from '../protocol';
import { bodyOf } from './body';
import { daysBetween } from './dates';
import { earlier, keptAfter, long_break } from './earlier';
import { type ExerciseFacts, exercises } from './exercises';
import { isRecorded, lastTimes, type Time } from './history';
import { hard_pieces } from './limits';
import { isMetric, levelOf, type Planner } from './world';

/** Kilometres in an hour of who has some experience; other cardio leads nowhere. */
const speeds: Record<string, number> = { run: 9, walk: 5.2, cycle: 19, elliptical: 8, rower: 8.5, swim: 2 };
/** Each time is a little faster than the last ones together, and more so below what one would expect, up to a limit. */
const faster = { below: 1.03, above: 1.01, most: 1.15 };
/** Whoever comes back after six weeks or more walks between runs of some minutes, since tendons are slower than lungs. */
const first_runs_back = { active_rest: '45', recorded: '0', time: '180' };
const kept_after_six_weeks = 0.75;

/** How many hard pieces experience allows; after a break or what was too much it takes some times to get there again. */
export function hardPieces(person: Planner, date: string, facts: ExerciseFacts): number {
  const most = hard_pieces.most[levelOf(person, 'experience_level') - 1]!;
  const last = earlier(person, date, facts.ex_id);
  if (!last) return most;
  const change = last.kept < 1 ? 0 : last.is_done ? 2 : -2;
  const next = Math.floor(last.kept * last.sets.length) + change;
  return Math.max(hard_pieces.most[0]!, Math.min(most, next));
}

/** So many minutes of cardio, a little faster than the last times, or as fast as experience and age let expect. */
export function cardioSet(person: Planner, date: string, facts: ExerciseFacts, minutes: number): SetEntry {
  // Who jogs can run; sprints say nothing about either.
  const alike = exercises.filter(
    row => row.movement === facts.movement && row.protocol_type === facts.protocol_type,
  );
  const ids = alike.map(row => row.ex_id);
  const times = sinceLongBreak(lastTimes(person.days, ids, date, 12));
  const kept = times[0] ? keptAfter(daysBetween(times[0].date, date)) : 1;
  const pieces = facts.movement === 'run' ? runsAndWalks(times, kept, isNewRunner(person)) : undefined;
  if (pieces) return pieces;
  const set: SetEntry = { recorded: '0', time: String(minutes) };
  const speed = speeds[facts.movement];
  if (!speed) return set;
  const by_age = bodyOf(person).age > 50 ? 0.88 : 1;
  const by_experience = 0.79 + 0.07 * levelOf(person, 'experience_level');
  const expected = (speed * by_experience * by_age) / (isMetric(person) ? 60 : 96.56);
  const pace = paceOf(times) ?? expected;
  const grown = Math.max(faster.above * pace, Math.min(faster.below * pace, expected));
  const next = Math.max(pace, Math.min(grown, faster.most * expected));
  // Less is lost of speed than of strength.
  return { ...set, distance: inTenths(minutes * (kept < 1 ? Math.sqrt(kept) * pace : next), date) };
}

/** A tenth more would be too much at once, and rounding would lose less: so more and more days have it. */
function inTenths(distance: number, date: string): string {
  const share = ((daysBetween('2000-01-01', date) % 5) + 0.5) / 5;
  return (Math.floor(10 * distance + share) / 10).toFixed(1);
}

/** What was before a long break says little about today. */
function sinceLongBreak(times: Time[]): Time[] {
  const end = times.findIndex(
    ({ date }, at) => at > 0 && daysBetween(date, times[at - 1]!.date) >= long_break,
  );
  return end < 0 ? times : times.slice(0, end);
}

/** Distance by minute of all times together, since a single short one is known too roughly. */
function paceOf(times: Time[]): number | undefined {
  const sets = times.flatMap(setsOf);
  const measured = sets.filter(set => isRecorded(set) && Number(set.distance) > 0 && Number(set.time) > 0);
  const total = (name: string) => measured.reduce((sum, set) => sum + Number(set[name]), 0);
  return measured.length > 0 ? total('distance') / total('time') : undefined;
}

/** Who is new to running walks in between, and so do old and heavy people. */
function isNewRunner(person: Planner): boolean {
  const { age, mass_index } = bodyOf(person);
  return levelOf(person, 'experience_level') === 1 || age > 60 || mass_index > 30;
}

/**
 * Seconds of running and of walking in turn. After each second time the runs get longer and the walks shorter, until they
 * run all the way; after a break it is the other way round.
 */
function runsAndWalks([last, second]: Time[], kept: number, is_new: boolean): SetEntry | undefined {
  if (!last) return is_new ? { active_rest: '90', recorded: '0', time: '60' } : undefined;
  const sets = setsOf(last);
  const before = sets.findLast(isRecorded);
  // Who only runs now and then needs to be careful once.
  const runs_through = !before?.active_rest || (kept < 1 && !is_new);
  if (runs_through) return kept <= kept_after_six_weeks ? first_runs_back : undefined;
  const was_repeated = second && setsOf(second)[0]!.active_rest === before.active_rest;
  const steps = kept < 1 ? -2 : was_repeated && sets.every(isRecorded) ? 1 : 0;
  const walk = Math.min(90, Number(before.active_rest) - 5 * steps);
  if (walk < 30) return undefined;
  return { active_rest: `${walk}`, recorded: '0', time: `${Math.max(60, Number(before.time) + 15 * steps)}` };
}

const setsOf = ({ exercises }: Time) => exercises.flatMap(({ protocol }) => Object.values(protocol));
