import type { Script } from '../../../protocol';
import { formatYmdHis, utcOffsetText } from '../../platform/dates';
import { send } from '../../platform/http';
import { today } from '../../platform/tasks';
import { readNamed } from '../stored/stored_by_name';
import { mobile_version, scriptAddress } from '.';

type Fields = Record<string, string | number | null>;

// Nobody waits for these: a report that fails is lost.
function report(script: Script, fields: Fields): void {
  const rand = Math.floor(Math.random() * 1_000_000_000);
  void send(scriptAddress(script), {
    form: { pre_auth_identifier: readNamed('pre_auth_identifier') ?? '1', ...fields, rand },
    credentials: false,
    keepalive: true,
  });
}

/** Reports one usage event by itself, before anybody is signed in: one that fails is lost. */
export function reportUsage(feature: 'wizard' | 'open_app', action: string): void {
  report('sqm_data_mobile_single', { feature, action });
}

/** Reports what is known of a new device at once; the rest follows when the app has loaded. */
export function reportNewDevice(current_lang: string): void {
  report('store_pre_auth_data', {
    language: current_lang,
    os_type: 'Android',
    ab_test_type: readNamed('ab_test_type'),
    date_holder: formatYmdHis(today()),
    device_model: '',
    device_pixel_ratio: '',
    device_resolution: '',
    device_type: 'Phone',
    locale: navigator.language,
    mobileSite: 'true',
    mobileVersion: mobile_version,
    os_version: '',
    time_zone: utcOffsetText(today()),
    time_zone_name: '',
  });
}
