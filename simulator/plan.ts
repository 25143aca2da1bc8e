import type { ExtraWorkout } from '../protocol';
import { minutesOfCardio, planCardio } from './cardio_choice';
import { minutesWeeksAgo } from './cardio_doses';
import { Choice, inTurn, isForCardio, type PlannedExercise } from './choice';
import { addDays, weekdayOf, weekNumber } from './dates';
import { trainedDays } from './history';
import { minutesOf, planLifts } from './lift_choice';
import { hard_day, slow_to_recover } from './limits';
import { sessions } from './programmes';
import { minutesOf as minutesOfDay, trainingDays, workoutDayOf } from './schedule';
import { liftedBy, wantedLifts } from './wanted';
import { isOn, levelOf, type Planner, preference } from './world';

/** The minutes that a move of the warm-up or a stretch takes, with the way to the next. */
const minutes_of_move = 2.2;
/** The most cardio where a goal asks for less: a share of the main part, or of what lifts leave of it. */
const longest_cardio = { of_day: 0.25, of_rest: 0.6 };
/** Stretches fill what is left from so many minutes on. */
const shortest_stretches = 5;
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
  if (type === 'cardio') return planCardio(choice, minutes);
  if (type === 'mobility') return choice.warmUp([], Math.ceil(minutes / 3), 'main_workout');
  if (type === 'resistance') return planLifts(choice, inTurn(sessions.whole_body, choice.turn + 1)!, minutes);
  const [lower, upper] = sessions.on_days_in_a_row;
  return planLifts(choice, type === 'resistance_lower' ? lower! : upper!, minutes);
}

function planWorkout(person: Planner, date: string, resting: string[]): PlannedExercise[] {
  const choice = new Choice(person, date, [], resting);
  const minutes = minutesOfDay(person, date, choice.day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_ups = isOn(person, 'exclude_mobility') ? 0 : frame;
  const stretches = isOn(person, 'exclude_flexibility') ? 0 : frame;
  const main = choice.is_for_recovery
    ? choice.warmUp([], 2 + frame, 'main_workout')
    : planMain(choice, minutes - minutes_of_move * (warm_ups + stretches));
  return [...choice.warmUp(main, warm_ups), ...main, ...choice.stretches(main, stretches)];
}

/** Lifts, and cardio in the rest of the time. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal } = choice;
  const cardio_day = preference(person, `cardio_day_${weekdayOf(date)}`) || 'not_selected';
  if (goal.focus === 'stretches' && cardio_day === 'not_selected') return planStretches(choice, minutes);
  const with_cardio = !isOn(person, 'exclude_endurance');
  const for_cardio = with_cardio ? Math.min(minutes, cardioMinutes(choice, minutes, cardio_day)) : 0;
  const for_lifts = minutes - for_cardio;
  const lifts = for_lifts < 3 ? [] : wantedLifts(choice, for_lifts);
  // Who takes it easy gets fewer sets, and no more cardio for it than there was before.
  const unfilled = minutes - Math.min(for_lifts, minutesOf(lifts));
  const left = choice.is_easy
    ? Math.min(unfilled, Math.max(for_cardio, minutesWeeksAgo(person, date) ?? 0))
    : unfilled;
  if (!with_cardio || Math.round(left) < 5) return lifts;
  const is_hard =
    isHardDay(cardio_day) ||
    (cardio_day !== 'steady_state' && lifts.length > 0 && left >= hard_day.usual && isForSpeed(choice));
  // Long days of lifting have few sets: a run fills most of what they leave.
  const most = Math.max(5, for_cardio, longest_cardio.of_day * minutes, longest_cardio.of_rest * left);
  const is_long = lifts.length > 0 && left - most >= shortest_stretches;
  const cardio = planCardio(choice, is_long ? most : left, is_hard);
  // Joints that are to be spared may leave none, or nothing that one does for long.
  const open = left - minutesOfCardio(cardio);
  const stretches = open >= shortest_stretches ? choice.longStretches(lifts, open) : [];
  return goal.focus === 'cardio' ? [...cardio, ...lifts, ...stretches] : [...lifts, ...cardio, ...stretches];
}

/** A few lifts that warm the muscles, and long stretches. */
function planStretches(choice: Choice, minutes: number): PlannedExercise[] {
  const lifts = wantedLifts(choice, 0.35 * minutes);
  return [...lifts, ...choice.longStretches(lifts, minutes - minutesOf(lifts))];
}

/** Who trains for a race or a game also gets fast, once a week, but not between days of training or beside chosen days. */
function isForSpeed({ person, date, goal, resting, sessions_a_week, turn }: Choice): boolean {
  const has_chosen = trainingDays(person).some(day => isHardDay(preference(person, `cardio_day_${day}`)));
  const is_due = turn % Math.max(3, sessions_a_week) === 1 && hasTrained(person, date);
  return !!goal.focus && resting.length === 0 && !has_chosen && is_due;
}

/** Whoever is new to training has two months without anything fast. */
function hasTrained(person: Planner, date: string): boolean {
  return levelOf(person, 'experience_level') > 1 || trainedDays(person.days, '', date).length > 24;
}

const isHardDay = (cardio_day: string) => ['HIIT', 'intervals'].includes(cardio_day);

/** Who trains for a race goes long once a week, and so does who is to be tested. */
function cardioMinutes(choice: Choice, minutes: number, cardio_day: string): number {
  const { person, date, goal, sessions_a_week, turn } = choice;
  if (isForCardio(person, date)) return minutes;
  if (cardio_day === 'HIIT' && goal.focus !== 'cardio') return hard_day.minutes;
  // Each week on another day, since it leaves little time for lifts.
  const is_long = sessions_a_week > 2 && (turn + weekNumber(date)) % sessions_a_week === 0;
  const { long_run = Infinity } = goal;
  if (is_long && minutes > long_run + 5) return long_run;
  const wanted = Math.max(leastCardio(cardio_day, minutes), goal.cardio * minutes);
  // Less than five minutes aren't worth it: two a day become five on two days of five.
  return (turn * wanted) % 5 < wanted ? Math.max(5, wanted) : 0;
}

/** A day that somebody has chosen for cardio has a third of it; hard pieces need some easy minutes before them. */
function leastCardio(cardio_day: string, minutes: number): number {
  if (cardio_day === 'not_selected') return 0;
  const has_pieces = isHardDay(cardio_day) && minutes > 15;
  return Math.max(has_pieces ? hard_day.least : 5, 0.33 * minutes);
}
