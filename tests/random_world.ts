import type { Preference, ProtocolType, Weekday } from '../protocol';
import { addDays, formatYmd } from '../src/platform/dates';

/** What the phone of somebody signed in has stored. Nothing asks its user for anything. */
const signed_in = {
  session: '100001',
  ab_test_type: 'settled',
  healthkit_authorized: 'true',
  rate_us: 'true',
  recovery_disabled: '1',
  fatigue_disabled: '1',
  body_measurement_prompted: 'yes',
};
const without_timers = { timer_rest_disabled: 'true', timer_performance_disabled: 'true' };

export const storageOf = (has_timers: boolean) => ({ ...signed_in, ...(has_timers ? {} : without_timers) });

const dayIn = (count: number) => addDays(formatYmd(new Date()), count);

/** Those that a walk leads to. */
export const days = [-1, 0, 1].map(dayIn);
/** Is left for its end. */
export const last_day = dayIn(2);

/**
 * The plan has its own days: a new answer then changes the coming weeks, and never what the user is about to do.
 */
function trainsOnOtherDays(): Preference[] {
  const weekday = (date: string) => new Date(`${date}T12:00`).toLocaleDateString('en', { weekday: 'short' });
  return [...days, last_day].map(day => ({ type: weekday(day).toLowerCase() as Weekday, text: '0' }));
}

function plannedDay(day: string) {
  const exercise = (ex_ord: number, protocol_type: ProtocolType, sets: number, values: object) => ({
    ex_ord,
    ex_id: ex_ord + 10 * days.indexOf(day),
    ex_name: `${day} ${protocol_type} ${ex_ord}`,
    protocol_type,
    protocol: numbered(sets, values),
    rest: 1,
  });
  return [
    exercise(1, 'set_rep', 3, { reps: '10', weight: '45' }),
    exercise(2, 'set_rep', 2, { reps: '10', weight: '45' }),
    exercise(3, 'isometric_hold', 1, { duration: '1' }),
    exercise(4, 'cardio_intervals', 2, { time: '1', active_rest: '1' }),
  ];
}

function plannedLastDay(sets: number) {
  return [1, 2].map(ex_ord => ({
    ex_ord,
    ex_id: 30 + ex_ord,
    ex_name: `${last_day} ${ex_ord}`,
    protocol_type: 'set_rep' as const,
    protocol: numbered(sets, { reps: '10', weight: '45' }),
    rest: ex_ord === 1 ? 1 : 6,
  }));
}

function numbered(sets: number, values: object): Record<number, object> {
  return Object.fromEntries(
    Array.from({ length: sets }, (_, place) => [place + 1, { recorded: '0', ...values }]),
  );
}

/** The account that a walk begins with. */
export function plannedAccount(has_timers: boolean) {
  const exercises = {
    ...Object.fromEntries(days.map(day => [day, plannedDay(day)])),
    [last_day]: plannedLastDay(has_timers ? 1 : 3),
  };
  return {
    user_id: 100001,
    preferences: trainsOnOtherDays(),
    days: Object.fromEntries(Object.entries(exercises).map(([day, list]) => [day, { exercises: list }])),
  };
}

/** Much changes by itself: there are rests, exercises on time, and questions. */
export const slowStorage = signed_in;

/** An account with a long workout of short rests. */
export function slowAccount() {
  const exercises = Array.from({ length: 9 }, (_, place) => {
    const is_hold = place % 3 === 2;
    return {
      ex_ord: place + 1,
      ex_id: place + 1,
      ex_name: `${is_hold ? 'Hold' : 'Press'} ${place + 1}`,
      protocol_type: is_hold ? ('isometric_hold' as const) : ('set_rep' as const),
      protocol: numbered(6, is_hold ? { duration: '2' } : { reps: `${5 + place}`, weight: '45' }),
      rest: 2,
    };
  });
  return {
    user_id: 100001,
    preferences: trainsOnOtherDays(),
    days: Object.fromEntries([...days, last_day].map(day => [day, { exercises }])),
  };
}
