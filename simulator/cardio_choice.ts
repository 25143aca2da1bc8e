import type { Weekday } from '../protocol';
import { cardioSet, fineMinutes, isRunTooMuch, weeksOfTraining } from './cardio_doses';
import { type Choice, inTurn, isForCardio, type PlannedExercise, repeated } from './choice';
import { weekdayIndex, weekdayOf, weekNumber } from './dates';
import { cardioMinutes } from './done_sets';
import type { ExerciseFacts } from './exercises';
import { easy_minutes, hardPart, minutesOfPieces } from './hard_pieces';
import { trainedDays } from './history';
import { hard_day } from './limits';
import { isNewRunner } from './runs_and_walks';
import { trainingDays } from './schedule';
import { isPastFifty, levelOf, type Planner, preference } from './world';

/** Minutes in which all hard pieces that are good for somebody fit. */
const most_with_pieces = 30;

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
  // Each kind has its turn on each weekday, however many there are.
  const earlier = choice.days.filter(weekday => weekday < weekdayIndex(choice.date));
  const turn = weekNumber(choice.date) + earlier.length;
  const oneOf = (kinds: string[]) =>
    inTurn(
      kinds.flatMap(kind => able.find(row => row.movement === kind) ?? []),
      turn,
    );
  const wanted = movement ? oneOf([movement]) : undefined;
  return wanted ?? oneOf(kindsOfCardio(choice)) ?? oneOf(['cycle', 'walk']) ?? able[0];
}

/** Those of the goal; older people rather walk or ride, unless they train for a race: then they walk until they can run. */
function kindsOfCardio(choice: Choice): string[] {
  const { person, goal } = choice;
  const { focus, kinds } = goal;
  const can_run = isRunDue(choice) && choice.free('cardio').some(({ movement }) => movement === 'run');
  const is_careful = levelOf(person, 'experience_level') <= 2 || choice.is_easy;
  const is_older = isPastFifty(person) && focus !== 'cardio';
  const usual = is_older ? ['cycle', 'walk', ...(is_careful ? [] : kinds)] : kinds;
  if (can_run) return usual;
  return focus === 'cardio'
    ? usual.map(kind => (kind === 'run' ? 'walk' : kind))
    : usual.filter(kind => kind !== 'run');
}

/** Nobody has to run day after day who is new to it, or trains for no race, game or test. */
function isRunDue({ person, date, goal, days, resting }: Choice): boolean {
  if (isRunTooMuch(person, date)) return false;
  const is_chosen = isHardDay(preference(person, `cardio_day_${weekdayOf(date)}`));
  const runs_daily = !!goal.focus || goal.kinds.length === 1 || is_chosen;
  if (runs_daily && !isNewRunner(person)) return true;
  return resting.length === 0 && isEveryOther(days, weekdayIndex(date));
}

/** Of days in a row every other one, so that the last is among them: it may be the longest. */
function isEveryOther(days: number[], weekday: number): boolean {
  if (weekday === 0 && days.includes(6)) return false;
  return !days.includes(weekday + 1) || !isEveryOther(days, weekday + 1);
}

/** Who trains for a race, a game or a test also gets fast, once a week, but not between days of training or beside chosen days. */
export function isForSpeed({ person, date, goal, resting, sessions_a_week, turn }: Choice): boolean {
  const cardioOf = (day: Weekday) => preference(person, `cardio_day_${day}`);
  const has_chosen =
    cardioOf(weekdayOf(date)) === 'steady_state' ||
    trainingDays(person).some(day => isHardDay(cardioOf(day)));
  const is_due = turn % Math.max(3, sessions_a_week) === 1 && hasTrained(person, date);
  return !!(goal.focus || goal.long_run) && resting.length === 0 && !has_chosen && is_due;
}

/** Whoever is new to training has two months without anything fast. */
function hasTrained(person: Planner, date: string): boolean {
  return levelOf(person, 'experience_level') > 1 || trainedDays(person.days, '', date).length > 24;
}

/** Whether somebody has chosen hard pieces for a day. */
export const isHardDay = (cardio_day: string) => ['HIIT', 'intervals'].includes(cardio_day);

/** Who trains for a race goes long once a week, and so does who is to be tested. */
export function minutesForCardio(choice: Choice, minutes: number, cardio_day: string): number {
  const { person, date, goal, sessions_a_week, turn } = choice;
  if (isForCardio(person, date)) return minutes;
  if (cardio_day === 'HIIT' && goal.focus !== 'cardio') return hard_day.minutes;
  // Each week on another day, since it leaves little time for lifts.
  const is_long = sessions_a_week > 2 && (turn + weekNumber(date)) % sessions_a_week === 0;
  const { long_run = Infinity, cardio } = goal;
  if (is_long && minutes > long_run + 5) return long_run;
  const usual = shareOfUsual(choice, is_long) * cardio * minutes;
  const has_pieces = isHardDay(cardio_day) || (usual >= 2 * easy_minutes && isForSpeed(choice));
  const least = cardio_day === 'steady_state' ? Math.max(5, 0.33 * minutes) : 0;
  const wanted = Math.max(has_pieces ? minutesWithPieces(choice, minutes) : least, usual);
  // Less than five minutes aren't worth it: two a day become five on two days of five.
  return (turn * wanted) % 5 < wanted ? Math.max(5, wanted) : 0;
}

/** What the long day of a week has more, the others have less. */
function shareOfUsual({ goal: { long_day = 1 }, sessions_a_week }: Choice, is_long: boolean): number {
  if (is_long) return long_day;
  return sessions_a_week > 2 ? (sessions_a_week - long_day) / (sessions_a_week - 1) : 1;
}

/** Hard pieces have a third of a day with what is easy before them, and half a minute more each week, up to half of it. */
function minutesWithPieces({ person, date }: Choice, minutes: number): number {
  const first = Math.max(hard_day.least, 0.33 * minutes);
  const grown = first + 0.5 * weeksOfTraining(person, date);
  return Math.max(first, Math.min(grown, 0.5 * minutes, most_with_pieces));
}
