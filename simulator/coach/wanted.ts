import { weekdayOf } from '../dates';
import { type ExerciseFacts, mainMuscles } from '../exercises';
import { weakMuscles } from '../fitness_tests';
import { musclesOf } from '../schedule';
import { isOn, type Planner } from '../world';
import { type Choice, inTurn, type PlannedExercise, type Wish } from './choice';
import { planLifts } from './lift_choice';
import { big, instead, type Place, places, sessions } from './programmes';

/** The muscles that a strength exercise is for. */
export function liftedBy(facts?: ExerciseFacts): string[] {
  return facts?.kind === 'strength' ? mainMuscles(facts) : [];
}

/** Whether a strength exercise is there for a muscle that people can choose. */
export function isFor(facts: ExerciseFacts, muscle: string): boolean {
  return liftedBy(facts).includes(groupOf(muscle));
}

const groupOf = (muscle: string) => (muscle === 'lower_back' ? 'low_back' : muscle);

/** The lifts of the session that has its turn, and what the person wants or needs beside it. */
export function wantedLifts(choice: Choice, minutes: number): PlannedExercise[] {
  const wish = wishOf(choice);
  return planLifts(choice, wantedPlaces(choice, wish), minutes, wish);
}

const chosenMuscles = ({ preferences }: Planner): string[] =>
  preferences.flatMap(({ category, text, type }) => (category === 'muscles' && text === '1' ? type : []));

/** Places for the muscles of the weekday and for the chosen ones, then those of the session that has its turn. */
function wantedPlaces(choice: Choice, wish?: Wish): Place[] {
  const { person, date, resting } = choice;
  const first = musclesOf(person, weekdayOf(date)).flatMap(muscle => placesFor(choice, muscle));
  // Then a place has up to three exercises.
  const chosen = chosenMuscles(person).flatMap(muscle => placesFor(choice, muscle));
  if (isOn(person, 'user_muscle_control') && chosen.length > 0)
    return [...first, ...chosen, ...chosen, ...chosen];
  const session = sessionOf(choice).filter(place => !first.includes(place));
  const places = [...first, ...(wish ? withWish(choice, session, wish) : session)];
  // Where lifts on the day before or sore muscles leave little of it, there is room for all that is fresh.
  const has_room = resting.length > 0 || !canDoSession(choice);
  return has_room ? [...new Set([...places, ...sessions.whole_body.flat()])] : places;
}

/** A chosen muscle comes first, so that short days have it; long ones have another exercise for it, or one for a weak muscle. */
function withWish(choice: Choice, session: Place[], { muscle, places }: Wish): Place[] {
  const [later, first] = places.toReversed();
  const others = session.filter((place, at) => place !== first && (place !== later || at < 3));
  // What else trains it would leave no room, but for jumps.
  const isForSame = (place: Place) => place !== 'power' && liftedBy(choice.fill(place)).includes(muscle);
  const rival = others.slice(0, 3).findIndex(isForSame);
  const at = rival < 0 ? 3 : rival;
  return [...(first ? [first] : []), ...others.slice(0, at), later!, ...others.slice(at)];
}

/** One of the chosen muscles in turn, else one that a test has found weak. */
function wishOf(choice: Choice): Wish | undefined {
  const { turn, is_apart } = choice.rhythm;
  const chosen = chosenMuscles(choice.person);
  const weak = weakMuscles(choice.person, 'stronger');
  const session = sessionOf(choice);
  // On days in a row a muscle rests in between.
  const isFresh = (muscle: string) => is_apart || placesFor(choice, muscle, session).length > 0;
  // For a user who is new to all of it no muscle lags behind.
  const muscle = inTurn((chosen.length > 0 || weak.length > 3 ? chosen : weak).filter(isFresh), turn);
  const later = muscle && inTurn(placesFor(choice, muscle), turn);
  if (!muscle || !later) return undefined;
  // What the day begins with anyway takes no time from other lifts.
  const first = session.slice(0, 3).find(place => placesFor(choice, muscle, [place]).length > 0);
  const second = first || big.includes(later) ? later : besides(choice, later, groupOf(muscle));
  return { muscle: groupOf(muscle), places: chosen.length > 0 ? [first ?? later, second] : [later] };
}

/** What else is for the muscle of a small place, if anything: the same again would bring shrugs after shrugs. */
function besides(choice: Choice, place: Place, group: string): Place {
  const others = (Object.keys(places) as Place[]).filter(each => ![place, 'power', ...big].includes(each));
  return others.find(each => liftedBy(choice.fill(each, group)).length > 0) ?? place;
}

/** The places of the session that has its turn. */
function sessionOf(choice: Choice): Place[] {
  const { sessions_a_week, takes_turns, turn } = choice.rhythm;
  const kind = choice.goal.focus === 'race' ? 'beside_runs' : (takes_turns ?? 'whole_body');
  // On days in a row two kinds alternate, through all weeks. Two sessions hold everything.
  const count = takes_turns ? 2 * Math.ceil(sessions_a_week / 2) : sessions_a_week;
  const session = inTurn(sessions[kind].slice(0, Math.max(2, count)), turn)!;
  const possible = session.map(place => possiblePlace(choice, place));
  const isMeantTwice = (place: Place, at: number) => place === session[at] && session.indexOf(place) < at;
  return possible.filter((place, at) => possible.indexOf(place) === at || isMeantTwice(place, at));
}

/** Whether anything is left of the session that has its turn. */
export const canDoSession = (choice: Choice) =>
  sessionOf(choice).some(place => place !== 'power' && choice.fill(place));

/** What is trained in place of what nothing is possible for. */
function possiblePlace(choice: Choice, place: Place): Place {
  const other = instead[place];
  return !other || choice.fill(place) ? place : possiblePlace(choice, other);
}

/** Those that have an exercise for a muscle, if possible for it alone. */
function placesFor(choice: Choice, muscle: string, among = Object.keys(places) as Place[]): Place[] {
  const group = groupOf(muscle);
  const found = among.filter(place => {
    const facts = place === 'power' ? undefined : choice.fill(place, group);
    return facts?.kind === 'strength' && (big.includes(place) || mainMuscles(facts)[0] === group);
  });
  const small = found.filter(place => !big.includes(place));
  return small.length > 0 ? small : found;
}
