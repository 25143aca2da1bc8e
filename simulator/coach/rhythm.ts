import { addDays, weekdayIndex, weekdayOf } from '../dates';
import { weekdays } from '../preferences';
import { easyDay, trainingDays, workoutDayOf } from '../schedule';
import type { Day, Planner } from '../world';
import { possibleFor } from './allowed';
import { cardioDays } from './cardio_week';
import { hasLifts, wasTooMuch, wasWorkoutDone } from './history';
import { for_legs, in_order, type Place, places } from './programmes';

/** How the workouts of a week follow each other, and which of them a day has. Weekdays are counted from Monday on. */
export interface Rhythm {
  /** The day itself, or another one that its workout has moved to. */
  done_on: string;
  days: number[];
  /** Those of them that have nothing but cardio. */
  cardio_days: number[];
  /** How many of them have more than that. */
  sessions_a_week: number;
  /** Whether some come on days in a row, and a muscle works on every second one of these. */
  rests_between: boolean;
  /** How many workouts come before this one: what takes turns is chosen by it. */
  turn: number;
  /** The sessions that take turns, so that none tires the next; nothing where the user can do too little for that. */
  takes_turns?: 'on_days_in_a_row' | 'without_presses' | 'without_legs';
  /** Whether there were lifts on the day before, or will be. */
  is_after_lifts: boolean;
  /** Whether there are none on the days beside it. */
  is_apart: boolean;
  /** So is a day a week of a user who trains on all, and each second one in a row after a fortnight of too much. */
  is_for_recovery: boolean;
}

export function rhythmOf(person: Planner, date: string, done_on = date): Rhythm {
  const days = trainingDays(person).map(weekday => weekdays.indexOf(weekday));
  const cardio_days = cardioDays(person, date);
  const lift_days = days.filter(weekday => !cardio_days.includes(weekday));
  const has_days_in_a_row = lift_days.some(day => lift_days.includes((day + 1) % 7));
  const recovers =
    has_days_in_a_row && wasTooMuch(person.days, date) && wasTooMuch(person.days, addDays(date, -14));
  const yesterday = addDays(done_on, -1);
  const trained = trainedBefore(done_on, person, cardio_days);
  const is_after_lifts = trained.at(-1) === yesterday;
  const takes_turns = has_days_in_a_row && !recovers ? turnsFor(person, date) : undefined;
  const turns = takes_turns ? trained : trained.reduce<string[]>(withSpacedDay, []);
  return {
    done_on,
    days,
    cardio_days,
    sessions_a_week: lift_days.length,
    rests_between: recovers || !!takes_turns,
    turn: turns.length,
    takes_turns,
    is_after_lifts,
    is_apart: !is_after_lifts && !lift_days.includes((weekdayIndex(done_on) + 1) % 7),
    is_for_recovery: weekdayOf(date) === easyDay(person) || (recovers && turns.at(-1) === yesterday),
  };
}

/** Legs and upper body, else pulls and presses, as far as there is enough for each; what is so for a day doesn't count. */
function turnsFor(person: Planner, date: string): Rhythm['takes_turns'] {
  const able = in_order.filter(possibleFor({ ...person, days: {} }, date));
  const has = (...some: Place[]) => able.some(row => some.some(each => places[each].flat().includes(row)));
  if (has(...for_legs) || (has('squat') && has('push', 'calves')))
    return has('push', 'press') ? 'on_days_in_a_row' : 'without_presses';
  return has('push') && has('press', 'calves') ? 'without_legs' : undefined;
}

const withSpacedDay = (days: string[], day: string) =>
  days.at(-1) === addDays(day, -1) ? days : [...days, day];

/** The days before one whose workout was done, or from today on will be, but for those of cardio alone. */
function trainedBefore(date: string, person: Planner, cardio_days: number[]): string[] {
  const wasDone = (day: Day) => wasWorkoutDone(day) && (cardio_days.length === 0 || hasLifts(day));
  const days = Object.keys(person.days).filter(day => day < date && wasDone(person.days[day]!));
  for (let day = person.today; day < date; day = addDays(day, 1)) {
    const planned = workoutDayOf(person, day);
    if (planned && !cardio_days.includes(weekdayIndex(planned))) days.push(day);
  }
  return [...new Set(days)].sort();
}
