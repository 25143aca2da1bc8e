import { mainMuscles } from '../../exercises';
import { explanationOf } from '../../insights';
import type { Life } from './lives';
import { isEnduranceAthlete, type Who } from './people';
import { type Entry, first_monday, type Period, planOf } from './plans';
import { doseOf, namesOf, type Rule, sum } from './rule';
import { daysInARow } from './week';

/** Each push-up is for the chest. */
function setsFor({ lifts }: { lifts: Entry[] }, muscle: string): number {
  const isFor = ({ facts }: Entry) =>
    mainMuscles(facts).includes(muscle) || (muscle === 'chest' && facts.movement === 'push_up');
  return sum(lifts.filter(isFor).map(({ sets }) => sets));
}

/** Whether too few workouts have two sets for the chosen muscle, or short ones more for another one of the upper body. */
function isNeglected({ muscle, minutes }: Who, { lifts, workouts }: Period): boolean {
  const days = workouts.filter(day => day.lifts.length > 0);
  // Of three days in a row one may be for it.
  const wanted = days.length > 2 && (days.length > 3 || daysInARow(days).length < 2) ? 2 : 1;
  const others = muscle === 'glutes' || minutes > 20 ? [] : ['chest', 'latissimus_dorsi', 'biceps'];
  const sets = setsFor({ lifts }, muscle);
  return (
    days.filter(day => setsFor(day, muscle) > 1).length < Math.min(wanted, days.length) ||
    others.some(other => setsFor({ lifts }, other) > sets)
  );
}

export const life_wish_rules: Rule<Life>[] = [
  {
    name: 'half a year: a chosen muscle has two sets or more in two workouts of each week',
    concerns: ({ who, weeks }) =>
      who.muscle !== 'no_muscle' &&
      // What somebody has skipped comes again, so that other workouts come later.
      !['overtaxed', 'half'].includes(who.habit) &&
      weeks.some(week => setsFor(week, who.muscle) > 0),
    fault: ({ who, weeks }) => {
      const poor = weeks.findIndex(week => isNeglected(who, week));
      return poor < 0 ? undefined : `week ${poor + 1}: ${weeks[poor]!.lifts.map(doseOf).join(', ')}`;
    },
  },
];

export const wish_rules: Rule[] = [
  {
    name: 'wish: who has chosen the glutes lifts the hips with a bar each week, or jumps',
    concerns: ({ who }) =>
      who.muscle === 'glutes' &&
      who.place === 'gym' &&
      who.minutes >= 45 &&
      who.level !== 'beginner' &&
      !/hips/.test(who.spared) &&
      !isEnduranceAthlete(who),
    fault: ({ weeks }) => {
      const isForHips = ({ facts }: Entry) => ['bridge', 'jump'].includes(facts.movement);
      const without = weeks.find(({ lifts }) => !lifts.some(isForHips));
      return without && namesOf(without.lifts);
    },
  },
  {
    name: 'wish: a chosen muscle gets more sets, or its insight says why not',
    concerns: ({ who }) => who.muscle !== 'no_muscle',
    fault: plan => {
      const { account, lifts, who } = plan;
      const answer = { type: who.muscle, text: '1', category: 'muscles' };
      const { short_text } = explanationOf(account, first_monday, answer)!;
      // With close hands a push-up is for the arms above all: a usual one in its place is more for the chest.
      const [sets, usual] = [plan, planOf({ ...who, muscle: 'no_muscle' })].map(each =>
        setsFor({ lifts: each.lifts.filter(({ name }) => !name.includes('Close')) }, who.muscle),
      );
      const has_more = sets! > usual!;
      return has_more === short_text.startsWith('More') ? undefined : `"${short_text}" ${namesOf(lifts)}`;
    },
  },
];
