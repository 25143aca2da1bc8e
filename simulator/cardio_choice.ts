import { chosenCardio, isForHardPieces, isShortDay } from './cardio_days';
import { cardioSet, fineMinutes, isRunTooMuch, weeksOfTraining } from './cardio_doses';
import { type Choice, inTurn, type PlannedExercise, repeated } from './choice';
import { weekdayIndex, weekdayOf, weekNumber } from './dates';
import { cardioMinutes } from './done_sets';
import type { ExerciseFacts } from './exercises';
import { easy_minutes, hardPart, minutesOfPieces } from './hard_pieces';
import { trainedDays } from './history';
import { weekdays } from './preferences';
import { isNewRunner } from './runs_and_walks';
import { trainingDays } from './schedule';
import { isPastFifty, levelOf, type Planner } from './world';

/** How much of a longer day is for the cardio that somebody has chosen for it, and for hard pieces: at first, and in the end. */
const growing_shares = { chosen: [0.6, 0.7], hard: [0.33, 0.5] } satisfies Record<string, [number, number]>;
/** Beside lifts it is worth the change of shoes from so many minutes on. */
export const least_minutes = 10;

/** Cardio that fits the goal; on a hard day a few hard pieces follow the easy minutes. */
export function planCardio(choice: Choice, minutes: number, is_hard = false): PlannedExercise[] {
  const { person, date, goal } = choice;
  const programme = { ...goal, kinds: kindsOfCardio(choice) };
  const hard = is_hard
    ? hardPart(person, date, programme, choice.free('cardio'), minutes - easy_minutes)
    : undefined;
  if (!hard) return planSteady(choice, minutes);
  const easy = planSteady(choice, minutes - minutesOfPieces(hard.sets), hard.facts.movement);
  return [...easy, choice.planned(hard.facts, hard.effort, hard.sets)];
}

/** Minutes that cardio takes. */
export function minutesOfCardio(cardio: PlannedExercise[]): number {
  const sets = cardio.flatMap(each => each.sets.map(set => cardioMinutes(each.protocol_type, set)));
  return sets.reduce((total, minutes) => total + minutes, 0);
}

/** Where it would be too long, something easy of another kind follows. */
function planSteady(
  choice: Choice,
  minutes: number,
  movement?: string,
  easy_kinds = ['walk', 'cycle'],
): PlannedExercise[] {
  const facts = steadyExercise(choice, movement);
  if (!facts) return [];
  const fine = Math.round(fineMinutes(choice.person, choice.date, facts, minutes));
  const set = cardioSet(choice.person, choice.date, facts, fine);
  const count = set.active_rest ? Math.max(2, Math.round(fine / minutesOfPieces([set]))) : 1;
  const planned = choice.planned(facts, 'moderate_aerobic', repeated(set, count));
  const others = easy_kinds.filter(
    kind => kind !== facts.movement && choice.free('cardio').some(row => row.movement === kind),
  );
  const [next] = minutes - fine >= easy_minutes ? others : [];
  return [planned, ...(next ? planSteady(choice, minutes - fine, next, others.slice(1)) : [])];
}

/** One of that kind, else one of the day's kinds in turn. */
function steadyExercise(choice: Choice, movement?: string): ExerciseFacts | undefined {
  const able = choice.free('cardio').filter(row => row.protocol_type !== 'cardio_intervals');
  // Days with runs and days without take turns by themselves, so that each kind comes each week.
  const today = weekdayIndex(choice.date);
  const alike = choice.days.filter(day => isRunDue(choice, day) === isRunDue(choice, today));
  const turn = weekNumber(choice.date) + alike.filter(day => day < today).length;
  const oneOf = (kinds: string[]) =>
    inTurn(
      kinds.flatMap(kind => able.find(row => row.movement === kind) ?? []),
      turn,
    );
  const wanted = movement ? oneOf([movement]) : undefined;
  return wanted ?? oneOf(kindsOfCardio(choice)) ?? oneOf(['cycle', 'walk']) ?? able[0];
}

/** Those of the goal; older people rather walk or ride, unless they train for a run: for a race they walk until they can. */
function kindsOfCardio(choice: Choice): string[] {
  const { person, goal } = choice;
  const { focus, kinds, long_run } = goal;
  const can_run =
    isRunDue(choice, weekdayIndex(choice.date)) &&
    choice.free('cardio').some(({ movement }) => movement === 'run');
  const is_careful = levelOf(person, 'experience_level') <= 2 || choice.is_easy;
  const is_older = isPastFifty(person) && focus !== 'cardio' && !long_run;
  const usual = is_older ? ['cycle', 'walk', ...(is_careful ? [] : kinds)] : kinds;
  if (can_run) return usual;
  return focus === 'cardio'
    ? usual.map(kind => (kind === 'run' ? 'walk' : kind))
    : usual.filter(kind => kind !== 'run');
}

/** Nobody has to run day after day who is new to it, or trains for no race. */
function isRunDue({ person, date, goal, days, resting }: Choice, weekday: number): boolean {
  if (isRunTooMuch(person, date)) return false;
  const is_chosen = isForHardPieces(chosenCardio(person, weekdays[weekday]!));
  const runs_daily = goal.focus === 'cardio' || is_chosen;
  if (runs_daily && !isNewRunner(person)) return true;
  return resting.length === 0 && isEveryOther(days, weekday);
}

/** Of days in a row every other one, so that the last is among them: it may be the longest. */
function isEveryOther(days: number[], weekday: number): boolean {
  if (weekday === 0 && days.includes(6)) return false;
  return !days.includes(weekday + 1) || !isEveryOther(days, weekday + 1);
}

/**
 * Whether a day has hard pieces: those that somebody has chosen; else the last short one for cardio, and once a week a day of
 * who trains for a race, a game or a test.
 */
export function isForSpeed(choice: Choice): boolean {
  const { person, date, goal, resting, sessions_a_week, turn, cardio_days } = choice;
  const chosen = trainingDays(person).map(day => chosenCardio(person, day));
  const today = chosenCardio(person, weekdayOf(date));
  if (today || chosen.some(isForHardPieces)) return isForHardPieces(today);
  const is_its_turn = !isForCardio(choice) && turn % Math.max(3, sessions_a_week) === 1;
  const is_due = isShortDay(person, date)
    ? cardio_days.at(-1) === weekdayIndex(date)
    : !!(goal.focus || goal.long_run) && is_its_turn;
  // Not between days of training.
  return is_due && resting.length === 0 && hasTrained(person, date);
}

/** Whoever is new to training has two months without anything fast. */
function hasTrained(person: Planner, date: string): boolean {
  return levelOf(person, 'experience_level') > 1 || trainedDays(person.days, '', date).length > 24;
}

const isForCardio = ({ cardio_days, date }: Choice) => cardio_days.includes(weekdayIndex(date));

/** Who trains for a race goes long once a week, and so does who is to be tested. */
export function minutesForCardio(choice: Choice, minutes: number): number {
  const { person, date, goal, sessions_a_week, turn } = choice;
  if (isForCardio(choice)) return minutes;
  if (isShortDay(person, date)) return 0;
  // Each week on another day, since it leaves little time for lifts.
  const is_long = sessions_a_week > 2 && (turn + weekNumber(date)) % sessions_a_week === 0;
  const { long_run = Infinity, cardio } = goal;
  const chosen = chosenCardio(person, weekdayOf(date));
  if (is_long && !chosen && minutes > long_run + 5) return long_run;
  const usual = shareOfUsual(choice, is_long) * cardio * minutes;
  const growing = chosen ? growing_shares.chosen : isForSpeed(choice) ? growing_shares.hard : undefined;
  const wanted = Math.max(usual, growing ? grownShare(choice, growing) * minutes : 0);
  // Where each day would have half of the least, every other one has the least.
  return (turn * wanted) % least_minutes < wanted ? Math.max(least_minutes, wanted) : 0;
}

/** What the long day of a week has more, the others have less. */
function shareOfUsual({ goal: { long_day = 1 }, sessions_a_week }: Choice, is_long: boolean): number {
  if (is_long) return long_day;
  return sessions_a_week > 2 ? (sessions_a_week - long_day) / (sessions_a_week - 1) : 1;
}

/** A hundredth more each week. */
export function grownShare({ person, date }: Choice, [first, most]: [number, number]): number {
  return Math.min(most, first + 0.01 * weeksOfTraining(person, date));
}
