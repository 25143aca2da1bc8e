/*
 * Builds the switches that connect a wearable and the phone's health platform, and carries out
 * what turning them means. Turning the platform on asks for consent; turning it off clears the
 * stored consent, withdraws it and then checks whether it is really gone, switching back on if
 * not. Switches are also moved by code to show a state, so the two connecting handlers look at
 * `is_switch_only_shown` before they open, ask for or end a connection.
 */
import { QVApp } from '../app';
import { dialogPicture, health_platform_name } from '../common/screen/constants';
import { healthQuestion } from '../common/screen/questions';
import { switches } from '../common/screen/switches';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { health } from '../platform/phone/health';
import { create, type Description, Field, find, MessageBox, showAlert, viewport } from '../platform/screen';
import { after } from '../platform/tasks';
import type { TextEnd } from '../res';
import { requestAuthorization } from './authorization';
import { health_plugin_types } from './health_data';
import { syncHealthDays } from './index';
import { is_switch_only_shown, showSwitch } from './shown_switches';
import { endWearableLink, openWearableLink } from './wearable_link';

/** The switches for a wearable and for the health platform; the "settings" also let workouts alone. */
export function wearablesPage(source: 'settings' | 'dialog'): Description {
  // Read once as the page is built; later changes reach the third switch through
  // `connectPlatform`.
  const is_authorized = stored.health_data_authorized.isOn();
  const in_settings = source === 'settings';
  return {
    id: 'connect_wearables',
    cls: 'connect_wearables',
    scroll: in_settings && 'vertical',
    items: [
      switches('connect_wearables_fieldset', [
        {
          id: 'fitbit_toggle',
          cls: 'wearable_switch',
          icon: 'qv-icon-wearables',
          label: richText('proper_names_fitbit'),
          is_on: stored.fitbit.get() === 'connected',
          change: linkWearable,
        },
        {
          id: 'google_fit_authorized',
          cls: 'health_switch',
          icon: 'qv-icon-health',
          label: health_platform_name,
          is_on: is_authorized,
          change: connectPlatform,
        },
        ...(in_settings
          ? [
              {
                id: 'google_fit_adapt',
                icon: 'qv-icon-graph-up',
                label: markup`${richText('health_dont_adapt')}${health_platform_name}`,
                is_on: stored.health_data_adapt_disabled.isOn(),
                disabled: !is_authorized,
                change: leaveWorkoutsAlone,
              },
            ]
          : []),
      ]),
    ],
  };
}

function linkWearable(is_on: boolean): void {
  // Showing a state must not open or end the link again.
  if (is_switch_only_shown) return;
  if (is_on) openWearableLink();
  else void endWearableLink();
}

function connectPlatform(is_on: boolean): void {
  // Runs ahead of the check below, so the third switch follows even when the platform's switch is
  // merely shown. The dialog does not make that switch, hence the `?.`.
  find('google_fit_adapt', Field)?.setDisabled(!is_on);
  // Also done for a switch merely shown as off, as it stands before the check.
  if (!is_on) phone.notifications.cancelAppWakes();
  if (is_switch_only_shown) return;
  // Its yes starts the reads.
  if (is_on) requestAuthorization();
  else withdraw();
}

function withdraw(): void {
  stored.health_data_authorized_real.forget();
  QVApp.account.saveAccountSetting('health_data_authorized', 'remove_setting');
  // The platform is asked 250 milliseconds after the withdrawal has reported back, and
  // `stillAuthorized` is for the case that it kept the grant.
  health.withdraw(undefined, () =>
    after(250, () => health.isAuthorized(health_plugin_types, stillAuthorized)),
  );
}

/** Off is to mean off: the platform has kept the grant, so the switch says so. */
function stillAuthorized(): void {
  // Undoes both steps of `withdraw`, in storage and in the account, before the switch is moved.
  stored.health_data_authorized_real.set();
  QVApp.account.saveAccountSetting('health_data_authorized', 'YES');
  showSwitch('health_switch', true);
  const part = (name: TextEnd<'dialogs_'>) => richText(`dialogs_${name}`);
  showAlert(
    markup`${dialogPicture('google_fit')}${health_platform_name} ${part('header_health_app_not_disabled')}`,
    markup`${part('body_health_app_not_disabled_1')}${health_platform_name}${part('body_health_app_not_disabled_2')}${health_platform_name}${part('body_health_app_not_disabled_3')}`,
  );
}

function leaveWorkoutsAlone(is_on: boolean): void {
  // The sense is reversed: on means workouts are not adapted, and off removes the setting instead
  // of storing a no.
  QVApp.account.saveAccountSetting('health_data_adapt_disabled', is_on ? 'YES' : 'remove_setting');
  if (is_on) phone.notifications.cancelAppWakes();
  else void syncHealthDays();
}

/** Offers to connect a source of health data, over whatever is open. */
export function offerWearables(): void {
  viewport.add(
    create(MessageBox, {
      id: 'connect_wearables_dialog',
      cls: 'connect_wearables_dialog',
      title: healthQuestion(),
      items: [wearablesPage('dialog')],
      buttons: [{ type: 'button', item_id: 'close', text: richText('buttons_close') }],
    }),
  );
}
