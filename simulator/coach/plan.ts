import type { ExtraWorkout } from '../../protocol';
import { addDays, weekdayIndex, weekdayOf } from '../dates';
import { minutesOfCardio } from '../done_sets';
import { findExercise } from '../exercises';
import { chosenCardio, minutesOf as minutesOfDay, shareLeft, workoutDayOf } from '../schedule';
import { isOn, type Planner } from '../world';
import { planCardio } from './cardio_choice';
import { least_minutes, managedCardio } from './cardio_share';
import { cardioOfDay } from './cardio_week';
import { Choice, inTurn, type PlannedExercise } from './choice';
import { hasRecordedSet } from './history';
import { minutesOf, planLifts } from './lift_choice';
import { slow_to_recover } from './limits';
import { longStretches, stretchesFor, warmUp } from './moves';
import { sessions } from './programmes';
import { type Rhythm, rhythmOf } from './rhythm';
import { canDoSession, liftedBy, wantedLifts } from './wanted';

/** The minutes that a move of the warm-up or a stretch takes, with the way to the next. */
const minutes_of_move = 2.2;
/** An easy day has at least so much of the usual sets. */
const share_of_easy_day = 0.5;
/** Stretches fill what is left from so many minutes on. */
const shortest_stretches = 3;
/** Better a shorter day than more of them. */
const longest_stretches = 10;
/** With so many sore muscles nothing is left to train. */
const too_sore = 8;

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const { sore_muscles = [] } = person.days[date] ?? {};
  // A missed workout may have moved here.
  const planned_for = workoutDayOf(person, date);
  if (sore_muscles.length >= too_sore || !planned_for) return [];
  const rhythm = rhythmOf(person, planned_for, date);
  const has_lifts = !rhythm.is_for_recovery && !rhythm.cardio_days.includes(weekdayIndex(planned_for));
  const choice = new Choice(person, planned_for, [], rhythm);
  const is_fresh = rhythm.is_after_lifts && rhythm.takes_turns && canDoSession(choice);
  return planWorkout(has_lifts && !is_fresh ? choice.whileResting(restingMuscles(person, rhythm)) : choice);
}

/** The big muscles that have worked on the day before, or will have; all of them where a session comes out of turn. */
function restingMuscles(person: Planner, { done_on, is_after_lifts, takes_turns }: Rhythm): string[] {
  const before = addDays(done_on, -1);
  const done = person.days[before]?.exercises?.filter(hasRecordedSet) ?? [];
  const is_ahead = is_after_lifts && before >= person.today;
  const last = is_ahead ? planDay(person, before) : done.map(({ ex_id }) => ({ facts: findExercise(ex_id) }));
  const worked = last.flatMap(({ facts }) => liftedBy(facts));
  return worked.filter(muscle => (is_after_lifts && takes_turns) || slow_to_recover.includes(muscle));
}

/** What a week from a day on trains, as it is planned before anything is done. */
export function planWeek(person: Planner, from: string): PlannedExercise[] {
  return [0, 1, 2, 3, 4, 5, 6].flatMap(days => planDay(person, addDays(from, days)));
}

/** Exercises of one class for so many minutes. */
export function planExtra(choice: Choice, type: ExtraWorkout, minutes: number): PlannedExercise[] {
  if (type === 'cardio') return planCardio(choice, minutes);
  if (type === 'mobility') return warmUp(choice, [], Math.ceil(minutes / 3), 'main_workout');
  if (type === 'resistance')
    return planLifts(choice, inTurn(sessions.whole_body, choice.rhythm.turn + 1)!, minutes);
  return planLifts(choice, sessions.on_days_in_a_row[type === 'resistance_lower' ? 0 : 1]!, minutes);
}

function planWorkout(choice: Choice): PlannedExercise[] {
  const { person, date, day } = choice;
  const minutes = minutesOfDay(person, date, day) * shareLeft(person.days[date]);
  const warm_ups = isOn(person, 'exclude_mobility') ? 0 : Math.min(2, Math.floor(minutes / 15));
  const stretches = isOn(person, 'exclude_flexibility') ? 0 : Math.min(2, Math.floor(minutes / 30));
  const main = choice.rhythm.is_for_recovery
    ? planRecovery(choice, minutes, 3 + stretches)
    : planMain(choice, minutes - minutes_of_move * (warm_ups + stretches));
  return [...warmUp(choice, main, warm_ups), ...main, ...stretchesFor(choice, main, stretches)];
}

/** Easy moves, and a few minutes of easy cardio; for a user who wants to be flexible a few stretches. */
function planRecovery(choice: Choice, minutes: number, count: number): PlannedExercise[] {
  if (choice.goal.focus === 'stretches') return longStretches(choice, [], 0.5 * minutes);
  const moves = warmUp(choice, [], count, 'main_workout');
  return isOn(choice.person, 'exclude_endurance') ? moves : [...moves, ...planCardio(choice, least_minutes)];
}

const setsOf = (planned: PlannedExercise[]) => planned.flatMap(({ sets }) => sets);

/** Lifts, and cardio in the rest of the time; stretches where that would be too much. */
function planMain(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date, goal, rhythm, is_easy } = choice;
  if (goal.focus === 'stretches' && !rhythm.cardio_days.includes(weekdayIndex(date)))
    return planStretches(choice, minutes);
  const { least, share_of_rest, is_hard } = cardioOfDay(choice, minutes);
  const is_for_cardio = least > 0 && (rhythm.cardio_days.includes(weekdayIndex(date)) || minutes - least < 3);
  const lifts = is_for_cardio ? [] : wantedLifts(choice, minutes - least);
  // Nothing takes the place of the sets that an easy day has less.
  const usual_lifts = is_easy ? minutesOf(lifts) / share_of_easy_day : minutesOf(lifts);
  const beside_lifts = managedCardio(person, date, Math.max(least, minutes - usual_lifts));
  const wanted = Math.max(least, share_of_rest * beside_lifts);
  // What would be left is too short for stretches.
  const for_cardio = beside_lifts < wanted + shortest_stretches ? beside_lifts : wanted;
  const cardio = Math.round(for_cardio) >= least_minutes ? planCardio(choice, for_cardio, is_hard) : [];
  // Joints that are to be spared may leave none, or nothing that one does for long.
  const most_stretches = isOn(person, 'exclude_flexibility') ? 0 : longest_stretches;
  const for_stretches = Math.min(most_stretches, beside_lifts - minutesOfCardio(setsOf(cardio)));
  const stretches = for_stretches >= shortest_stretches ? longStretches(choice, lifts, for_stretches) : [];
  // Nobody is fast behind heavy legs.
  const is_fast = cardio.some(({ prescribed_mod }) => prescribed_mod !== 'moderate_aerobic');
  const in_order = goal.focus === 'race' || is_fast ? [cardio, lifts] : [lifts, cardio];
  return [...in_order.flat(), ...stretches];
}

/** A few lifts or the chosen cardio to warm the muscles, and long stretches; fewer for a user who finds them too much. */
function planStretches(choice: Choice, minutes: number): PlannedExercise[] {
  const { person, date } = choice;
  const has_chosen = !!chosenCardio(person, weekdayOf(date));
  const first = has_chosen
    ? planCardio(choice, managedCardio(person, date, 0.5 * minutes), cardioOfDay(choice, minutes).is_hard)
    : wantedLifts(choice, 0.3 * minutes);
  const left = minutes - (has_chosen ? minutesOfCardio(setsOf(first)) : minutesOf(first));
  return [...first, ...longStretches(choice, first, choice.is_overtaxed ? 0.5 * left : left)];
}
