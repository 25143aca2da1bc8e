/** The chosen weekday and time of day within the coming week; today's weekday means today, even when it is late. */
export function reminderMoment(weekday: number, time: string, now: Date): Date {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const moment = new Date(now);
  moment.setHours(hours, minutes);
  moment.setDate(moment.getDate() + ((weekday - now.getDay() + 7) % 7));
  return moment;
}

/** A time of day as the page's inputs have it, such as "09:05". */
export function timeOfDay(date: Date): string {
  return [date.getHours(), date.getMinutes()].map(part => String(part).padStart(2, '0')).join(':');
}
