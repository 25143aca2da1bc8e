/*
 * Tests how the planner copes when people don't keep to their planned days. The first two rules
 * have onOtherDays replay a fortnight on a fresh account and compare it with the plan they were
 * given. The third replays the planned first week itself, finishing each workout before the next
 * is asked for, to see whether the forecast holds.
 */
import { addDays } from '../../dates';
import { isTrainingDay } from '../../schedule';
import { big_lifts } from './patterns';
import { accountOf, drawsFrom, nameOf, type Who } from './people';
import { finish, first_monday, sign_up_day, type Workout, workoutOn } from './plans';
import { namesOf, type Rule } from './rule';
import { daysInARow } from './week';

/** A fortnight on days drawn by chance, none of them a planned one; who has no others leaves out some. */
function onOtherDays(who: Who, are_spaced: boolean): Workout[] {
  const account = accountOf(who, sign_up_day);
  // The seed is the length of the name, so the same person gets the same days in both rules that
  // call this.
  const draw = drawsFrom(nameOf(who).length);
  const workouts: Workout[] = [];
  for (const date of Array.from({ length: 14 }, (_, day) => addDays(first_monday, day))) {
    account.today = date;
    // Someone who trains all seven days has no other days, so only chance leaves some out.
    const is_planned = who.days < 7 && isTrainingDay(account, date);
    const is_tired = are_spaced && workouts.at(-1)?.date === addDays(date, -1);
    // A planned or tired day ends the test early and uses up no draw; of the remaining days about
    // two in three are trained.
    if (is_planned || is_tired || draw(['trains', 'trains', 'rests']) === 'rests') continue;
    // The date is entered with its minutes before workoutOn plans from the account.
    account.days[date] = { minutes: who.minutes };
    const workout = workoutOn(account, date);
    // Finishing comes before the next date, so that later workouts build on this one.
    finish(account, workout);
    workouts.push(workout);
  }
  return workouts;
}

const withLifts = (workouts: Workout[]) => workouts.filter(({ lifts }) => lifts.length > 0);

export const other_days_rules: Rule[] = [
  {
    name: 'other days: who trains on any but the planned ones has as many squats, presses and rows, but for one',
    concerns: ({ who }) => who.goal !== 'flexibility',
    fault: ({ who, workouts }) => {
      const planned = withLifts(workouts);
      // Days in a row are avoided only if the planned lifting days have none, which keeps the two
      // comparable.
      const others = withLifts(onOtherDays(who, daysInARow(planned).length === 0));
      for (const pattern of big_lifts) {
        const countIn = (days: Workout[]) =>
          days.flatMap(({ lifts }) => lifts).filter(each => each.pattern === pattern).length;
        // The plan is cut to as many lifting days as were drawn. With 4 squats wanted, 3 pass and
        // 2 are a fault.
        const [there, wanted] = [countIn(others), countIn(planned.slice(0, others.length))];
        if (there < wanted - 1)
          return `${there} of ${wanted} for ${pattern}: ${others.map(({ lifts }) => namesOf(lifts)).join('; ')}`;
      }
      return undefined;
    },
  },
  {
    name: 'other days: who trains on any but the planned ones has cardio, too',
    concerns: ({ who, cardio }) => who.goal !== 'flexibility' && cardio.length > 0,
    fault: ({ who, workouts }) => {
      const others = onOtherDays(who, daysInARow(withLifts(workouts)).length === 0);
      // Lacking cardio counts only after more workouts than a planned week has; fewer prove
      // nothing.
      const lacks_it = others.length > who.days && others.every(({ cardio }) => cardio.length === 0);
      return lacks_it ? others.map(({ main }) => namesOf(main)).join('; ') : undefined;
    },
  },
  {
    name: 'other days: a week looks ahead as it will be when each day is done',
    fault: ({ who, weeks: [week] }) => {
      const account = accountOf(who, sign_up_day);
      for (const ahead of week.workouts) {
        account.today = ahead.date;
        const workout = workoutOn(account, ahead.date);
        // What has become easy meanwhile gives way to what comes after it, in the same place.
        if (workout.lifts[0]?.facts.movement !== ahead.lifts[0]?.facts.movement)
          return `${ahead.date}: ${namesOf(ahead.main)}, then ${namesOf(workout.main)}`;
        // This must follow the comparison and precede the next day, whose workout depends on what
        // was done.
        finish(account, workout);
      }
      return undefined;
    },
  },
];
