import { QVApp } from '../../app';
import type { Form } from '../../platform/http';
import { dayFields } from './day_request';

/** Has the server plan a day anew for another place, and tells whether it did. */
export async function planForPlace(day: string, gym_or_home: 'gym' | 'home'): Promise<boolean> {
  const reply = await QVApp.net.postWithRetry(
    'workouts_modify_based_on_current_location.php',
    () => ({ ...dayFields(day), gymOrHome: gym_or_home }),
    { counter: 'change_workout_location', resends: 1 },
  );
  return reply.ok;
}

/** Has the server plan on without a day's workout, and tells whether it did. */
export function planWithoutDay(day: string): Promise<boolean> {
  return planAnew('workouts_missed_reoptimize.php', dayFields(day));
}

/** Has the server build a day's workout for the minutes that the user has, and tells whether it did. */
export function planForMinutes(day: string, time_available: string): Promise<boolean> {
  return planAnew('workouts_build_new.php', { ...dayFields(day), time_available });
}

async function planAnew(script: string, form: Form): Promise<boolean> {
  return (await QVApp.net.post(script, form)).ok;
}
