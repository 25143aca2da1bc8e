import * as stored from '../common/stored';
import { forgetNamed, type SettingName, writeNamed } from '../common/stored_by_name';
import { isNewerThanReply, savePendingSettings, storeSetting } from './account_settings';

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
interface UserData extends Partial<Record<(typeof mirrored)[number], string | number | null>> {
  sign_up_date?: string;
  adaptive_progression?: string | number;
  account_settings?: Record<string, string | number | boolean>;
  difficulty_level?: string | number;
}

/** Takes the account's data into local storage. What was changed here since `asked_at` (in ms) wins, and is sent. */
export function mirrorUserData(user_data: UserData, asked_at: number): void {
  for (const key of mirrored) {
    const value = user_data[key];
    if (value !== undefined) writeNamed(key, String(value ?? ''));
  }
  const { adaptive_progression, account_settings, sign_up_date } = user_data;
  if (adaptive_progression === 'NO' || String(adaptive_progression) === '0') {
    forgetNamed('adaptive_progression_on');
  } else if (adaptive_progression !== undefined && adaptive_progression !== null) {
    writeNamed('adaptive_progression_on', String(adaptive_progression));
  }
  for (const [setting, value] of Object.entries(account_settings ?? {})) {
    if (!isNewerThanReply(setting, asked_at)) storeSetting(setting as SettingName, String(value));
  }
  if (sign_up_date) stored.registration_date.set(sign_up_date.split(' ')[0]!);
  savePendingSettings();
}

/** The first element of the reply's list, when it is what it should be. */
export function readUserData(reply: unknown): UserData | undefined {
  const [first] = Array.isArray(reply) ? reply : [];
  return first && typeof first === 'object' && !Array.isArray(first) ? (first as UserData) : undefined;
}
