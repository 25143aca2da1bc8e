import { QVApp } from '../app';
import { todays_date } from '../common/days';
import { app_horizontal_version } from '../common/device';
import { find } from '../platform/screen';
import { readStored, removeStored, storedKeys, writeStored } from '../platform/storage';
import { after, now } from '../platform/tasks';

/** The newest save of a setting in this run. */
interface Save {
  option: string;
  /** Its request is out, or will go out again by itself. */
  is_active: boolean;
  /** When the server's answer was in, in ms. */
  accepted_at?: number;
}

const switched_off = 'remove_setting';
const pending_prefix = 'save_setting_pending_';
const retry_delay = 1000;
const saves = new Map<string, Save>();

/** Writes a setting into local storage; "remove_setting" takes it out. */
export function storeSetting(setting: string, option: string): void {
  if (option === switched_off) removeStored(setting);
  else writeStored(setting, option);
}

/**
 * Sets a setting of the user's account, here at once and then on the server. What the server doesn't have yet is
 * marked, so that it is sent again, also after the app was closed; the newest option always wins.
 */
export function saveAccountSetting(setting: string, option: string | number | true): void {
  const value = String(option);
  console.info(`[FUNCTION] saveAccountSetting (setting: ${setting}, option: ${value})`);
  storeSetting(setting, value);
  const earlier = saves.get(setting);
  if (earlier?.is_active && earlier.option === value) return;
  const has_failed = !earlier?.is_active && readStored(pending_prefix + setting) !== null;
  const save: Save = { option: value, is_active: true };
  saves.set(setting, save);
  writeStored(pending_prefix + setting, value);
  void upload(setting, save, !has_failed);
}

async function upload(setting: string, save: Save, may_retry: boolean): Promise<void> {
  const is_signed_out = find('register_tab') !== undefined;
  const { ok } = await QVApp.net.post(`account_settings_update${is_signed_out ? '_nonauth' : ''}.php`, {
    ...QVApp.net.commonFields(),
    date_holder: todays_date,
    app_horizontal_version: app_horizontal_version,
    setting,
    option: save.option,
  });
  // A newer save speaks for the setting.
  if (saves.get(setting) !== save) return;
  if (!ok && may_retry) {
    after(retry_delay, () => {
      if (saves.get(setting) === save) void upload(setting, save, false);
    });
    return;
  }
  save.is_active = false;
  if (!ok) return;
  save.accepted_at = now();
  removeStored(pending_prefix + setting);
}

/** The settings whose newest option the server doesn't have yet, as far as this phone knows. */
export function pendingSettings(): Record<string, string> {
  const keys = storedKeys().filter(key => key.startsWith(pending_prefix));
  return Object.fromEntries(keys.map(key => [key.slice(pending_prefix.length), readStored(key) ?? '']));
}

/** Whether a reply asked for at that moment (in ms) may not know the newest option yet. */
export function isNewerThanReply(setting: string, asked_at: number): boolean {
  const save = saves.get(setting);
  if (save) return (save.accepted_at ?? Number.POSITIVE_INFINITY) >= asked_at;
  return readStored(pending_prefix + setting) !== null;
}

/** Sends all pending settings again. */
export function savePendingSettings(): void {
  for (const [setting, option] of Object.entries(pendingSettings())) saveAccountSetting(setting, option);
}
