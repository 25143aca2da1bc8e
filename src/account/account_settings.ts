import type { AccountSettings, SettingName } from '../../protocol';
import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import { app_horizontal_version, isSignedOut } from '../common/device';
import { forgetNamed, writeNamed } from '../common/stored/stored_by_name';
import type { WriteKind } from '../net';

/** What the server calls a setting that is switched off. */
export const switched_off = 'remove_setting';

const account_setting: WriteKind<
  { setting: SettingName; option: string },
  'account_settings_update_nonauth' | 'account_settings_update'
> = {
  name: 'account_setting',
  fields: { setting: 'text', option: 'text' },
  kept_as: { prefix: 'save_setting_pending_', name: 'setting', value: 'option' },
  newest_only: true,
  script: () => (isSignedOut() ? 'account_settings_update_nonauth' : 'account_settings_update'),
  subject: ({ setting }) => `setting ${setting}`,
  // The units are a preference, too.
  sets: ({ setting }) => (setting === 'system_of_measurement' ? [setting, 'measurement_system'] : [setting]),
  form: change => ({
    ...QVApp.net.commonFields(),
    date_holder: viewed_day,
    app_horizontal_version,
    ...change,
  }),
};

/** Makes known what the account keeps for the server until it has it. */
export function defineAccountWrites(): void {
  QVApp.net.defineWrites(account_setting);
}

/** The units are a setting of the account, too. */
export function followAnswers(): void {
  void QVApp.preferences.followAnswers({
    unitsChanged: system => saveAccountSetting('system_of_measurement', system),
  });
}

/**
 * Sets a setting of the user's account, here at once and then on the server. What the server doesn't have yet is
 * sent again, also after the app was closed; the newest option always wins.
 */
export function saveAccountSetting<Name extends SettingName>(
  setting: Name,
  option: AccountSettings[Name] | typeof switched_off,
): void {
  const value = String(option);
  console.info(`[FUNCTION] saveAccountSetting (setting: ${setting}, option: ${value})`);
  if (value === switched_off) forgetNamed(setting);
  else writeNamed(setting, value);
  const is_on_its_way = QVApp.net
    .waitingWrites(account_setting)
    .some(write => write.setting === setting && write.option === value);
  if (is_on_its_way) savePendingSettings();
  else QVApp.net.makeWrite(account_setting, { setting, option: value });
}

/** Keeps what a visitor has set, and the server doesn't have yet, from the account that they sign in to. */
export function forgetVisitorSettings(): void {
  QVApp.net.withdrawWrites(account_setting, () => true);
}

/** Sends all pending settings again. */
export function savePendingSettings(): void {
  QVApp.net.sendWaiting(account_setting);
}
