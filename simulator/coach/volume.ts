import { addDays, daysBetween, weekdayIndex, weekNumber } from '../dates';
import { type ExerciseFacts, findExercise, mainMuscles } from '../exercises';
import { levelOf, type Planner } from '../world';
import { careFor } from './care';
import { long_break } from './earlier';
import { isRecorded, returnAfter } from './history';

/** So many sets of lifts a week people recover from, by experience; the share of them that one muscle may have. */
const sets_a_week = [65, 80, 95, 105, 110];
const share_of_muscle = 0.23;
/** However few the days are. */
const most_a_day = { sets: 28, of_muscle: 10 };
/** Whoever has done so many sets in five weeks has a lighter sixth one, with this share of the sets. */
const light_week = { after_sets: 200, share: 0.6, share_back: 0.7 };

/** The most sets of a day: in all, and for one muscle. */
export type Volume = typeof most_a_day;

/** Where they take turns, a muscle works on every second day. */
export function volumeOfDay(person: Planner, sessions_a_week: number, take_turns: boolean): Volume {
  const week = careFor(person).share_of_sets * sets_a_week[levelOf(person, 'experience_level') - 1]!;
  const times = take_turns ? Math.ceil(sessions_a_week / 2) : sessions_a_week;
  return {
    sets: Math.min(most_a_day.sets, Math.round(week / sessions_a_week)),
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
  const used = mainMuscles(facts).map(muscle =>
    count(lifts.filter(each => mainMuscles(each.facts).includes(muscle))),
  );
  return Math.min(sets - count(lifts), of_muscle - Math.max(0, ...used));
}

/** What is left of the sets in a week that is to be lighter, as is the first one after a long break. */
export function lightWeekShare(person: Planner, date: string): number {
  const returned = returnAfter(long_break, person.days, date);
  if (returned && daysBetween(returned, date) < 7) return light_week.share_back;
  const weeks = weekNumber(date) - weekNumber(person.sign_up_date.slice(0, 10));
  if (weeks % 6 !== 0 || weeks === 0) return 1;
  const monday = addDays(date, -weekdayIndex(date));
  const days = Array.from({ length: 35 }, (_, back) => person.days[addDays(monday, -1 - back)]);
  const done = days.flatMap(day =>
    (day?.exercises ?? [])
      .filter(({ ex_id }) => findExercise(ex_id)?.kind === 'strength')
      .flatMap(({ protocol }) => Object.values(protocol).filter(isRecorded)),
  );
  return done.length >= light_week.after_sets ? light_week.share : 1;
}
