import type { Weekday } from '../protocol';
import { addDays, weekdayIndex } from './dates';
import { weekdays } from './preferences';
import { programmes } from './programmes';
import { minutesOf, trainingDays } from './schedule';
import { isOn, type Person, preference } from './world';

/** A few minutes of cardio on each day train nobody: up to that length some days have all of it, and the others none. */
const short_day = 20;

/** The cardio that somebody has chosen for a day of the week. */
export function chosenCardio(person: Person, weekday: Weekday): string {
  const chosen = preference(person, `cardio_day_${weekday}`);
  return chosen === 'not_selected' ? '' : chosen;
}

/** Whether those are hard pieces. */
export const isForHardPieces = (cardio: string) => ['HIIT', 'intervals'].includes(cardio);

/** Whether a day is so short that it has either lifts or cardio. */
export function isShortDay(person: Person, date: string): boolean {
  return minutesOf(person, date, {}) <= short_day;
}

/**
 * The weekdays with nothing but cardio in the week of a day: chosen ones, the last one of who trains for a race, and as many
 * short ones as the goal has cardio.
 */
export function cardioDays(person: Person, date: string): number[] {
  if (isOn(person, 'exclude_endurance')) return [];
  const { cardio, focus } = programmes[preference(person, 'goal') || 'healthy'];
  const dateOf = (weekday: Weekday) => addDays(date, weekdays.indexOf(weekday) - weekdayIndex(date));
  const days = trainingDays(person);
  const short = days.filter(day => isShortDay(person, dateOf(day)));
  const chosen = short.filter(day => chosenCardio(person, day));
  const is_for_race = focus === 'cardio' && days.length > 1;
  const count = Math.max(is_for_race ? 1 : 0, Math.round(cardio * short.length)) - chosen.length;
  const others = days.filter(
    day => !chosen.includes(day) && (short.includes(day) || (is_for_race && day === days.at(-1))),
  );
  return [...chosen, ...spread(others, count)].map(day => weekdays.indexOf(day)).sort();
}

/** So many of the days, evenly, with the last one. */
function spread(days: Weekday[], count: number): Weekday[] {
  const countUpTo = (at: number) => Math.floor((at * Math.max(0, count)) / days.length);
  return days.filter((_, at) => countUpTo(at + 1) > countUpTo(at));
}
