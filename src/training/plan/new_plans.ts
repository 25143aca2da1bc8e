import type { Script, Sent } from '../../../protocol';
import { QVApp } from '../../app';
import { todays_date } from '../../common/days';
import { user_id } from '../../common/device';
import * as stored from '../../common/stored';
import type { Reply } from '../../platform/http';
import { downloadDay } from './day_download';
import { dayFields } from './day_request';

type GymOrHome = 'gym' | 'home';

const location_script = 'workouts_modify_based_on_current_location';

/** Has the server plan a day anew for another location, and tells whether it did. */
export async function planForLocation(day: string, gym_or_home: GymOrHome): Promise<boolean> {
  const reply = await QVApp.net.postWithRetry(location_script, () => locationForm(day, gym_or_home), {
    counter: 'change_workout_location',
  });
  if (isUnanswered(reply)) void whenAnswered(day, () => void planForShownLocation(day));
  return reply.ok;
}

/** The server may have taken the other location. It is told once: without an answer again, the day stays as it is. */
async function planForShownLocation(day: string): Promise<void> {
  const is_home = stored.location_setting.get() === '0';
  const { ok } = await QVApp.net.post(location_script, locationForm(day, is_home ? 'home' : 'gym'));
  if (ok) downloadDay('location_toggle');
}

const locationForm = (day: string, gymOrHome: GymOrHome) => ({ ...dayFields(day), gymOrHome });

/** Has the server plan on without a day's workout, and tells whether it did. */
export function planWithoutDay(day: string): Promise<boolean> {
  return planAnew('workouts_missed_reoptimize', dayFields(day), day);
}

/** Has the server build a day's workout for the minutes that the user has, and tells whether it did. */
export function planForMinutes(day: string, time_available: string): Promise<boolean> {
  return planAnew('workouts_build_new', { ...dayFields(day), time_available }, day);
}

/** Has the server put another exercise of the library in the place of one, and tells whether it did. */
export function planWithOther(day: string, exOrder: number, new_ex_id: number): Promise<boolean> {
  const form = { exOrder, user_id, date_holder: day, new_ex_id, mobileSite: true };
  return planAnew('workouts_substitute_exercise_change_mobile_test', form, day);
}

/** Where no answer comes, the day is fetched with the next one. */
async function planAnew<Name extends Script>(script: Name, form: Sent<Name>, day: string): Promise<boolean> {
  const reply = await QVApp.net.post(script, form);
  if (isUnanswered(reply)) void whenAnswered(day, () => downloadDay());
  return reply.ok;
}

/** Nobody knows whether the server has done what it was asked for. */
const isUnanswered = ({ ok, status }: Reply): boolean => !ok && status < 400;

async function whenAnswered(day: string, run: () => void): Promise<void> {
  const runIfViewed = () => {
    if (day === todays_date) run();
  };
  if (await QVApp.net.serverAnswers()) runIfViewed();
  else QVApp.net.whenServerIsBack(runIfViewed);
}
