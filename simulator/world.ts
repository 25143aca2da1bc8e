import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import type {
  Exercise,
  Insight,
  LoggedFood,
  Muscle,
  OwnFood,
  Preference,
  Preferences,
  PreferenceType,
  SetEntry,
  SettingName,
  TrainingPlace,
} from '../protocol';
import { defaultPreferences, gym_equipment, weekdays } from './preferences';
import type { Taken } from './writes';

/** An exercise as it was, under its number. What was done of one that was replaced stands at another since. */
export interface TakenOut extends Exercise {
  moved_to?: number;
  /** With the rest of that day: what was done is its whole workout. */
  left_out?: boolean;
  /** The numbers of the exercises that came before it: after a new plan they are in no order. */
  earlier?: number[];
}

export interface Day {
  location?: TrainingPlace;
  minutes?: number;
  /** What was open of its workout when that was said to be missed. */
  left_open?: Exercise[] | undefined;
  /** The list as the first write left it; absent while the day is still planned afresh. */
  exercises?: Exercise[];
  /** As phones were told of it since the user's last wish, the latest first: without reception they train by one of these. */
  told?: Exercise[][];
  /** `ex_ord` of the latest extra exercises, by the request that asked for them. */
  extra?: Record<string, number[]>;
  /** What the user has removed or replaced: no plan brings it back. */
  taken_out?: TakenOut[];
  /** What they have made of exercises that a later answer forbids: it is there again when they may do them. */
  put_off?: Exercise[];
  /** The values that others were typed over, by `ex_ord`, then by set and measurement: a second phone may still send them. */
  typed_over?: Record<number, Record<string, string[]>>;
  completed?: boolean;
  feeling?: number;
  sore_muscles?: string[];
  /** How hard the last rated set of an exercise was, from 1 to 5, by the number of the exercise. */
  ratings?: Record<number, string>;
  /** What was too much before its last set, as that was planned, by the number of the exercise. */
  overdone?: Record<number, SetEntry>;
  /** Made lighter after a short night. */
  slept_badly?: boolean;
}

export interface Person {
  preferences: Preference[];
  /** What there is where they always train, and at the other place once they have trained there. */
  equipment: number[];
  equipment_elsewhere?: number[] | undefined;
  muscles_schedule: { type: Muscle; day_of_week: number }[];
  exclusions: number[];
  account_settings: Partial<Record<SettingName, string>>;
  /** What the app spoke when it last said so. */
  language?: string;
  /** How many hours the phone was ahead of UTC when it last said so. */
  time_zone?: number;
}

/** A user that the server can plan for. */
export interface Planner extends Person {
  sign_up_date: string;
  /** The day that it was for them at their last request: workouts before it were done or not, all others are to come. */
  today: string;
  days: Record<string, Day>;
  /** Exercises that were replaced as too much, with the day: no later one has them until they are chosen again. */
  given_up?: Record<number, string>;
  /** What comes in the place of an exercise that was replaced by it twice, by the numbers of both. */
  in_place_of?: Record<number, number>;
}

export interface Visitor extends Person {
  cookie: string;
  /** Whose first reply, and the cookie with it, may have got lost. Empty after a sign-in without any answer. */
  phone?: string | undefined;
  pre_auth_identifier: string;
  ab_test_type: string;
  locale: string;
  /** Signed in last with this cookie. */
  user_id?: number;
}

/** An answer as the app tells of it once more, for an insight. */
export interface GivenAnswer {
  type: string;
  text: string;
  category: string;
}

export interface RememberedFood extends LoggedFood {
  /** Logged on a day after it was eaten: the hour of that tells nothing of the meal. */
  is_late?: boolean | undefined;
}

export interface Account extends Planner {
  user_id: number;
  email: string;
  password_hash: string;
  login_source: string;
  user_name: string;
  country: string;
  pre_auth_identifier: string;
  ab_test_type: string;
  fitbit: string;
  food_log: Record<string, RememberedFood[]>;
  custom_foods: OwnFood[];
  /** The newest first. */
  insights: Insight[];
  /** Waits for the next start of the app, which shows it once. */
  pending_insights?: Insight[];
  /** Tests that the next workout begins with, by number. */
  due_fitness_tests?: number[];
  steps: Record<string, number>;
  sleep: Record<string, number>;
  /** Pounds by the day on which they were told. */
  weights?: Record<string, number>;
  /** Goals that were given up, by the day of that. */
  earlier_goals?: Record<string, string>;
}

export interface World {
  accounts: Account[];
  visitors: Visitor[];
  library_version: string;
  deleted_accounts: number[];
  last_food_record: number;
  /** By phone and by what they are about. */
  writes: Record<string, Taken>;
  /** So many of the tests without a result are due on a training day, where the account names none. */
  tests_before_workout: number;
}

const READY_ACCOUNT = 100001;

/** A world with the ready account alone. */
export function freshWorld(now: Date): World {
  return {
    accounts: [readyAccount(READY_ACCOUNT, now)],
    visitors: [],
    library_version: 'library_version_1',
    deleted_accounts: [],
    last_food_record: 500000,
    writes: {},
    tests_before_workout: 0,
  };
}

/** The account that tests and people sign in with: 45 minutes on every day of the week. */
export function readyAccount(user_id: number, now: Date): Account {
  const account = newAccount(user_id, new Date(now.getTime() - 30 * 86_400_000));
  account.today = localDate(now);
  account.email = user_id === READY_ACCOUNT ? 'test@example.org' : `test+${user_id}@example.org`;
  account.password_hash = hashPassword('simulator');
  account.user_name = 'Alex Example';
  account.country = 'us';
  account.pre_auth_identifier = String(user_id);
  setPreference(account, 'measurement_system', { text: 'us_customary' });
  setPreference(account, 'age', { text: '35' });
  setPreference(account, 'height', { text: '70' });
  setPreference(account, 'weight', { text: '165' });
  setPreference(account, 'quorva_managed_schedule', { text: '0' });
  setPreference(account, 'self_mng_time', { text: '1' });
  for (const day of weekdays) {
    setPreference(account, day, { text: '1', detail: '45' });
  }
  return account;
}

/** An account with the default plan and nothing logged. */
export function newAccount(user_id: number, signed_up: Date): Account {
  return {
    user_id: user_id,
    email: '',
    password_hash: '',
    login_source: '',
    user_name: '',
    sign_up_date: dateTimeText(signed_up),
    today: localDate(signed_up),
    country: '',
    pre_auth_identifier: '',
    ab_test_type: '',
    fitbit: '',
    preferences: defaultPreferences(),
    equipment: [...gym_equipment],
    muscles_schedule: [],
    exclusions: [],
    account_settings: {},
    days: {},
    food_log: {},
    custom_foods: [],
    insights: [],
    steps: {},
    sleep: {},
  };
}

/** A visitor who has answered nothing yet. */
export function newVisitor(cookie: string): Visitor {
  return {
    cookie,
    pre_auth_identifier: '',
    ab_test_type: '',
    locale: '',
    preferences: [],
    equipment: [],
    // Named, so that it goes where a visitor begins anew.
    equipment_elsewhere: undefined,
    muscles_schedule: [],
    exclusions: [],
    account_settings: {},
  };
}

/** The next free number for a new account. */
export function nextUserId(world: World): number {
  let id = READY_ACCOUNT;
  while (world.deleted_accounts.includes(id) || world.accounts.some(account => account.user_id === id)) id++;
  return id;
}

/** The value of a preference, or the empty text. */
export function preference<Type extends PreferenceType>(
  person: Person,
  type: Type,
): `${Preferences[Type]}` | '' {
  return (person.preferences.find(record => record.type === type)?.text ?? '') as `${Preferences[Type]}`;
}

/** Whether a preference is switched on. */
export function isOn(person: Person, type: PreferenceType): boolean {
  return preference(person, type) === '1';
}

/** A preference from 1 to 5; 2 where the user hasn't said. */
export function levelOf(person: Person, type: 'experience_level' | 'difficulty_level'): number {
  return Number(preference(person, type)) || 2;
}

/** Changes the record of that type, or adds it. */
export function setPreference(person: Person, type: PreferenceType, values: Partial<Preference>): void {
  const record = person.preferences.find(each => each.type === type);
  if (record) Object.assign(record, values);
  else person.preferences.push({ type, ...values });
}

/** The exercises' and foods' units of this person. */
export function isMetric(person: Person): boolean {
  return preference(person, 'measurement_system') === 'metric';
}

/** A salted hash to keep in place of the password. */
export function hashPassword(password: string): string {
  const salt = randomBytes(8).toString('hex');
  return `${salt}:${derive(password, salt).toString('hex')}`;
}

/** Whether the password belongs to the kept hash. */
export function passwordMatches(password: string, hash: string): boolean {
  const [salt = '', key = ''] = hash.split(':');
  const expected = Buffer.from(key, 'hex');
  const given = derive(password, salt);
  return expected.length === given.length && timingSafeEqual(expected, given);
}

function derive(password: string, salt: string): Buffer {
  return scryptSync(password, salt, 24, { N: 1024 });
}

/** The server's own day as "Y-m-d". */
export function localDate(time: Date): string {
  return `${time.getFullYear()}-${two(time.getMonth() + 1)}-${two(time.getDate())}`;
}

/** A moment as "2026-12-27 09:30:00" by the user's own clock: their day begins earlier or later than the server's. */
export function timeWhereTheyAre(time: Date, person?: Person): string {
  if (person?.time_zone === undefined) return dateTimeText(time);
  const shifted = new Date(time.getTime() + person.time_zone * 3_600_000);
  return shifted.toISOString().slice(0, 19).replace('T', ' ');
}

function dateTimeText(date: Date): string {
  return `${localDate(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`;
}

function two(value: number): string {
  return String(value).padStart(2, '0');
}
