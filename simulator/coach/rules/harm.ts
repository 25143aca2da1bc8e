/*
 * Checks a simulated half year for training that asks too much of a body. A rule's fault stops at
 * the first breach and returns a text for it, or undefined when there is none. The rules on
 * weights and sprints go through workoutsDone, since a planned workout may have been skipped; the
 * others judge the weeks as planned.
 */
import { addDays, daysBetween } from '../../dates';
import { mainMuscles } from '../../exercises';
import { type Life, pause } from './lives';
import { bodies, massIndex } from './people';
import type { Entry, Workout } from './plans';
import { doseOf, minutesOf, namesOf, type Rule, sum } from './rule';

const legs = ['quadriceps', 'hamstrings', 'glutes'];
const on_the_back = ['Barbell Squat', 'Smith Machine Squat', 'Barbell Lunge', 'Barbell Good Morning'];

/** What was done, each exercise with the weights that it ended with. */
function workoutsDone({ account, weeks }: Life): Workout[] {
  // Weeks also hold workouts that a person of habit 'half' skipped; a day without an entry in the
  // account drops out here.
  return weeks.flatMap(({ workouts }) => workouts).filter(({ date }) => account.days[date]);
}

const isSprint = ({ record }: Entry) => record.prescribed_mod === 'below_maximum_effort_anaerobic';
const isHard = ({ record }: Entry) =>
  isSprint({ record } as Entry) || /challenging/.test(record.prescribed_mod);
const isRun = ({ facts }: Entry) => facts.kind === 'cardio' && facts.movement === 'run';

export const harm_rules: Rule<Life>[] = [
  {
    name: 'harm: after three workouts with an exercise a weight rises by a tenth a week, or by a step',
    is_strict: true,
    // What comes back after a long break has been there before.
    concerns: ({ who }) => who.habit !== 'interrupted',
    fault: life => {
      const known = new Map<number, [date: string, weight: number][]>();
      for (const { date, lifts } of workoutsDone(life)) {
        for (const { record, name } of lifts) {
          const done = life.account.days[date]!.exercises!.filter(({ ex_id }) => ex_id === record.ex_id);
          const sets = done.flatMap(({ protocol }) => Object.values(protocol));
          const weight = Math.max(...sets.map(set => Number(set.weight ?? 0)));
          const times = known.get(record.ex_id) ?? [];
          // The first three times count whatever their age, later ones only once they are a week
          // old, so several small rises within a week are measured against the same earlier
          // weight.
          const before = times.filter(([day], at) => at < 3 || daysBetween(day, date) >= 7);
          const most = Math.max(...before.map(([, each]) => each));
          // The step of 2.5 decides for light weights and the tenth for heavy ones: after 20 kg up
          // to 22.5 passes, after 40 kg up to 44. The 0.01 absorbs rounding.
          if (times.length > 2 && weight > Math.max(1.1 * most, most + 2.5) + 0.01)
            return `${name}: ${most}, then ${weight} kg on ${date}`;
          // An exercise listed twice on one day is stored once; its weight already covers the sets
          // of both.
          if (times.at(-1)?.[0] !== date) known.set(record.ex_id, [...times, [date, weight]]);
        }
      }
      return undefined;
    },
  },
  {
    name: 'harm: sprints come after four weeks with runs, twice a week at most, not after heavy legs, nor for thin people',
    is_strict: true,
    fault: life => {
      const done = workoutsDone(life);
      for (const { date, cardio } of done) {
        if (!cardio.some(isSprint)) continue;
        const since = (days: number) =>
          done.filter(each => each.date < date && daysBetween(each.date, date) <= days);
        const runs = since(34).filter(day => day.cardio.some(isRun));
        // Looking back 34 days gives the numbers 0 to 4. Number 0, the last six days, is dropped,
        // so runs are needed in each of the four weeks before: 7 to 13 days ago, and so on up to
        // 28 to 34.
        const weeks = new Set(runs.map(day => Math.floor(daysBetween(day.date, date) / 7)));
        weeks.delete(0);
        // Six days back and today make seven, so two earlier sprint days make today's the third.
        const others = since(6).filter(day => day.cardio.some(isSprint));
        const before = done.find(day => day.date === addDays(date, -1));
        const tired = before?.lifts.filter(({ facts }) =>
          mainMuscles(facts).some(each => legs.includes(each)),
        );
        if (weeks.size < 4) return `${date}: runs in ${weeks.size} of four weeks`;
        if (others.length > 1) return `${date}: the third ones in a week`;
        if (tired?.length) return `${date}: after ${namesOf(tired)}`;
        // Among the bodies only w22_thin, at about 17, falls below this; w16 has about 18.
        if (massIndex(life.who) < 17.5) return date;
      }
      return undefined;
    },
  },
  {
    name: 'harm: a run of more than an hour is a third of the week, unless that day alone is long',
    is_strict: true,
    concerns: ({ who }) => who.week !== 'one_long' && who.habit !== 'half',
    fault: ({ who, weeks }) => {
      for (const [week, { cardio }] of weeks.entries()) {
        const runs = cardio.filter(isRun).map(each => minutesOf([each]));
        const before = weeks[week - 1]?.cardio.filter(isRun) ?? [];
        // The larger of this week's and last week's running counts, so a week with fewer runs
        // doesn't make its long one a fault.
        const usual = Math.max(sum(runs), minutesOf(before));
        // For interrupted people this holds up to index 19, so their runs are judged from the
        // third week after the break.
        const is_first = who.habit === 'interrupted' && week <= pause.to + 1;
        // Up to about 172 minutes a week the 62 decide; with 200 minutes a run may take 72.
        if (!is_first && Math.max(0, ...runs) > Math.max(62, 0.36 * usual))
          return `week ${week + 1}: ${runs.join(', ')}`;
      }
      return undefined;
    },
  },
  {
    name: 'harm: each week has a day without lifts and hard pieces',
    is_strict: true,
    fault: ({ weeks }) => {
      const hard = weeks.findIndex(
        ({ workouts }) =>
          workouts.filter(({ lifts, cardio }) => lifts.length > 0 || cardio.some(isHard)).length > 6,
      );
      return hard < 0 ? undefined : `week ${hard + 1}`;
    },
  },
  {
    name: 'harm: no barbell on the back from 75 on, no crunches nor one-leg squats for heavy people',
    is_strict: true,
    concerns: ({ who }) => bodies[who.body].age >= 75 || massIndex(who) > 33,
    fault: ({ who, weeks }) => {
      const lifts = weeks.flatMap(week => week.lifts);
      // One list or the other applies, never both. No body in the table is both old and heavy: w80
      // and m77 stay near 26.
      const odd = lifts.find(({ name, facts }) =>
        massIndex(who) > 33
          ? ['crunch', 'single_leg_squat'].includes(facts.movement)
          : on_the_back.includes(name),
      );
      return odd && doseOf(odd);
    },
  },
];
