import type { ExtraWorkout } from '../protocol';
import { Choice, inTurn, isForCardio, minutesOf, type PlannedExercise } from './choice';
import { addDays, weekdayOf } from './dates';
import { hard_day, slow_to_recover } from './limits';
import { sessions } from './programmes';
import { minutesOf as minutesOfDay, trainingDays, workoutDayOf } from './schedule';
import { liftedBy, wantedLifts } from './wanted';
import { isOn, levelOf, type Planner, preference } from './world';

/** The minutes that a move of the warm-up or a stretch takes, with the way to the next. */
const minutes_of_move = 2.2;
/** The share of the main part that cardio has at most when the goal asks for less. */
const longest_cardio = 0.25;
/** With so many sore muscles nothing is left to train. */
const too_sore = 8;

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const { missed, sore_muscles = [] } = person.days[date] ?? {};
  // A missed workout may have moved here.
  const planned_for = workoutDayOf(person, date);
  if (missed || sore_muscles.length >= too_sore || !planned_for) return [];
  return planWorkout(person, planned_for, workedBeside(person, date));
}

/** The big muscles that work on the days beside one that is none of training: they need a day to be fresh again. */
function workedBeside(person: Planner, date: string): string[] {
  const isUsual = (day: string) => trainingDays(person).includes(weekdayOf(day));
  if (isUsual(date) || person.sign_up_date.startsWith(date)) return [];
  const beside = [addDays(date, -1), addDays(date, 1)].filter(isUsual);
  const worked = beside.flatMap(day => planDay(person, day).flatMap(({ facts }) => liftedBy(facts)));
  return slow_to_recover.filter(muscle => worked.includes(muscle));
}

/** What a week from a day on trains, as it is planned before anything is done. */
export function planWeek(person: Planner, from: string): PlannedExercise[] {
  return [0, 1, 2, 3, 4, 5, 6].flatMap(days => planDay(person, addDays(from, days)));
}

/** Exercises of one class for so many minutes. */
export function planExtra(choice: Choice, type: ExtraWorkout, minutes: number): PlannedExercise[] {
  if (type === 'cardio') return choice.cardio(minutes);
  if (type === 'mobility') return choice.warmUp([], Math.ceil(minutes / 3), 'main_workout');
  if (type === 'resistance') return choice.lifts(inTurn(sessions.whole_body, choice.turn + 1)!, minutes);
  const [lower, upper] = sessions.on_days_in_a_row;
  return choice.lifts(type === 'resistance_lower' ? lower! : upper!, minutes);
}

function planWorkout(person: Planner, date: string, resting: string[]): PlannedExercise[] {
  const choice = new Choice(person, date, [], resting);
  const minutes = minutesOfDay(person, date, choice.day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_ups = isOn(person, 'exclude_mobility') ? 0 : frame;
  const stretches = isOn(person, 'exclude_flexibility') ? 0 : frame;
  const main = planMain(choice, minutes - minutes_of_move * (warm_ups + stretches));
  return [...choice.warmUp(main, warm_ups), ...main, ...choice.stretches(main, stretches)];
}

/** Lifts, and cardio in the rest of the time. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal } = choice;
  const cardio_day = preference(person, `cardio_day_${weekdayOf(date)}`) || 'not_selected';
  if (goal.focus === 'stretches' && cardio_day === 'not_selected') return planStretches(choice, minutes);
  const with_cardio = !isOn(person, 'exclude_endurance');
  const for_lifts = minutes - (with_cardio ? cardioMinutes(choice, minutes, cardio_day) : 0);
  const lifts = for_lifts < 3 ? [] : wantedLifts(choice, for_lifts);
  const left = minutes - Math.min(for_lifts, minutesOf(lifts) + choice.minutes_saved);
  if (!with_cardio || Math.round(left) < 5) return lifts;
  const is_hard =
    ['HIIT', 'intervals'].includes(cardio_day) ||
    (cardio_day !== 'steady_state' && lifts.length > 0 && left > 8 && isForSpeed(choice));
  // Long days of lifting have few sets: beside a run they leave time for stretches.
  const is_long = lifts.length > 0 && !isOn(person, 'exclude_flexibility');
  const most = is_long ? Math.max(5, minutes - for_lifts, 0.6 * left, longest_cardio * minutes) : minutes;
  const cardio_minutes = Math.min(left, most);
  const cardio = choice.cardio(cardio_minutes, is_hard);
  // Joints that are to be spared may leave none.
  if (cardio.length === 0) return [...lifts, ...choice.longStretches(lifts, left)];
  if (goal.focus === 'cardio') return [...cardio, ...lifts];
  const stretches = Math.floor((left - cardio_minutes) / minutes_of_move);
  return [...lifts, ...cardio, ...choice.stretches(lifts, stretches)];
}

/** A few lifts that warm the muscles, and long stretches. */
function planStretches(choice: Choice, minutes: number): PlannedExercise[] {
  const lifts = wantedLifts(choice, 0.35 * minutes);
  return [...lifts, ...choice.longStretches(lifts, minutes - minutesOf(lifts))];
}

/** Who trains for a race or a game also gets fast, every third time, but not between days of training. */
function isForSpeed({ person, goal, resting, turn }: Choice): boolean {
  return !!goal.focus && resting.length === 0 && turn % 3 === 1 && levelOf(person, 'experience_level') > 2;
}

/** Who trains for a race goes long once a week. */
function cardioMinutes({ person, date, goal, turn }: Choice, minutes: number, cardio_day: string): number {
  if (isForCardio(person, date)) return minutes;
  if (cardio_day === 'HIIT') return hard_day;
  const least = cardio_day === 'not_selected' ? 0 : Math.max(5, 0.33 * minutes);
  const wanted = Math.max(least, goal.cardio * minutes);
  // Less than five minutes aren't worth it: two a day become five on two days of five.
  return (turn * wanted) % 5 < wanted ? Math.max(5, wanted) : 0;
}
