import type { ExtraWorkout, ProtocolType } from '../protocol';
import { Choice, type PlannedExercise, trained } from './choice';
import { addDays, weekdayIndex, weekdayOf } from './dates';
import type { ExerciseFacts } from './exercises';
import { weakMuscles } from './fitness_tests';
import { isTrainingDay, minutesOf } from './schedule';
import { type Day, isOn, type Planner, preference } from './world';

const muscles = [
  'quadriceps',
  'chest',
  'latissimus_dorsi',
  'hamstrings',
  'deltoids',
  'core',
  'glutes',
  'biceps',
  'triceps',
  'calves',
  'trapezius',
  'low_back',
  'forearms',
  'adductors',
  'rotator_cuff',
  'shins',
];
const lower_muscles = ['quadriceps', 'hamstrings', 'glutes', 'calves', 'adductors', 'shins'];

/** Muscles whose sets can alternate without one tiring the other. */
const complements: Record<string, string> = {
  quadriceps: 'hamstrings',
  chest: 'latissimus_dorsi',
  deltoids: 'trapezius',
  core: 'low_back',
  biceps: 'triceps',
  glutes: 'adductors',
};

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const day = person.days[date] ?? {};
  if (day.missed || (day.sore_muscles?.length ?? 0) >= 8) return [];
  if (day.minutes !== undefined || isTrainingDay(person, date)) return planWorkout(person, date, day);
  const missed = missedDayMovedTo(person, date);
  if (!missed) return [];
  const workout = planWorkout(person, missed, { ...person.days[missed], missed: false });
  return workout.filter(exercise => exercise.phase === 'main_workout');
}

/** Exercises of one class for so many minutes, none of which the day already holds. */
export function planExtra(
  person: Planner,
  date: string,
  type: ExtraWorkout,
  minutes: number,
  taken: number[],
): PlannedExercise[] {
  const context = new Choice(person, date, person.days[date] ?? {});
  for (const ex_id of taken) context.taken.add(ex_id);
  if (type === 'cardio') return context.cardio(minutes, 'time_distance');
  if (type === 'mobility')
    return context.frame('mobility', 'main_workout', Math.max(1, Math.round(minutes / 2)));
  const wanted = muscles.filter(muscle => {
    if (type === 'resistance_lower') return lower_muscles.includes(muscle);
    return type !== 'resistance_upper' || !lower_muscles.includes(muscle);
  });
  return context.strength(wanted, minutes * 60);
}

/** Another exercise for the same muscle, measured alike, in place of one that is out of question. */
export function planInstead(
  person: Planner,
  date: string,
  old: ExerciseFacts,
  taken: number[],
): ExerciseFacts | undefined {
  const choice = new Choice(person, date, person.days[date] ?? {});
  for (const ex_id of taken) choice.taken.add(ex_id);
  return choice.like(old);
}

/** Each missed workout goes to the next day off within a week that no earlier one has taken. */
function missedDayMovedTo(person: Planner, date: string): string | undefined {
  const taken = new Set<string>();
  for (let back = 14; back > 0; back--) {
    const missed = addDays(date, -back);
    if (!person.days[missed]?.missed || !isTrainingDay(person, missed)) continue;
    const free = [1, 2, 3, 4, 5, 6, 7]
      .map(days => addDays(missed, days))
      .find(day => !taken.has(day) && isFree(person, day));
    if (free === date) return missed;
    if (free) taken.add(free);
  }
  return undefined;
}

function isFree(person: Planner, date: string): boolean {
  return !isTrainingDay(person, date) && person.days[date]?.minutes === undefined;
}

function planWorkout(person: Planner, date: string, day: Day): PlannedExercise[] {
  const choice = new Choice(person, date, day);
  const minutes = minutesOf(person, date, day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_up = isOn(person, 'exclude_mobility') ? [] : choice.frame('mobility', 'warm_up', frame);
  const cool_down = isOn(person, 'exclude_flexibility')
    ? []
    : choice.frame('flexibility', 'cool_down', frame);
  const main_minutes = minutes - 2 * (warm_up.length + cool_down.length);
  return [...warm_up, ...planMain(choice, main_minutes, minutes), ...cool_down];
}

function planMain(choice: Choice, main_minutes: number, minutes: number): PlannedExercise[] {
  const { person, date } = choice;
  const cardio_day = preference(person, `cardio_day_${weekdayOf(date)}`);
  const is_cardio_day = cardio_day !== '' && cardio_day !== 'not_selected';
  const with_cardio =
    !isOn(person, 'exclude_endurance') && (is_cardio_day || choice.goal.cardio !== undefined);
  if (with_cardio && cardio_day === 'HIIT') return choice.cardio(main_minutes, 'cardio_intervals');
  const wanted = wantedMuscles(choice);
  if (!with_cardio) return choice.strength(wanted, main_minutes * 60);
  const cardio_minutes = Math.round(minutes / 3);
  const types: Record<string, ProtocolType> = { intervals: 'cardio_intervals', any_cardio: 'sets_time_pace' };
  const strength = choice.strength(wanted, (main_minutes - cardio_minutes) * 60);
  return [...strength, ...choice.cardio(cardio_minutes, types[cardio_day] ?? 'time_distance')];
}

/**
 * Muscles set for the weekday first, then the chosen ones, then those that a test has found weak or that the goal needs,
 * then the others, which move on by one each day.
 */
function wantedMuscles({ person, date, training_day, goal }: Choice): string[] {
  const weekday = weekdayIndex(date) + 1;
  const scheduled = person.muscles_schedule
    .filter(pair => pair.day_of_week === weekday)
    .map(pair => trained(pair.type));
  const chosen = person.preferences
    .filter(({ category, text }) => category === 'muscles' && text === '1')
    .map(({ type }) => trained(type));
  const only_chosen = isOn(person, 'user_muscle_control') && chosen.length > 0;
  const in_turn = [...muscles.slice(training_day), ...muscles.slice(0, training_day)];
  const others = [...weakMuscles(person), ...(goal.muscles ?? []), ...in_turn];
  const wanted = [...new Set([...scheduled, ...chosen, ...(only_chosen ? [] : others)])];
  if (preference(person, 'circuiting') !== '1') return wanted;
  return [...new Set(wanted.flatMap(muscle => [muscle, ...complementsOf(muscle, wanted)]))];
}

function complementsOf(muscle: string, wanted: string[]): string[] {
  return wanted.filter(other => complements[muscle] === other || complements[other] === muscle);
}
