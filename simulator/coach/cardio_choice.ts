import { weekdayIndex, weekdayOf, weekNumber } from '../dates';
import { minutesOfCardio } from '../done_sets';
import type { ExerciseFacts } from '../exercises';
import { chosenCardio } from '../schedule';
import { cardioSet, fineMinutes, hard_efforts, isRunTooMuch, longest_minutes } from './cardio_doses';
import { fastDays, isSpacedDay, spread } from './cardio_week';
import { careFor } from './care';
import { type Choice, inTurn, type PlannedExercise, repeated } from './choice';
import { isJustBack } from './earlier';
import { easy_minutes, hardPart } from './hard_pieces';
import { experienceOn } from './history';
import { named } from './programmes';
import { isNewRunner } from './runs_and_walks';

/** Sprints need fresh legs. */
const most_before_sprints = 15;
/** Users who never walk or run aren't sent to a hill, either. */
const plain_kinds = named('Walking, Running');
/** What follows where something else would be too long, for so many minutes in all. */
const easy_kinds = ['walk', 'cycle'];
const enough = 90;

/** Cardio that fits the goal; on a hard day a few hard pieces follow the first easy minutes. */
export function planCardio(choice: Choice, minutes: number, is_hard = false): PlannedExercise[] {
  const able = ableFor(choice);
  const kinds = kindsOfCardio(choice, able);
  const hard = is_hard ? hardPart(choice, kinds, able, minutes - easy_minutes) : undefined;
  const hard_minutes = minutesOfCardio(hard?.sets ?? []);
  const steady = able.filter(row => row.protocol_type !== 'cardio_intervals');
  const same = steady.filter(row => row.movement === hard?.facts.movement);
  const first = same[0] ?? inTurnOf(choice, kinds, steady) ?? steady[0];
  if (!first) return [];
  const others = steady.filter(row => row.movement !== first.movement);
  const next = inTurnOf(choice, easy_kinds, others);
  const most = hard?.effort === hard_efforts.sprint ? most_before_sprints : Infinity;
  const rows = [first, ...(next ? [next] : [])];
  const cardio = planSteady(choice, rows, minutes - hard_minutes, hard_minutes, most);
  if (hard?.sets.length) cardio.splice(1, 0, choice.planned(hard.facts, hard.effort, hard.sets));
  return cardio;
}

/** The first one for as long as it is good for the person, hard pieces included, and the next for the rest. */
function planSteady(
  choice: Choice,
  [facts, ...others]: ExerciseFacts[],
  minutes: number,
  hard_minutes = 0,
  most = Infinity,
): PlannedExercise[] {
  if (!facts) return [];
  const { person, date } = choice;
  const fine = fineMinutes(person, date, facts, minutes + hard_minutes) - hard_minutes;
  const planned_minutes = Math.round(Math.max(easy_minutes, Math.min(most, fine)));
  const set = cardioSet(person, date, facts, planned_minutes);
  const count = set.active_rest ? Math.max(2, Math.round(planned_minutes / minutesOfCardio([set]))) : 1;
  const planned = choice.planned(facts, 'moderate_aerobic', repeated(set, count));
  const left = Math.min(minutes, enough) - minutesOfCardio(planned.sets);
  return [planned, ...(left >= easy_minutes ? planSteady(choice, others, left) : [])];
}

/** What the user can do that day. Runs, but for racers used to them, and what can't be done for long need a day between. */
function ableFor(choice: Choice): ExerciseFacts[] {
  const { person, date, goal, resting } = choice;
  const { days } = choice.rhythm;
  const run_days = spread(days, Math.min(days.length, careFor(person).days_with_runs));
  const is_run_day = run_days.includes(weekdayIndex(date)) || !!chosenCardio(person, weekdayOf(date));
  const runs_daily =
    goal.focus === 'race' && is_run_day && !isNewRunner(person) && !isJustBack(person.days, date);
  // On a day off, what has worked on the days beside it rests.
  const is_fresh = resting.length === 0 || days.includes(weekdayIndex(date));
  const is_spaced = is_fresh && isSpacedDay(choice, weekdayIndex(date));
  const can_run = (runs_daily || is_spaced) && !isRunTooMuch(person, date);
  const removed = plain_kinds.filter(({ ex_id }) => person.exclusions.includes(ex_id));
  return choice
    .free('cardio')
    .filter(({ movement }) => !removed.some(row => row.movement === movement))
    .filter(({ movement }) => (movement === 'run' ? can_run : is_spaced || !longest_minutes[movement]));
}

/** Those of the goal. For a race users walk until they can run; others who run less ride or walk, as all do between runs. */
function kindsOfCardio(choice: Choice, able: ExerciseFacts[]): string[] {
  const { person, date, goal, is_easy } = choice;
  const { runs_less, spares_legs } = careFor(person);
  const can_run = able.some(({ movement }) => movement === 'run');
  if (goal.focus === 'race') return goal.kinds.map(kind => (kind === 'run' && !can_run ? 'walk' : kind));
  if (can_run && !runs_less) return goal.kinds;
  if (is_easy || (runs_less && experienceOn(person, date) <= 2)) return ['cycle', 'walk'];
  // Whose joints bear no runs may box, though that has rests between its rounds.
  const may_box = spares_legs && chosenCardio(person, weekdayOf(date)) !== 'steady_state';
  return ['cycle', ...(may_box ? ['box'] : []), 'walk', ...goal.kinds];
}

/** Days with runs and days without take turns by themselves, so that each kind comes each week. */
function inTurnOf(choice: Choice, kinds: string[], able: ExerciseFacts[]): ExerciseFacts | undefined {
  const { date, rhythm } = choice;
  const today = weekdayIndex(date);
  const fast = fastDays(choice);
  const is_spaced = isSpacedDay(choice, today);
  const alike = rhythm.days.filter(day => isSpacedDay(choice, day) === is_spaced && !fast.includes(day));
  const found = kinds.flatMap(kind => able.find(row => row.movement === kind) ?? []);
  return choice.asChosen(inTurn(found, weekNumber(date) + alike.filter(day => day < today).length), able);
}
