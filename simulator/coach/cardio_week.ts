import { goalOf } from '../body';
import { addDays, weekdayIndex, weekdayOf, weekNumber } from '../dates';
import { exercises } from '../exercises';
import { weekdays } from '../preferences';
import { chosenCardio, easyDay, longRunDay, minutesOf, musclesOf, trainingDays } from '../schedule';
import { isOn, type Person, type Planner } from '../world';
import { possibleFor } from './allowed';
import { least_minutes } from './cardio_share';
import type { Choice } from './choice';
import { isReadyForSpeed, weeksOfTraining } from './earlier';
import { hasLifts, trainedDays } from './history';
import { programmes } from './programmes';

/** A few minutes of cardio on each day train nobody: up to that length some days have all of it, and the others none. */
const short_day = 30;
/** A user who trains twice a week needs lifts on both days, if they are longer than that. */
const short_day_of_two = 20;
const least_hard_minutes = 13;
/** How much of a longer day is for the cardio that the user has chosen for it, and for hard pieces. */
const shares = { chosen: 0.5, hard: 0.35 };
/** All of it grows by the week. */
const growth = { by_week: 0.025, weeks: 5 };
/** How much more of what lifts leave is cardio than the goal asks for of a day. */
const more_of_rest = 0.3;
/** For a race users lift on no more days than that, and have so much of the others for runs, but for the long one. */
const race = { lift_days: 3, share: 0.75 };
/** From this part of a short day on all of it is for cardio: for a game one of two, for mixed fitness two of four. */
const least_part = 0.3;

/** The minutes that no lifts may take, how much cardio has of what lifts leave, and whether some pieces are hard. */
type CardioOfDay = Record<'least' | 'share_of_rest', number> & { is_hard: boolean };

/** Whether the cardio that the user has chosen for a day is hard pieces. */
const isForHardPieces = (cardio: string) => ['HIIT', 'intervals'].includes(cardio);

/** Whether a day, or another one of its week, is so short that it has either lifts or cardio. */
function isShortDay(person: Person, date: string, weekday = weekdayIndex(date)): boolean {
  const longest = trainingDays(person).length > 2 ? short_day : short_day_of_two;
  return minutesOf(person, addDays(date, weekday - weekdayIndex(date)), {}) <= longest;
}

/** Some want none of it, and joints that are to be spared may leave none. */
function doesCardio(person: Planner, date: string): boolean {
  const cardio = exercises.filter(row => row.kind === 'cardio');
  return !isOn(person, 'exclude_endurance') && cardio.some(possibleFor(person, date));
}

/**
 * The weekdays with nothing but cardio in the week of a day: chosen ones, as many short ones as the goal has cardio, and for a
 * race that of the long run and all that lifts leave.
 */
export function cardioDays(person: Planner, date: string): number[] {
  if (!doesCardio(person, date)) return [];
  const { cardio } = programmes[goalOf(person)];
  const days = trainingDays(person);
  const short = days.filter(day => isShortDay(person, date, weekdays.indexOf(day)));
  const long_run = longRunDay(person);
  const apart = [long_run, easyDay(person)];
  const sure = days.filter(day => apart.includes(day) || (short.includes(day) && chosenCardio(person, day)));
  const least = long_run ? days.length - race.lift_days : 0;
  const count = Math.max(least, Math.ceil(cardio * short.length - least_part)) - sure.length;
  const others = (long_run ? days : short).filter(day => !sure.includes(day));
  const without_muscles = others.filter(day => musclesOf(person, day).length === 0);
  // A user who has chosen muscles for each of them still has a goal that asks for cardio.
  const able = without_muscles.length > 0 ? without_muscles : others;
  const planned = [...sure, ...spread(able, count)].map(day => weekdays.indexOf(day)).sort();
  if (planned.length === 0 || days.includes(weekdayOf(date))) return planned;
  // A user who trains on another day has it after as many workouts with lifts as a week has.
  const last = trainedDays(person.days, '', date).slice(0, days.length - planned.length);
  const has_lifted = last.length > 0 || planned.length === days.length;
  const is_due = has_lifted && last.every(day => hasLifts(person.days[day]!));
  return is_due ? [...planned, weekdayIndex(date)] : planned;
}

/** So many of the days, evenly, so that others lie between them and beside them. */
export function spread<Day>(days: Day[], count: number): Day[] {
  const countUpTo = (at: number) => Math.ceil((at * Math.max(0, count)) / days.length - 0.5);
  return days.filter((_, at) => countUpTo(at + 1) > countUpTo(at));
}

/** What the goal and the person want of it on a day with so many minutes. */
export function cardioOfDay(choice: Choice, minutes: number): CardioOfDay {
  const { person, date, goal, rhythm, is_overtaxed } = choice;
  if (!doesCardio(person, date)) return { least: 0, share_of_rest: 0, is_hard: false };
  const is_hard = isForSpeed(choice);
  const is_short = isShortDay(person, date);
  if (rhythm.cardio_days.includes(weekdayIndex(date))) {
    const share = is_short || weekdayOf(date) === longRunDay(person) ? 1 : race.share;
    return { least: share * minutes, share_of_rest: share, is_hard };
  }
  // Short days have it only where joints leave few lifts.
  if (is_short) return { least: 0, share_of_rest: 1, is_hard: false };
  const least = leastMinutes(choice, minutes, is_hard);
  // A user who finds all of it too much has no more than that, however few the lifts are.
  return { least, share_of_rest: is_overtaxed ? 0 : goal.cardio + more_of_rest, is_hard };
}

function leastMinutes(choice: Choice, minutes: number, is_hard: boolean): number {
  const { person, date, goal, is_overtaxed } = choice;
  const weeks = is_overtaxed ? 0 : Math.min(growth.weeks, weeksOfTraining(person, date));
  const grown = minutes * (1 + growth.by_week * weeks);
  if (chosenCardio(person, weekdayOf(date))) return shares.chosen * grown;
  const usual = shareOfWeek(choice) * goal.cardio * grown;
  if (is_hard) return Math.max(least_hard_minutes, shares.hard * grown, usual);
  return usual < least_minutes / 2.5 ? 0 : Math.max(least_minutes, usual);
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
  const { person, date, goal, is_overtaxed } = choice;
  const today = chosenCardio(person, weekdayOf(date));
  if (today) return isForHardPieces(today);
  const is_ready = !is_overtaxed && isReadyForSpeed(person, date);
  return goal.cardio > 0 && is_ready && fastDays(choice).includes(weekdayIndex(date));
}

/** The weekdays for hard pieces: those that the user has chosen, else the second one that has cardio. */
export function fastDays(choice: Choice): number[] {
  const { person, date } = choice;
  const days = daysWithCardio(choice);
  const chosen = days.filter(day => isForHardPieces(chosenCardio(person, weekdays[day]!)));
  if (chosen.length > 0) return chosen;
  const isForLongRun = (day: number) =>
    weekdays[day] === longRunDay(person) && !isShortDay(person, date, day);
  const able = days.filter(day => isSpacedDay(choice, day) && !isForLongRun(day));
  return able.slice(0, 2).slice(-1);
}

/** The weekdays that have cardio: of short ones those that have nothing else. */
function daysWithCardio({ person, date, rhythm: { days, cardio_days } }: Choice): number[] {
  const hard = days.filter(day => weekdays[day] !== easyDay(person));
  return hard.filter(day => cardio_days.includes(day) || !isShortDay(person, date, day));
}

/** Of days in a row every other one, but beside one that the user has chosen for cardio only that. */
export function isSpacedDay(choice: Choice, weekday: number): boolean {
  const days = daysWithCardio(choice);
  if (choice.rhythm.days.includes(weekday) && !days.includes(weekday)) return false;
  const isChosen = (day: number) => days.includes(day) && !!chosenCardio(choice.person, weekdays[day]!);
  const is_beside = isChosen((weekday + 6) % 7) || isChosen((weekday + 1) % 7);
  return isChosen(weekday) === is_beside ? isEveryOther(days, weekday) : isChosen(weekday);
}

/** The last one is among them: it may be the longest. */
function isEveryOther(days: number[], weekday: number): boolean {
  if (weekday === 0 && days.includes(6)) return false;
  return !days.includes(weekday + 1) || !isEveryOther(days, weekday + 1);
}
