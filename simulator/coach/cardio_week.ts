import type { Weekday } from '../../protocol';
import { addDays, weekdayIndex, weekdayOf, weekNumber } from '../dates';
import { weekdays } from '../preferences';
import { minutesOf, trainingDays } from '../schedule';
import { isOn, levelOf, type Person, preference } from '../world';
import { least_minutes } from './cardio_share';
import type { Choice } from './choice';
import { weeksOfTraining } from './earlier';
import { trainedDays } from './history';
import { programmes } from './programmes';
import type { Rhythm } from './rhythm';

/** A few minutes of cardio on each day train nobody: up to that length some days have all of it, and the others none. */
const short_day = 30;
const least_hard_minutes = 13;
/** How much of a longer day is for the cardio that somebody has chosen for it, and for hard pieces: it grows by the week. */
const shares = { chosen: 0.5, hard: 0.35, by_week: 0.01, weeks: 15 };
/** Chosen cardio of who trains for muscle alone. */
const longest_for_muscle = 30;
/** How much more of what lifts leave is cardio than the goal asks for of a day. */
const more_of_rest = 0.3;

/** The cardio of a day. */
export interface CardioOfDay {
  /** The minutes that no lifts may take. */
  least: number;
  /** How much it has of what lifts leave. */
  share_of_rest: number;
  /** Whether some pieces of it are hard. */
  is_hard: boolean;
}

/** The cardio that somebody has chosen for a day of the week. */
export function chosenCardio(person: Person, weekday: Weekday): string {
  const chosen = preference(person, `cardio_day_${weekday}`);
  return chosen === 'not_selected' ? '' : chosen;
}

/** Whether those are hard pieces. */
const isForHardPieces = (cardio: string) => ['HIIT', 'intervals'].includes(cardio);

/** Whether a day, or another one of its week, is so short that it has either lifts or cardio. */
function isShortDay(person: Person, date: string, weekday = weekdayIndex(date)): boolean {
  return minutesOf(person, addDays(date, weekday - weekdayIndex(date)), {}) <= short_day;
}

/**
 * The weekdays with nothing but cardio in the week of a day: chosen ones, the last one of who trains for a race, and as many
 * short ones as the goal has cardio.
 */
export function cardioDays(person: Person, date: string): number[] {
  if (isOn(person, 'exclude_endurance')) return [];
  const { cardio, focus } = programmes[preference(person, 'goal') || 'healthy'];
  const days = trainingDays(person);
  const short = days.filter(day => isShortDay(person, date, weekdays.indexOf(day)));
  const chosen = short.filter(day => chosenCardio(person, day));
  const is_for_race = focus === 'race' && days.length > 1;
  // Of two short days for a game one is for cardio, and of four for mixed fitness two are.
  const wanted = Math.round(cardio * short.length + 0.2);
  const count = Math.max(is_for_race ? 1 : 0, wanted) - chosen.length;
  const others = days.filter(
    day => !chosen.includes(day) && (short.includes(day) || (is_for_race && day === days.at(-1))),
  );
  return [...chosen, ...spread(others, count)].map(day => weekdays.indexOf(day)).sort();
}

/** So many of the days, evenly, with the last one. */
export function spread<Day>(days: Day[], count: number): Day[] {
  const countUpTo = (at: number) => Math.floor((at * Math.max(0, count)) / days.length);
  return days.filter((_, at) => countUpTo(at + 1) > countUpTo(at));
}

/** What the goal and the person want of it on a day with so many minutes. */
export function cardioOfDay(choice: Choice, minutes: number): CardioOfDay {
  const { person, date, goal, rhythm, is_overtaxed } = choice;
  if (isOn(person, 'exclude_endurance')) return { least: 0, share_of_rest: 0, is_hard: false };
  const is_hard = isForSpeed(choice);
  if (rhythm.cardio_days.includes(weekdayIndex(date))) return { least: minutes, share_of_rest: 1, is_hard };
  // Short days have it only where joints leave few lifts.
  if (isShortDay(person, date)) return { least: 0, share_of_rest: 1, is_hard: false };
  const least = leastMinutes(choice, minutes, is_hard);
  // Who finds all of it too much has no more than that, however few the lifts are.
  return { least, share_of_rest: is_overtaxed ? 0 : goal.cardio + more_of_rest, is_hard };
}

function leastMinutes(choice: Choice, minutes: number, is_hard: boolean): number {
  const { person, date, goal } = choice;
  const grown = shares.by_week * Math.min(shares.weeks, weeksOfTraining(person, date));
  if (chosenCardio(person, weekdayOf(date))) {
    const chosen = (shares.chosen + grown) * minutes;
    return goal.cardio > 0 ? chosen : Math.min(longest_for_muscle, chosen);
  }
  const usual = shareOfWeek(choice) * goal.cardio * minutes;
  if (is_hard) return Math.max(least_hard_minutes, (shares.hard + grown) * minutes, usual);
  return usual < least_minutes / 2 ? 0 : Math.max(least_minutes, usual);
}

/** One day a week is longer, each time another one, since it leaves little time for lifts; the others have less for it. */
function shareOfWeek({ date, goal: { long_day = 1 }, rhythm }: Choice): number {
  const { sessions_a_week, turn } = rhythm;
  if (sessions_a_week < 3) return 1;
  const is_long = (turn + weekNumber(date)) % sessions_a_week === 0;
  return is_long ? long_day : (sessions_a_week - long_day) / (sessions_a_week - 1);
}

/** Whether a day has hard pieces: one that is chosen for them always does. */
function isForSpeed(choice: Choice): boolean {
  const { person, date, goal, resting, is_overtaxed } = choice;
  const today = chosenCardio(person, weekdayOf(date));
  if (today) return isForHardPieces(today);
  // Whoever is new to training has two months without anything fast.
  const is_used = levelOf(person, 'experience_level') > 1 || trainedDays(person.days, '', date).length > 24;
  const is_fit = is_used && !is_overtaxed && resting.length === 0;
  return goal.cardio > 0 && is_fit && fastDays(choice).includes(weekdayIndex(date));
}

/** The weekdays for hard pieces: those that somebody has chosen, else the second one that has cardio. */
export function fastDays(choice: Choice): number[] {
  const { person, date } = choice;
  const { days, cardio_days } = choice.rhythm;
  const chosen = days.filter(day => isForHardPieces(chosenCardio(person, weekdays[day]!)));
  if (chosen.length > 0) return chosen;
  // The long run of who trains for a race has none, and short days have cardio alone.
  const able = days.filter(
    day => cardio_days.includes(day) === isShortDay(person, date, day) && isSpacedDay(choice, day),
  );
  return able.slice(0, 2).slice(-1);
}

/** Of days in a row those that somebody has chosen for cardio, and every other one beside them. */
export function isSpacedDay(
  { person, date, rhythm, resting }: Choice,
  weekday = weekdayIndex(date),
): boolean {
  if (resting.length > 0) return false;
  const { days } = rhythm;
  const isChosen = (day: number) => days.includes(day) && !!chosenCardio(person, weekdays[day]!);
  const is_beside = isChosen((weekday + 6) % 7) || isChosen((weekday + 1) % 7);
  if (isChosen(weekday) || is_beside) return isChosen(weekday);
  // Whose hips are spared has little else on the days that are for legs.
  const is_for_legs = isOn(person, 'hips') && rhythm.has_days_in_a_row && !isShortDay(person, date, weekday);
  return is_for_legs ? isLegDay(rhythm, weekdayIndex(date), weekday) : isEveryOther(days, weekday);
}

/** Where the lower and the upper body take turns, as seen from another day of the week. */
function isLegDay({ days, cardio_days, turn }: Rhythm, today: number, weekday: number): boolean {
  const liftsBefore = (day: number) => days.filter(each => each < day && !cardio_days.includes(each)).length;
  return (turn + liftsBefore(weekday) - liftsBefore(today)) % 2 === 0;
}

/** The last one is among them: it may be the longest. */
function isEveryOther(days: number[], weekday: number): boolean {
  if (weekday === 0 && days.includes(6)) return false;
  return !days.includes(weekday + 1) || !isEveryOther(days, weekday + 1);
}
