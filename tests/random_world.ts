import type { Exercise, Preference, SetEntry, Sets } from '../protocol';
import { weekdays } from '../simulator/preferences';
import { addDays, formatYmd } from '../src/platform/dates';

/** What the phone of a signed-in user has stored. Nothing asks its user for anything. */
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

/** Short workouts with lifts on all days: a few taps do a good part of one, and most answers change the others. */
const answers: Preference[] = [
  ...weekdays.map(type => ({ type, text: '1', detail: '20' })),
  { type: 'exclude_endurance', text: '1' },
];

/** Exercises that no plan changes: they are the user's own, and the coach has nothing for a user who is sore all over. */
function ownDay(exercises: Partial<Exercise>[]) {
  const sore_muscles = [
    'chest',
    'biceps',
    'triceps',
    'deltoids',
    'lats',
    'quadriceps',
    'hamstrings',
    'calves',
  ];
  return { sore_muscles, exercises: exercises.map(each => ({ ...each, modified_by_user: 2 })) };
}

function lastDay(sets: number) {
  const exercises = [1, 2].map(ex_ord => ({
    ex_ord,
    ex_id: 30 + ex_ord,
    ex_name: `${last_day} ${ex_ord}`,
    protocol_type: 'set_rep' as const,
    protocol: numbered(sets, { reps: '10', weight: '45' }),
    rest: ex_ord === 1 ? 1 : 6,
  }));
  return ownDay(exercises);
}

function numbered(sets: number, values: SetEntry): Sets {
  return Object.fromEntries(
    Array.from({ length: sets }, (_, place) => [place + 1, { recorded: '0', ...values }]),
  );
}

/** The account that a walk begins with: the coach plans its days. */
export const plannedAccount = (has_timers: boolean) => ({
  user_id: 100001,
  preferences: answers,
  days: { [last_day]: lastDay(has_timers ? 1 : 3) },
});

/** Added on another phone: so short that timers run out. A user who spares the knees, or has no bike, can't do all of them. */
export const added_exercises = days.flatMap(day => [
  {
    day,
    ex_ord: 21,
    ex_id: 940,
    ex_name: 'Wall Sit',
    ex_type: 'power',
    protocol_type: 'isometric_hold',
    protocol: numbered(2, { duration: '1' }),
  },
  {
    day,
    ex_ord: 22,
    ex_id: 291,
    ex_name: 'Stationary Cycling',
    ex_type: 'endurance',
    protocol_type: 'cardio_intervals',
    protocol: numbered(2, { time: '1', active_rest: '1' }),
  },
]);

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
    days: Object.fromEntries([...days, last_day].map(day => [day, ownDay(exercises)])),
  };
}
