import type { AccountData, Unread } from '../../protocol';
import { QVApp } from '../app';
import { takeIn } from '../common/stored/stored_by_name';
import type { Moment } from '../platform/moment';
import { savePendingSettings, switched_off } from './account_settings';

/** What is stored as it comes. */
const mirrored = [
  'user_name',
  'sign_up_date',
  'fitbit',
  'jawbone',
  'gender',
  'android_user_notreviewed',
  'ab_test_type',
  'pre_auth_identifier',
  'country',
] as const;

/**
 * The account as the server tells it at each start. A field that is missing leaves what is stored; null stands for
 * what the account doesn't have, or has no more.
 */
type UserData = Unread<AccountData>;

/**
 * Takes the account's data into local storage. What was changed here since `asked_at` wins, and is sent. Tells whether
 * anything is another now.
 */
export function mirrorUserData(user_data: UserData, asked_at: Moment): boolean {
  const is_changed = takeIn(valuesOf(user_data), QVApp.net.newerThan(asked_at));
  savePendingSettings();
  return is_changed;
}

/** The stored values that the server tells; null for what the account doesn't have. */
function valuesOf(user_data: UserData): Parameters<typeof takeIn>[0] {
  const { adaptive_progression, account_settings, sign_up_date } = user_data;
  const told = mirrored.filter(key => user_data[key] !== undefined);
  const progression = String(adaptive_progression ?? '');
  const settings = Object.entries(account_settings ?? {}).map(([setting, value]) => [
    setting,
    value === switched_off ? null : String(value),
  ]);
  return {
    ...Object.fromEntries(told.map(key => [key, String(user_data[key] ?? '')])),
    ...(progression && { adaptive_progression_on: ['NO', '0'].includes(progression) ? null : progression }),
    ...Object.fromEntries(settings),
    ...(sign_up_date ? { registration_date: String(sign_up_date).split(' ')[0] } : {}),
  };
}

/** The first element of the reply's list, when it is what it should be. */
export function readUserData(reply: unknown): UserData | undefined {
  const [first] = Array.isArray(reply) ? reply : [];
  return first && typeof first === 'object' && !Array.isArray(first) ? (first as UserData) : undefined;
}
