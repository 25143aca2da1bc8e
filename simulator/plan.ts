import type { ExtraWorkout } from '../protocol';
import { Choice, inTurn, minutesOf, type PlannedExercise } from './choice';
import { addDays, weekdayIndex, weekdayOf } from './dates';
import { type ExerciseFacts, findExercise, mainMuscles } from './exercises';
import { weekdays } from './preferences';
import { type Place, places, sessions } from './programmes';
import { isTrainingDay, minutesOf as minutesOfDay, trainingDays } from './schedule';
import { type Day, isOn, type Planner, preference } from './world';

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const day = person.days[date] ?? {};
  if (day.missed || (day.sore_muscles?.length ?? 0) >= 8) return [];
  if (hasWorkout(person, date)) return planWorkout(person, date, day);
  const missed = missedDayMovedTo(person, date);
  if (!missed) return [];
  const workout = planWorkout(person, missed, { ...person.days[missed], missed: false });
  return workout.filter(exercise => exercise.phase === 'main_workout');
}

/** Exercises of one class for so many minutes. */
export function planExtra(choice: Choice, type: ExtraWorkout, minutes: number): PlannedExercise[] {
  if (type === 'cardio') return choice.cardio(minutes);
  const [lower, upper] = sessions.in_parts;
  if (type === 'resistance_lower') return choice.lifts(lower!, minutes);
  if (type === 'resistance_upper') return choice.lifts(upper!, minutes);
  if (type === 'resistance') return choice.lifts(inTurn(sessions.whole_body, choice.turn + 1)!, minutes);
  return choice.warmUp([], Math.max(1, Math.round(minutes / 2)), 'main_workout');
}

/** Each missed workout goes to the next day off within a week that no earlier one has taken. */
function missedDayMovedTo(person: Planner, date: string): string | undefined {
  const taken = new Set<string>();
  for (let back = 14; back > 0; back--) {
    const missed = addDays(date, -back);
    if (!person.days[missed]?.missed || !isTrainingDay(person, missed)) continue;
    const week = [1, 2, 3, 4, 5, 6, 7].map(days => addDays(missed, days));
    const free = week.find(each => !taken.has(each) && !hasWorkout(person, each));
    if (free === date) return missed;
    if (free) taken.add(free);
  }
  return undefined;
}

function hasWorkout(person: Planner, date: string): boolean {
  return person.days[date]?.minutes !== undefined || isTrainingDay(person, date);
}

function planWorkout(person: Planner, date: string, day: Day): PlannedExercise[] {
  const choice = new Choice(person, date, [], day);
  const minutes = minutesOfDay(person, date, day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_ups = isOn(person, 'exclude_mobility') ? 0 : frame;
  const stretches = isOn(person, 'exclude_flexibility') ? 0 : frame;
  const main = planMain(choice, minutes - 2.2 * (warm_ups + stretches));
  return [...choice.warmUp(main, warm_ups), ...main, ...choice.stretches(main, stretches)];
}

/** Lifts, and cardio in the rest of the time. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal } = choice;
  const chosen = preference(person, `cardio_day_${weekdayOf(date)}`) || 'not_selected';
  const with_cardio = !isOn(person, 'exclude_endurance');
  if (with_cardio && chosen === 'HIIT') return [1, 2, 3].flatMap(() => choice.cardio(minutes / 3, true));
  const share = with_cardio ? Math.max(goal.cardio, chosen === 'not_selected' ? 0 : 0.33) : 0;
  const for_cardio = share && Math.max(3, share * minutes);
  const for_lifts = goal.stretches ? 0.35 * minutes : minutes - for_cardio;
  const lifts = choice.lifts(wantedPlaces(choice, for_lifts), for_lifts);
  const left = minutes - (choice.is_tired ? for_lifts : minutesOf(lifts));
  if (goal.stretches) return [...lifts, ...choice.stretches(lifts, Math.round(left / 3.7), 'main_workout')];
  if (!with_cardio || left < (share > 0 ? 3 : 6)) return lifts;
  const cardio = choice.cardio(left, chosen === 'intervals');
  return goal.first === 'cardio' ? [...cardio, ...lifts] : [...lifts, ...cardio];
}

/** Places for the muscles of the weekday, then for the chosen ones, then those of the session that has its turn. */
function wantedPlaces(choice: Choice, minutes: number): Place[] {
  const { person, date, goal, turn } = choice;
  const weekday = weekdayIndex(date) + 1;
  const scheduled = person.muscles_schedule.filter(pair => pair.day_of_week === weekday);
  const chosen = person.preferences.filter(({ category, text }) => category === 'muscles' && text === '1');
  const first = [...scheduled, ...chosen].flatMap(({ type }) => placesFor(type));
  if (isOn(person, 'user_muscle_control') && chosen.length > 0) return [...first, ...first, ...first];
  const days = trainingDays(person).map(name => weekdays.indexOf(name));
  const in_a_row = days.some((day, at) => at > 0 && day - days[at - 1]! === 1);
  const splits = in_a_row && choice.fill('push') && choice.fill('row');
  const kind = goal.first === 'cardio' ? 'runners' : splits ? 'in_parts' : 'whole_body';
  // Who trains twice a week has the two sessions that hold everything.
  const session = inTurn(sessions[kind].slice(0, Math.max(2, days.length)), turn)!;
  const wanted = [...new Set([...first, ...session])];
  return goal.first === 'power' && minutes > 12 ? wanted : wanted.filter(place => place !== 'power');
}

/** Those whose best exercise is for a muscle. */
function placesFor(muscle: string): Place[] {
  const group = muscle === 'lower_back' ? 'low_back' : muscle;
  const isFor = (row: ExerciseFacts) => row.kind === 'strength' && mainMuscles(row).includes(group);
  return (Object.keys(places) as Place[]).filter(place => isFor(findExercise(places[place][0]![0]!)!));
}
