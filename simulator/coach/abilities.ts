import { daysBetween } from '../dates';
import { type ExerciseFacts, exercises } from '../exercises';
import { canDo, mayReach } from '../fitness_tests';
import { allowedFor, type Search } from './allowed';
import { left_alone } from './doses';
import { long_break } from './earlier';
import { experienceOn, returnAfter } from './history';
import { in_order } from './programmes';
import { heavierThan, nextSteps, notEasierThan, resultsBefore } from './results';

/** What the user can do on a day. */
export interface Abilities {
  /** The best known first. */
  possible: ExerciseFacts[];
  /** Neither too hard for them nor untried: the right step of a row of exercises. */
  isRight: (row: ExerciseFacts) => boolean;
  /** Exercises that have become easy, and what comes after them. */
  earned: Set<ExerciseFacts>;
  /** Those of some exercises that the user can do more of; else the latest, until the others have been left for long enough. */
  stillGrowing: (rows: ExerciseFacts[]) => ExerciseFacts[];
}

/** Strength exercises are those of the coach's page. */
const known = exercises.filter(row => row.kind !== 'strength' || in_order.includes(row));

/**
 * What the person may do that day, as far as their experience, tests and last workouts show that they are up to it. What is
 * impossible never comes; what isn't right only gives way to what is, so that each place of a day has something.
 */
export function abilitiesFor(search: Search): Abilities {
  const { person, date } = search;
  const results = resultsBefore(person, date);
  const { mastered, too_much, too_hard } = results;
  const isAllowed = allowedFor(search, results);
  // After a long break nobody begins with something harder.
  const returned = returnAfter(long_break, person.days, date);
  const lately = new Map([...mastered].filter(([, day]) => day >= returned));
  const isNext = (row: ExerciseFacts) => isAllowed(row) && mayReach(person, row.ex_id);
  const earned = new Set([...mastered.keys(), ...nextSteps(date, lately, too_hard, isNext)]);
  const experience = experienceOn(person, date);
  const isReached = (row: ExerciseFacts) =>
    row.level <= experience || earned.has(row) || canDo(person, row.ex_id) === true;
  const too_heavy = heavierThan(too_hard);

  const not_easier = notEasierThan(too_hard);
  const isHarder = (row: ExerciseFacts) =>
    [...too_much.keys()].some(each => each.movement === row.movement && each.level < row.level);
  const masteredOn = (row: ExerciseFacts) => mastered.get(row) ?? '';
  return {
    possible: known.filter(row => isAllowed(row) && isReached(row) && !too_heavy.has(row)),
    isRight: row =>
      earned.has(row) || (!not_easier.has(row) && !isHarder(row) && canDo(person, row.ex_id) !== false),
    earned,
    stillGrowing: rows => {
      const growing = rows.filter(
        row => !masteredOn(row) || daysBetween(masteredOn(row), date) >= left_alone.days,
      );
      const latest_first = rows.toSorted((a, b) => masteredOn(b).localeCompare(masteredOn(a)));
      return growing.length > 0 ? growing : latest_first.slice(0, 1);
    },
  };
}
