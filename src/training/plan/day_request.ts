import { viewed_day } from '../../common/days';
import { type Moment, moment } from '../../platform/moment';

/** What a reply must be held against: the day it was asked for, when, and the place among all requests. */
export interface DayRequest {
  day: string;
  since: Moment;
  turn: number;
}

let turns = 0;

/** A request for the viewed day that goes out now. */
export function dayRequest(): DayRequest {
  return { day: viewed_day, since: moment(), turn: ++turns };
}

/** False once the user has gone on to another day. */
export function isStillViewed({ day }: DayRequest): boolean {
  return day === viewed_day;
}
