/**
 * Decides what the page shows at first: the pane for new users, or the place of the screens to come. Stands in the
 * page and runs as the first thing in its body. Whatever else it did would delay the first frame.
 */

import { readNamed } from '../common/stored/stored_by_name';
import { formatYmd } from '../platform/dates';
import { interfaceLanguage } from '../platform/languages';
import { device } from '../platform/phone/device';
import { chooseFirstPane } from './new_device';

const current_lang = interfaceLanguage(device.language_tag, readNamed('system_language'));
chooseFirstPane(current_lang);

const classes = document.body.classList;
const is_signed_in = Number(readNamed('session')) !== 0;
if (!is_signed_in) classes.add('session_no');
if (import.meta.env.VITE_EDITION === 'nutrition') classes.add('eat_first');
// The day's list has a dark head, a tablet's welcome is all dark. Once the workout has begun the app opens on its exercises.
else if (is_signed_in && readNamed('started_workout') !== formatYmd(new Date()))
  classes.add(device.is_wide ? 'opens_on_welcome' : 'opens_on_list');
if (device.is_wide) classes.add('device_tablet');
classes.add(current_lang);
if (readNamed('ab_test_type') === 'wizard_delayed_load_true') {
  classes.add('wizard_delayed_load');
  setTimeout(() => classes.remove('wizard_delayed_load'), 2000);
}
if (!is_signed_in && readNamed('block_wizard_initialize')) classes.add('show_wizard_hardcoded');

function prepareApp(): void {
  const { content } = document.querySelector<HTMLTemplateElement>('#prepared')!;
  for (const file of content.querySelectorAll(`[data-for=${is_signed_in ? 'visitors' : 'users'}]`))
    file.remove();
  document.head.append(content);
}

// A new user sees the pane before anything else is loaded; a signed-in one waits for the app.
if (is_signed_in) prepareApp();
else document.addEventListener('DOMContentLoaded', () => requestAnimationFrame(() => setTimeout(prepareApp)));
