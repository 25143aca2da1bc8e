import type { ExtraWorkout } from '../protocol';
import { Choice, inTurn, minutesOf, type PlannedExercise } from './choice';
import { weekdayIndex, weekdayOf } from './dates';
import { type ExerciseFacts, mainMuscles } from './exercises';
import { type Place, places, sessions } from './programmes';
import { minutesOf as minutesOfDay, workoutDayOf } from './schedule';
import { isOn, levelOf, type Planner, preference } from './world';

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const { missed, sore_muscles = [] } = person.days[date] ?? {};
  const planned_for = workoutDayOf(person, date);
  if (missed || sore_muscles.length >= 8 || !planned_for) return [];
  const workout = planWorkout(person, planned_for);
  return planned_for === date ? workout : workout.filter(({ phase }) => phase === 'main_workout');
}

/** Exercises of one class for so many minutes. */
export function planExtra(choice: Choice, type: ExtraWorkout, minutes: number): PlannedExercise[] {
  if (type === 'cardio') return choice.cardio(minutes);
  if (type === 'mobility') return choice.warmUp([], Math.ceil(minutes / 3), 'main_workout');
  if (type === 'resistance') return choice.lifts(inTurn(sessions.whole_body, choice.turn + 1)!, minutes);
  const [lower, upper] = sessions.on_days_in_a_row;
  return choice.lifts(type === 'resistance_lower' ? lower! : upper!, minutes);
}

function planWorkout(person: Planner, date: string): PlannedExercise[] {
  const choice = new Choice(person, date);
  const minutes = minutesOfDay(person, date, choice.day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_ups = isOn(person, 'exclude_mobility') ? 0 : frame;
  const stretches = isOn(person, 'exclude_flexibility') ? 0 : frame;
  const main = planMain(choice, minutes - 2.2 * (warm_ups + stretches));
  return [...choice.warmUp(main, warm_ups), ...main, ...choice.stretches(main, stretches)];
}

/** Lifts, and stretches or cardio in the rest of the time: five minutes or more, if need be on fewer days. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal } = choice;
  const cardio_day = preference(person, `cardio_day_${weekdayOf(date)}`) || 'not_selected';
  const with_cardio = !isOn(person, 'exclude_endurance');
  if (with_cardio && cardio_day === 'HIIT') return [1, 2, 3].flatMap(() => choice.cardio(minutes / 3, true));
  const least = cardio_day === 'not_selected' ? 0 : Math.max(5, 0.33 * minutes);
  const wanted = Math.max(least, goal.cardio * minutes);
  const for_cardio = with_cardio && (choice.turn * wanted) % 5 < wanted ? Math.max(5, wanted) : 0;
  const for_lifts = goal.focus === 'stretches' ? 0.35 * minutes : minutes - for_cardio;
  const lifts = choice.lifts(wantedPlaces(choice), for_lifts);
  const left = minutes - (choice.is_tired ? for_lifts : minutesOf(lifts));
  if (goal.focus === 'stretches')
    return [...lifts, ...choice.stretches(lifts, Math.round(left / 3.7), 'main_workout')];
  if (!with_cardio || Math.round(left) < 5) return lifts;
  // Who trains for a race or a game also gets fast: every third time half of it is sprints.
  const is_fast = goal.focus && left > 8 && choice.turn % 3 === 1 && levelOf(person, 'experience_level') > 2;
  const sprints = is_fast ? choice.cardio(left / 2, true) : [];
  const steady = choice.cardio(sprints.length > 0 ? left / 2 : left, cardio_day === 'intervals');
  return goal.focus === 'cardio' ? [...steady, ...sprints, ...lifts] : [...lifts, ...steady, ...sprints];
}

/** Places for the muscles of the weekday, then for the chosen ones, then those of the session that has its turn. */
function wantedPlaces(choice: Choice): Place[] {
  const { person, date, days, goal, turn } = choice;
  const scheduled = person.muscles_schedule.filter(pair => pair.day_of_week === weekdayIndex(date) + 1);
  const chosen = person.preferences.filter(({ category, text }) => category === 'muscles' && text === '1');
  const first = [...scheduled, ...chosen].flatMap(({ type }) => placesFor(type));
  // Then a place has up to three exercises.
  if (isOn(person, 'user_muscle_control') && chosen.length > 0) return [...first, ...first, ...first];
  const splits = days.some(day => days.includes(day + 1)) && choice.fill('push') && choice.fill('row');
  const kind = goal.focus === 'cardio' ? 'beside_runs' : splits ? 'on_days_in_a_row' : 'whole_body';
  // Who trains twice a week has the two sessions that hold everything.
  return [...new Set([...first, ...inTurn(sessions[kind].slice(0, Math.max(2, days.length)), turn)!])];
}

/** Those whose best exercise is for a muscle. */
function placesFor(muscle: string): Place[] {
  const group = muscle === 'lower_back' ? 'low_back' : muscle;
  const isFor = (row: ExerciseFacts) => row.kind === 'strength' && mainMuscles(row).includes(group);
  return (Object.keys(places) as Place[]).filter(place => isFor(places[place][0]![0]!));
}
