import { addDays, daysBetween, weekdayIndex, weekNumber } from '../dates';
import { type ExerciseFacts, findExercise, mainMuscles } from '../exercises';
import { levelOf, type Planner } from '../world';
import { careFor } from './care';
import type { Choice } from './choice';
import { long_break } from './earlier';
import { returnAfter, trainedDays } from './history';

/** So many sets of lifts a week people recover from, by experience; the share of them that one muscle may have. */
const sets_a_week = [65, 80, 95, 105, 110];
const share_of_muscle = 0.23;
/** However few the days are. */
const most_a_day = { sets: 28, of_muscle: 10 };
/** A user who has done so many sets in five weeks has a lighter sixth one, with this share of the sets. */
const light_week = { after_sets: 200, share: 0.6, share_back: 0.7 };
/** No day has so many times more sets than the last workouts, from a few sets on. */
const growth = { step: 1.5, least: 10, workouts: 3, days: 42 };

/** The most sets of a day: in all, and for one muscle. */
export type Volume = typeof most_a_day;

/** Where they take turns, a muscle works on every second day. */
export function volumeOfDay({ person, date, rhythm }: Choice, take_turns: boolean): Volume {
  const { sessions_a_week: sessions } = rhythm;
  const week = careFor(person).share_of_sets * sets_a_week[levelOf(person, 'experience_level') - 1]!;
  const times = take_turns ? Math.ceil(sessions / 2) : sessions;
  // After an illness, or for a new goal, it gets more step by step.
  const last = setsByDay(person, addDays(date, -growth.days), date).slice(0, growth.workouts);
  const grown = last.length > 0 ? Math.max(growth.least, growth.step * Math.max(...last)) : Infinity;
  return {
    sets: Math.round(Math.min(most_a_day.sets, week / sessions, grown)),
    of_muscle: Math.min(most_a_day.of_muscle, Math.round((share_of_muscle * week) / times)),
  };
}

/** How many sets of an exercise a day still has room for. */
export function roomFor(
  facts: ExerciseFacts,
  lifts: { facts: ExerciseFacts; sets: unknown[] }[],
  { sets, of_muscle }: Volume,
): number {
  const count = (some: typeof lifts) => some.reduce((total, each) => total + each.sets.length, 0);
  const setsOf = (muscle: string) => count(lifts.filter(each => mainMuscles(each.facts).includes(muscle)));
  return Math.min(sets - count(lifts), of_muscle - Math.max(0, ...mainMuscles(facts).map(setsOf)));
}

/** What is left of the sets in a week that is to be lighter, as is the first one after a long break. */
export function lightWeekShare(person: Planner, date: string): number {
  const returned = returnAfter(long_break, person.days, date);
  if (returned && daysBetween(returned, date) < 7) return light_week.share_back;
  const weeks = weekNumber(date) - weekNumber(person.sign_up_date.slice(0, 10));
  if (weeks % 6 !== 0 || weeks === 0) return 1;
  const monday = addDays(date, -weekdayIndex(date));
  const done = setsByDay(person, addDays(monday, -35), monday).reduce((total, sets) => total + sets, 0);
  return done >= light_week.after_sets ? light_week.share : 1;
}

/** The sets of lifts that the days had on which the user trained, the latest first. */
function setsByDay({ days }: Planner, from: string, before: string): number[] {
  return trainedDays(days, from, before).flatMap(date => {
    const lifts = days[date]!.exercises!.filter(({ ex_id }) => findExercise(ex_id)?.kind === 'strength');
    return lifts.length > 0 ? [lifts.reduce((total, { tot_inst }) => total + tot_inst, 0)] : [];
  });
}
