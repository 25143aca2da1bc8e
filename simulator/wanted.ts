import { type Choice, inTurn, type PlannedExercise } from './choice';
import { weekdayIndex, weekNumber } from './dates';
import { type ExerciseFacts, mainMuscles } from './exercises';
import { weakMuscles } from './fitness_tests';
import { slow_to_recover } from './limits';
import { between_days, big, type Place, places, sessions } from './programmes';
import { isOn, type Planner } from './world';

/** The muscles that a strength exercise is for. */
export function liftedBy(facts: ExerciseFacts): string[] {
  return facts.kind === 'strength' ? mainMuscles(facts) : [];
}

/** Whether a strength exercise is there for a muscle that people can choose. */
export function isFor(facts: ExerciseFacts, muscle: string): boolean {
  return liftedBy(facts).includes(muscle === 'lower_back' ? 'low_back' : muscle);
}

/** The lifts of the session that has its turn, and what the person wants or needs beside it. */
export function wantedLifts(choice: Choice, minutes: number): PlannedExercise[] {
  const wish = wishOf(choice);
  return choice.lifts(wantedPlaces(choice, wish), minutes, wish);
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
  const between = resting.length > 0 ? between_days : [];
  return [...new Set([...first, ...before, ...(wish ? [wish] : []), ...session, ...between])];
}

/** A place for one of the chosen muscles in turn, else for one that a test has found weak. */
function wishOf(choice: Choice): Place | undefined {
  const { person, turn } = choice;
  const chosen = chosenMuscles(person);
  const weak = weakMuscles(person, 'stronger');
  // Who is new to all of it has nothing that lags behind.
  const muscle = inTurn(chosen.length > 0 || weak.length > 3 ? chosen : weak, turn);
  if (!muscle) return undefined;
  const found = placesFor(choice, muscle);
  const needs_rest = trainsInARow(choice) && slow_to_recover.includes(muscle);
  const session = needs_rest ? sessionOf(choice) : found;
  return inTurn(
    found.filter(place => session.includes(place)),
    turn,
  );
}

const trainsInARow = ({ days }: Choice) => days.some(day => days.includes(day + 1));

/** The places of the session that has its turn. */
function sessionOf(choice: Choice): Place[] {
  const { goal, sessions_a_week, turn } = choice;
  const in_a_row = trainsInARow(choice);
  const splits = in_a_row && choice.fill('push') && choice.fill('row');
  const kind = goal.focus === 'cardio' ? 'beside_runs' : splits ? 'on_days_in_a_row' : 'whole_body';
  // Two hold everything; on days in a row they are those that differ most.
  const few = in_a_row && kind === 'whole_body' ? sessions[kind].slice(1) : sessions[kind];
  const session = inTurn(few.slice(0, Math.max(2, sessions_a_week)), turn)!;
  // Knees that are to be spared leave the hips to train.
  return choice.fill('squat') ? session : session.map(place => (place === 'squat' ? 'bridge' : place));
}

/** Those that have an exercise for a muscle, if possible for it alone. */
function placesFor(choice: Choice, muscle: string): Place[] {
  const found = (Object.keys(places) as Place[]).filter(place => {
    const facts = place === 'power' ? undefined : choice.fill(place);
    return facts && isFor(facts, muscle);
  });
  const small = found.filter(place => !big.includes(place));
  return small.length > 0 ? small : found;
}
