import { addDays, weekdayIndex, weekNumber } from '../dates';
import { weekdays } from '../preferences';
import { trainingDays } from '../schedule';
import type { Planner } from '../world';
import { cardioDays } from './cardio_week';
import { wasTooMuch } from './history';

/** How the workouts of a week follow each other, and which of them a day has. Weekdays are counted from Monday on. */
export interface Rhythm {
  days: number[];
  /** Those of them that have nothing but cardio. */
  cardio_days: number[];
  /** How many of them have more than that. */
  sessions_a_week: number;
  /** Whether two of those come without a day between them, and whether the day is one of such. */
  has_days_in_a_row: boolean;
  is_in_a_row: boolean;
  /** The number of the day's workout, counted through all weeks: what takes turns is chosen by it. */
  turn: number;
  /** Who has found all of it too much for a fortnight only moves on every second one of days in a row. */
  is_for_recovery: boolean;
}

export function rhythmOf(person: Planner, date: string): Rhythm {
  const days = trainingDays(person).map(weekday => weekdays.indexOf(weekday));
  const cardio_days = cardioDays(person, date);
  const lift_days = days.filter(weekday => !cardio_days.includes(weekday));
  const isInARow = (day: number) =>
    lift_days.includes(day) && (lift_days.includes((day + 6) % 7) || lift_days.includes((day + 1) % 7));
  const has_days_in_a_row = lift_days.some(isInARow);

  const today = weekdayIndex(date);
  const week = weekNumber(date);
  const is_lift_day = lift_days.includes(today);
  const earlier = lift_days.filter(weekday => weekday < today).length;
  // Who trains on a day off doesn't do the next workout in advance.
  const number = week * lift_days.length + earlier + (is_lift_day ? 0 : 1);
  const recovers =
    has_days_in_a_row && wasTooMuch(person.days, date) && wasTooMuch(person.days, addDays(date, -14));
  // A day for cardio has it every other week.
  const is_second = (is_lift_day ? number : week) % 2 === 1;
  return {
    days,
    cardio_days,
    sessions_a_week: lift_days.length,
    has_days_in_a_row,
    is_in_a_row: isInARow(today),
    turn: recovers ? Math.floor(number / 2) : number,
    is_for_recovery: recovers && is_second,
  };
}
