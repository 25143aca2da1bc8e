import type { ExtraWorkout } from '../protocol';
import { Choice, inTurn, isForCardio, minutesOf, type PlannedExercise } from './choice';
import { addDays, weekdayIndex, weekdayOf, weekNumber } from './dates';
import { type ExerciseFacts, mainMuscles } from './exercises';
import { weakMuscles } from './fitness_tests';
import * as coach from './programmes';
import { type Place, places, sessions } from './programmes';
import { minutesOf as minutesOfDay, trainingDays, workoutDayOf } from './schedule';
import { isOn, levelOf, type Planner, preference } from './world';

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const { missed, sore_muscles = [] } = person.days[date] ?? {};
  const planned_for = workoutDayOf(person, date);
  if (missed || sore_muscles.length >= 8 || !planned_for) return [];
  return planWorkout(person, planned_for, workedBeside(person, date));
}

/** The big muscles that work on the days beside one that is none of training: they need a day to be fresh again. */
function workedBeside(person: Planner, date: string): string[] {
  const isUsual = (day: string) => trainingDays(person).includes(weekdayOf(day));
  if (isUsual(date) || person.sign_up_date.startsWith(date)) return [];
  const beside = [addDays(date, -1), addDays(date, 1)].filter(isUsual);
  const worked = beside.flatMap(day => planDay(person, day).flatMap(({ facts }) => liftedBy(facts)));
  return coach.slow_to_recover.filter(muscle => worked.includes(muscle));
}

const liftedBy = (facts: ExerciseFacts) => (facts.kind === 'strength' ? mainMuscles(facts) : []);

/** Whether somebody can do an exercise that is there for a muscle. */
export function hasExerciseFor(person: Planner, date: string, muscle: string): boolean {
  const choice = new Choice(person, date);
  return placesFor(choice, muscle).length > 0;
}

/** Whether there are weights that somebody can lift with many muscles at once. */
export function liftsWeights(person: Planner, date: string): boolean {
  const choice = new Choice(person, date);
  return coach.big.some(place => choice.fill(place)?.protocol_type === 'set_rep');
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
  const main = planMain(choice, minutes - 2.2 * (warm_ups + stretches));
  return [...choice.warmUp(main, warm_ups), ...main, ...choice.stretches(main, stretches)];
}

/** Lifts, and stretches or cardio in the rest of the time. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal } = choice;
  const cardio_day = preference(person, `cardio_day_${weekdayOf(date)}`) || 'not_selected';
  const for_cardio = isOn(person, 'exclude_endurance') ? 0 : cardioMinutes(choice, minutes, cardio_day);
  const stretches_most = goal.focus === 'stretches' && cardio_day === 'not_selected';
  const for_lifts = stretches_most ? 0.35 * minutes : minutes - for_cardio;
  const wish = wishOf(choice);
  const lifts = for_lifts < 3 ? [] : choice.lifts(wantedPlaces(choice, wish), for_lifts, wish);
  const left = minutes - (choice.is_tired ? for_lifts : minutesOf(lifts));
  if (stretches_most) return [...lifts, ...choice.stretches(lifts, Math.round(left / 3.7), 'main_workout')];
  if (isOn(person, 'exclude_endurance') || Math.round(left) < 5) return lifts;
  // Who trains for a race or a game also gets fast.
  const is_fast =
    goal.focus &&
    lifts.length > 0 &&
    left > 8 &&
    choice.turn % 3 === 1 &&
    levelOf(person, 'experience_level') > 2;
  const is_hard = ['HIIT', 'intervals'].includes(cardio_day) || (!!is_fast && cardio_day !== 'steady_state');
  const cardio = choice.cardio(left, is_hard);
  if (cardio.length === 0)
    return [...lifts, ...choice.stretches(lifts, Math.round(left / 3.7), 'main_workout')];
  return goal.focus === 'cardio' ? [...cardio, ...lifts] : [...lifts, ...cardio];
}

/** Five or more, if need be on fewer days. Who trains for a race goes long once a week. */
function cardioMinutes({ person, date, goal, turn }: Choice, minutes: number, cardio_day: string): number {
  if (isForCardio(person, date)) return minutes;
  if (cardio_day === 'HIIT') return coach.hard_day;
  const least = cardio_day === 'not_selected' ? 0 : Math.max(5, 0.33 * minutes);
  const wanted = Math.max(least, goal.cardio * minutes);
  return (turn * wanted) % 5 < wanted ? Math.max(5, wanted) : 0;
}

function chosenMuscles(person: Planner): string[] {
  const chosen = person.preferences.filter(({ category, text }) => category === 'muscles' && text === '1');
  return chosen.map(({ type }) => type);
}

/** Places for the muscles of the weekday, then those of the session that has its turn, with one more for a wish. */
function wantedPlaces(choice: Choice, wish?: Place): Place[] {
  const { person, date, resting, sessions_a_week } = choice;
  const scheduled = person.muscles_schedule.filter(pair => pair.day_of_week === weekdayIndex(date) + 1);
  const first = scheduled.flatMap(({ type }) => placesFor(choice, type));
  // Then a place has up to three exercises.
  const chosen = chosenMuscles(person).flatMap(muscle => placesFor(choice, muscle));
  if (isOn(person, 'user_muscle_control') && chosen.length > 0)
    return [...first, ...chosen, ...chosen, ...chosen];
  const session = sessionOf(choice);
  // On the shortest days the wish has its turn every other week.
  const is_soon = sessions_a_week > 2 && weekNumber(date) % 2 === 1;
  const before = session.slice(0, (session[0] === 'power' ? 1 : 0) + (is_soon ? 1 : 2));
  const between = resting.length > 0 ? coach.between_days : [];
  return [...new Set([...first, ...before, ...(wish ? [wish] : []), ...session, ...between])];
}

/** A place for one of the chosen muscles in turn, else for one that a test has found weak. */
function wishOf(choice: Choice): Place | undefined {
  const { person, turn } = choice;
  const chosen = chosenMuscles(person);
  const weak = weakMuscles(person, 'stronger');
  // Who is new to all of it has nothing that lags behind.
  const muscle = inTurn(chosen.length > 0 || weak.length > 3 ? chosen : weak, turn);
  return muscle ? inTurn(placesFor(choice, muscle), turn) : undefined;
}

/** The places of the session that has its turn. */
function sessionOf(choice: Choice): Place[] {
  const { days, goal, sessions_a_week, turn } = choice;
  const in_a_row = days.some(day => days.includes(day + 1));
  const splits = in_a_row && choice.fill('push') && choice.fill('row');
  const kind = goal.focus === 'cardio' ? 'beside_runs' : splits ? 'on_days_in_a_row' : 'whole_body';
  // The first two hold everything, and differ most.
  const count = in_a_row && kind === 'whole_body' ? 2 : Math.max(2, sessions_a_week);
  return inTurn(sessions[kind].slice(0, count), turn)!;
}

/** Those that have an exercise for a muscle, if possible for it alone. */
function placesFor(choice: Choice, muscle: string): Place[] {
  const group = muscle === 'lower_back' ? 'low_back' : muscle;
  const found = (Object.keys(places) as Place[]).filter(place => {
    const facts = place === 'power' ? undefined : choice.fill(place);
    return facts && liftedBy(facts).includes(group);
  });
  const small = found.filter(place => !coach.big.includes(place));
  return small.length > 0 ? small : found;
}
