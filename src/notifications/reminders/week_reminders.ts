import type { WeekExercise } from '../../../protocol';
import { QVApp } from '../../app';
import { isTodayViewed } from '../../common/days';
import { app_horizontal_version, current_lang, languageFields } from '../../common/device';
import { renewAppWakes } from '../../common/device/app_wakes';
import { usual_reminder_time } from '../../common/screen/constants';
import { mediaAddress } from '../../common/server/media';
import * as stored from '../../common/stored';
import { readNamed } from '../../common/stored/stored_by_name';
import { formatYmd } from '../../platform/dates';
import { type LocalNotification, phone } from '../../platform/phone';
import { after, today } from '../../platform/tasks';
import { tellUnused } from '../../platform/unused_rows';
import { text } from '../../res';
import { isWorkoutDone } from '../../training/session/day';
import { session } from '../../training/session/session';
import { motivationLines, post_workout_lines } from './motivation_lines';
import { message_ids, reminder_wish, scheduleNotificationsForWeek, weekly_ids } from './reminder_requests';
import {
  foodReminders,
  motivationMessages,
  reminderOfWorkout,
  type Sources,
  workoutReminders,
} from './reminders_of_week';

/** The exercises of each coming day with a workout, as the server last planned them. */
let exercises_of_day = new Map<string, string[]>();

function drawOne<T>(items: readonly T[]): T {
  return items[Math.floor(Math.random() * items.length)]!;
}

/**
 * Puts the reminders of the coming week in the place of those that wait, as often as the user wants them. Those of workouts
 * stay as long as the server doesn't say when these are: whoever opens the app in a cellar may not open it again soon.
 */
export async function rebuildReminders(): Promise<void> {
  const { account } = QVApp;
  if (!account.was_account_requested || !session.was_day_shown) {
    return void after(500, () => scheduleNotificationsForWeek());
  }
  console.info('[FUNCTION] scheduleNotificationsForWeek');
  const wish = reminder_wish;
  if (!stored.notification_intensity.get()) account.saveAccountSetting('notification_intensity', 1);
  const intensity = stored.notification_intensity.get() ?? 0;
  renewAppWakes();
  // The sets on the screen may be those of another day, or of a workout that another phone has recorded.
  const has_trained = stored.workout_completed_today.isToday() || (isTodayViewed() && isWorkoutDone());
  const { of_days, messages } = await remindersOfWeek(intensity, has_trained);
  if (wish !== reminder_wish) return;
  const of_today = has_trained ? [reminderOfWorkout(formatYmd(today()))] : [];
  const outdated = of_days ? weekly_ids : [...message_ids, ...of_today];
  await new Promise<void>(resolve => phone.notifications.cancel(outdated, resolve));
  // The user may have logged out meanwhile.
  if (wish !== reminder_wish) return;
  for (const reminder of [...(of_days ?? []), ...messages]) phone.notifications.schedule(reminder);
}

interface RemindersOfWeek {
  /** Undefined as long as nobody knows the days. */
  of_days: LocalNotification[] | undefined;
  messages: LocalNotification[];
}

async function remindersOfWeek(intensity: number, has_trained: boolean): Promise<RemindersOfWeek> {
  const lines = motivationLines(current_lang);
  if (!(intensity > 1) || lines.length === 0) return { of_days: [], messages: [] };
  const sources: Sources = {
    now: today(),
    encouragement: () => drawOne(lines),
    praise: () => drawOne(post_workout_lines),
    pictureOf,
  };
  const of_days = await (app_horizontal_version === 'nutrition'
    ? remindersOfFood(sources)
    : remindersOfWorkouts(sources, has_trained));
  if (intensity < 3) return { of_days, messages: [] };
  const check_mark = mediaAddress('Images/icons/mobile/checkmark.png');
  const kind = intensity === 3 ? 'basic' : 'nuclear';
  return { of_days, messages: motivationMessages(kind, has_trained, sources, check_mark) };
}

function timeOf(kind: 'workout' | 'nutrition'): string {
  return readNamed(`${kind}_reminder_time`) || usual_reminder_time;
}

async function remindersOfFood(sources: Sources): Promise<LocalNotification[]> {
  const meals = await QVApp.nutrition.picturedMeals();
  const drawMeal = () => mediaAddress(`Images/meals/meal_${drawOne(meals)}.jpg`);
  return foodReminders(timeOf('nutrition'), text('notification_nutrition_today_title'), sources, drawMeal);
}

async function remindersOfWorkouts(
  sources: Sources,
  has_trained: boolean,
): Promise<LocalNotification[] | undefined> {
  const days = await downloadPicturesOfWeek();
  const to_come = days?.filter(day => !has_trained || day !== formatYmd(today()));
  return (
    to_come && workoutReminders(to_come, timeOf('workout'), text('notification_workout_today_title'), sources)
  );
}

function pictureOf(day: string): string | undefined {
  const exercises = exercises_of_day.get(day);
  return exercises && mediaAddress(`Images/exercises/${drawOne(exercises)}.jpg`);
}

/** The coming days with a workout; undefined as long as the server doesn't say. */
async function downloadPicturesOfWeek(): Promise<string[] | undefined> {
  const { postWithRetry, commonFields, decodeReply } = QVApp.net;
  const form = () => ({
    ...commonFields(),
    mobile_wiz_date: formatYmd(today()),
    ...languageFields(),
  });
  const retry = { counter: 'download_training_data_week' } as const;
  const reply = await postWithRetry('stringtest_workouts_week_mobile_wizard_auth', form, retry);
  if (!reply.ok) {
    QVApp.net.whenServerIsWell(scheduleNotificationsForWeek);
    return undefined;
  }
  const planned = decodeReply(reply.text);
  exercises_of_day = new Map();
  const exercises: WeekExercise[] = Array.isArray(planned) ? planned : [];
  const isPlanned = (exercise: WeekExercise | null) =>
    /^\d{4}-\d\d-\d\d$/.test(String(exercise?.workout_date)) && Number(exercise?.ex_id) > 0;
  tellUnused(exercises, isPlanned, 'an exercise of the week needs its workout_date and ex_id');
  for (const { workout_date, ex_id } of exercises.filter(isPlanned)) {
    exercises_of_day.set(workout_date, [...(exercises_of_day.get(workout_date) ?? []), String(ex_id)]);
  }
  return [...exercises_of_day.keys()];
}
