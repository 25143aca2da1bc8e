import type { ExtraWorkout, ProtocolType } from '../protocol';
import { Choice } from './choice';
import { addDays, weekdayIndex, weekdayOf } from './dates';
import type { ExerciseFacts } from './exercises';
import { weekdays } from './preferences';
import { lower_body, type Place, places_for, sessionsFor } from './programmes';
import { isTrainingDay, minutesOf, trainingDays } from './schedule';
import {
  minutesOfLifts,
  type PlannedExercise,
  planCardio,
  planLifts,
  planStretches,
  planWarmUp,
} from './workout_parts';
import { type Day, isOn, type Planner, preference } from './world';

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const day = person.days[date] ?? {};
  if (day.missed || (day.sore_muscles?.length ?? 0) >= 8) return [];
  if (day.minutes !== undefined || isTrainingDay(person, date)) return planWorkout(person, date, day);
  const missed = missedDayMovedTo(person, date);
  if (!missed) return [];
  const workout = planWorkout(person, missed, { ...person.days[missed], missed: false });
  return workout.filter(exercise => exercise.phase === 'main_workout');
}

/** Exercises of one class for so many minutes, none of which the day already holds. */
export function planExtra(
  person: Planner,
  date: string,
  type: ExtraWorkout,
  minutes: number,
  taken: number[],
): PlannedExercise[] {
  const choice = new Choice(person, date, person.days[date], taken);
  if (type === 'cardio') return planCardio(choice, minutes, 'time_distance');
  if (type === 'mobility') {
    const moves = planWarmUp(choice, [], Math.max(1, Math.round(minutes / 2)));
    return moves.map(each => ({ ...each, phase: 'main_workout' }));
  }
  const wanted = Object.keys(places_for).filter(
    muscle => type === 'resistance' || lower_body.includes(muscle) === (type === 'resistance_lower'),
  );
  return planLifts(choice, placesFor(wanted), minutes * 60);
}

/** Another exercise for the same muscle, measured alike, in place of one that is out of question. */
export function planInstead(
  person: Planner,
  date: string,
  old: ExerciseFacts,
  taken: number[],
): ExerciseFacts | undefined {
  return new Choice(person, date, person.days[date], taken).like(old);
}

/** Each missed workout goes to the next day off within a week that no earlier one has taken. */
function missedDayMovedTo(person: Planner, date: string): string | undefined {
  const taken = new Set<string>();
  for (let back = 14; back > 0; back--) {
    const missed = addDays(date, -back);
    if (!person.days[missed]?.missed || !isTrainingDay(person, missed)) continue;
    const free = [1, 2, 3, 4, 5, 6, 7]
      .map(days => addDays(missed, days))
      .find(day => !taken.has(day) && isFree(person, day));
    if (free === date) return missed;
    if (free) taken.add(free);
  }
  return undefined;
}

function isFree(person: Planner, date: string): boolean {
  return !isTrainingDay(person, date) && person.days[date]?.minutes === undefined;
}

function planWorkout(person: Planner, date: string, day: Day): PlannedExercise[] {
  const choice = new Choice(person, date, day);
  const minutes = minutesOf(person, date, day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_ups = isOn(person, 'exclude_mobility') ? 0 : frame;
  const stretches = isOn(person, 'exclude_flexibility') ? 0 : frame;
  const main = planMain(choice, minutes - 2 * (warm_ups + stretches));
  return [
    ...planWarmUp(choice, main, warm_ups),
    ...main,
    ...planStretches(choice, main, stretches, 'cool_down'),
  ];
}

const cardio_types: Record<string, ProtocolType> = {
  HIIT: 'cardio_intervals',
  intervals: 'cardio_intervals',
  any_cardio: 'sets_time_pace',
  steady_state: 'time_distance',
};

/** Lifts, and cardio in the rest of the time. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal, is_tired } = choice;
  const chosen = preference(person, `cardio_day_${weekdayOf(date)}`);
  const type = cardio_types[chosen];
  const with_cardio = !isOn(person, 'exclude_endurance');
  if (with_cardio && chosen === 'HIIT') return planCardio(choice, minutes, type!);
  const share = with_cardio ? Math.max(goal.cardio, type ? 0.33 : 0) : 0;
  const for_lifts = minutes * (goal.stretches ? 0.35 : 1 - share);
  const lifts = planLifts(choice, wantedPlaces(choice), 60 * for_lifts);
  if (goal.stretches) {
    const left = minutes - minutesOfLifts(lifts);
    return [...lifts, ...planStretches(choice, lifts, Math.round(left / 3.6), 'main_workout')];
  }
  const left = minutes - (is_tired ? for_lifts : minutesOfLifts(lifts));
  if (!with_cardio || left < (share > 0.15 ? 3 : 6)) return lifts;
  const cardio = planCardio(choice, Math.round(left), type ?? 'time_distance');
  return goal.first === 'cardio' ? [...cardio, ...lifts] : [...lifts, ...cardio];
}

/** Places for the muscles of the weekday, then for the chosen ones, then those of the session that has its turn. */
function wantedPlaces({ person, date, goal, turn }: Choice): Place[] {
  const weekday = weekdayIndex(date) + 1;
  const scheduled = person.muscles_schedule.filter(pair => pair.day_of_week === weekday);
  const chosen = person.preferences.filter(({ category, text }) => category === 'muscles' && text === '1');
  const first = placesFor([...scheduled, ...chosen].map(({ type }) => type));
  if (isOn(person, 'user_muscle_control') && chosen.length > 0) return [...first, ...first, ...first];
  const days = trainingDays(person).map(name => weekdays.findIndex(each => each === name));
  const in_a_row = days.some((day, at) => at > 0 && day - days[at - 1]! === 1);
  const sessions = sessionsFor(goal, days.length, in_a_row);
  return [...new Set([...first, ...sessions[turn % sessions.length]!])];
}

function placesFor(muscles: string[]): Place[] {
  return [...new Set(muscles.flatMap(muscle => places_for[muscle] ?? []))];
}
