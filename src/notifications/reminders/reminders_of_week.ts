import { formatYmd, parseYmd } from '../../platform/dates';
import type { LocalNotification } from '../../platform/phone';

/** What the week's reminders are made of; the random choices come from outside. */
export interface Sources {
  now: Date;
  /** A line of encouragement in the user's language. */
  encouragement: () => string;
  /** A line for a user who has trained today. */
  praise: () => string;
  /** The picture of one of the day's exercises, undefined when the day has none. */
  pictureOf: (ymd: string) => string | undefined;
}

/** The ids of workout and food reminders, and of the motivation messages: a new week takes them all anew. */
const first_ids = { day: 1000, motivation: 2000 } as const;

const hours = {
  basic: [10, 15, 20],
  nuclear: Array.from({ length: 12 }, (_, place) => 10 + place),
};

/** A time of day such as "09:00", so many days from a date. Clock changes don't move it. */
function momentOn(date: Date, days: number, time: string): Date {
  const [hour = 9, minute = 0] = time.split(':').map(Number);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, hour, minute);
}

/** The reminder of a day's workout: known without the server's word, for a day whose workout is done. */
export const reminderOfWorkout = (day: string): number => first_ids.day + parseYmd(day).getDate();

/** One reminder for each day with a workout, at that time of day, unless that has passed. */
export function workoutReminders(
  days: readonly string[],
  time: string,
  title: string,
  { now, encouragement, pictureOf }: Sources,
): LocalNotification[] {
  return days
    .map(day => ({ day, time: momentOn(parseYmd(day), 0, time) }))
    .filter(reminder => reminder.time >= now)
    .map(({ day, time }) => ({
      id: reminderOfWorkout(day),
      title,
      text: encouragement(),
      icon: pictureOf(day) ?? '',
      time,
    }));
}

/** A reminder to log food today and on each of the seven days that follow. */
export function foodReminders(
  time: string,
  title: string,
  { now, encouragement }: Sources,
  drawMeal: () => string,
): LocalNotification[] {
  return Array.from({ length: 8 }, (_, day) => ({
    id: first_ids.day + day,
    title,
    text: encouragement(),
    icon: drawMeal(),
    time: momentOn(now, day, time),
  }));
}

/** Messages through the coming seven days: three a day, or one each hour. Each time of the week has its own id. */
export function motivationMessages(
  kind: keyof typeof hours,
  has_trained_today: boolean,
  { now, encouragement, praise, pictureOf }: Sources,
  check_mark: string,
): LocalNotification[] {
  const times = Array.from({ length: 7 }, (_, day) =>
    hours[kind].map(hour => ({ day, time: momentOn(now, day, `${hour}:00`) })),
  ).flat();
  return times
    .map(({ day, time }, place) => {
      const is_done = has_trained_today && day === 0;
      const icon = is_done ? check_mark : (pictureOf(formatYmd(time)) ?? '');
      return {
        id: first_ids.motivation + place,
        title: '',
        text: is_done ? praise() : encouragement(),
        icon,
        time,
      };
    })
    .filter(message => message.time > now);
}
