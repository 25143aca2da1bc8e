import { QVApp } from '../../app';
import { now } from '../../platform/tasks';

/** What a reply must be held against: the day it was asked for, and when. */
export interface DayRequest {
  day: string;
  since: number;
}

/** A request for the viewed day that goes out now. */
export function askForViewedDay(): DayRequest {
  return { day: QVApp.shell.todays_date, since: now() };
}

/** False once the user has gone on to another day. */
export function isStillViewed({ day }: DayRequest): boolean {
  return day === QVApp.shell.todays_date;
}

/** The fields that name user and day in the plan's requests. */
export function dayFields(day: string) {
  const { mobile_version, user_id, app_horizontal_version } = QVApp.shell;
  return {
    mobileSite: true,
    mobileVersion: mobile_version,
    user_id,
    date_holder: day,
    app_horizontal_version,
  };
}
