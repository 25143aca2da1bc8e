import { bodyOf, kilogramsOn } from './body';
import { type DoneSet, doneSets, type Modality } from './done_sets';
import { findExercise } from './exercises';
import { type Account, isMetric } from './world';

/** How many times the energy of rest a body uses, the breaks between the sets included. */
const effort: Record<Modality, number> = {
  flexibility: 2.3,
  mobility: 2.5,
  strength: 4,
  hypertrophy: 4,
  strength_endurance: 3.5,
  plyometric: 6,
  aerobic: 6,
  glycolytic: 7,
};

/** The same by the movement of cardio, at a pace that can be kept up. */
const cardio_effort: Partial<Record<string, number>> = {
  walk: 3.8,
  elliptical: 5,
  box: 6,
  swim: 6,
  cycle: 6.8,
  soccer: 7,
  rower: 7,
  stairs: 7.5,
  jumping_jack: 8,
  run: 8.3,
  jump_rope: 11,
};

/** What a body of that age can keep up: three quarters of the most that it can do. */
const sustained = (age: number): number => Math.max(2, 0.75 * (14.7 - 0.11 * age));

/** The same for a run of known length: about as many as the kilometres in an hour. */
function runningEffort({ exercise, set, minutes }: DoneSet, is_metric: boolean): number | undefined {
  const distance = exercise.protocol_type === 'time_distance' ? Number(set.distance) : 0;
  if (!distance || !minutes) return undefined;
  const speed = (60 * distance * (is_metric ? 1 : 1.609)) / minutes;
  // A slower user walks, and a faster one has mistyped.
  return Math.min(Math.max(speed, 6), 20);
}

/** Kilocalories that a day's training took beyond those that the body uses at rest anyway, 1 an hour for each kilogram. */
export function caloriesBurned(account: Account, date: string): number {
  const { age } = bodyOf(account);
  const kilograms = kilogramsOn(account, date);
  const burned = doneSets(account, date, date).map(done => {
    const { exercise, minutes, modality } = done;
    const movement = findExercise(exercise.ex_id)?.movement ?? '';
    const usual = Math.min(cardio_effort[movement] ?? effort[modality], sustained(age));
    const times_rest = (movement === 'run' && runningEffort(done, isMetric(account))) || usual;
    return ((times_rest - 1) * kilograms * minutes) / 60;
  });
  return Math.round(burned.reduce((sum, each) => sum + each, 0));
}
