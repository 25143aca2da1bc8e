import type { SetEntry } from '../../protocol';
import { bodyOf } from '../body';
import { daysBetween } from '../dates';
import type { ExerciseFacts } from '../exercises';
import { isMetric, levelOf, type Planner } from '../world';
import { keptAfter, long_break, weeksOfTraining } from './earlier';
import { isRecorded } from './history';

/** Kilometres in an hour of a user with some experience; other cardio leads nowhere. */
const speeds: Record<string, number> = { run: 9, cycle: 19, elliptical: 8, rower: 8.5, swim: 2 };
/** Everybody can walk: how fast depends on the length of their legs, and a little on high age and weight. */
const walking = { speed_by_metre: 3.1, age: 65, mass_index: 35, slower: 0.9, faster: 1.06 };
/**
 * Each time is a little faster than the last ones together, and more so below what one would expect, up to a limit. Where the
 * ways are too short to tell, each week is.
 */
const faster = { below: 1.03, above: 1.01, by_week: 0.005, most: 1.12 };
/** What was too much is slower the next time, down to so much of what one would expect. */
const slower = { share: 0.95, least: 0.85 };
/** So many runs or rides tell how fast the user is, if they are likely to be so many kilometres long. */
const ways_together = 10;
const long_way = 2;

/** Kilometres or miles in a minute: a little faster than the last ways, or as fast as experience and age let expect. */
export function nextPace(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  ways: SetEntry[],
  { was_too_much, days_off }: { was_too_much: boolean; days_off: number },
): number | undefined {
  const speed = speedOf(person, facts);
  if (!speed) return undefined;
  const expected = speed / (isMetric(person) ? 60 : 96.56);
  const known = paceOf(ways.filter(({ time }) => Number(time) * expected >= long_way));
  const pace = known ?? expected;
  if (was_too_much) return Math.min(pace, Math.max(slower.share * pace, slower.least * expected));
  // Less is lost of speed than of strength, and nothing of what one would expect at first.
  if (days_off >= long_break)
    return Math.min(pace, Math.max(Math.sqrt(keptAfter(days_off)) * pace, expected));
  const grown = known
    ? Math.max(faster.above * pace, Math.min(faster.below * pace, expected))
    : (1 + faster.by_week * weeksOfTraining(person, date)) * expected;
  return Math.max(pace, Math.min(grown, faster.most * expected));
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

/** Distance by minute of the last ways together, since a single one is known too roughly. */
function paceOf(ways: SetEntry[]): number | undefined {
  const known = ways.filter(set => isRecorded(set) && Number(set.distance) > 0).slice(0, ways_together);
  const total = (name: string) => known.reduce((sum, set) => sum + Number(set[name]), 0);
  return known.length > 0 ? total('distance') / total('time') : undefined;
}

/** Distances have tenths. One more would be too much at once, and rounding would lose less: so more and more days have it. */
export function inTenths(distance: number, date: string): string {
  const share = distance < long_way ? 0.5 : ((daysBetween('2000-01-01', date) % 5) + 0.5) / 5;
  return (Math.floor(10 * distance + share) / 10).toFixed(1);
}
