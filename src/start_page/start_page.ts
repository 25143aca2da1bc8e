/** Stands in the page itself and runs before all else, as the first thing in its body. */

import { interfaceLanguage } from '../platform/languages';
import { device } from '../platform/phone/device';
import { readStored } from '../platform/storage';
import { cleanAddress, loadSource } from './address';
import { loadCatalogue } from './catalogue';
import { chooseFirstPane, identifyDevice } from './first_run';
import { storePreAuthDataPartial, submitSQMData } from './reports';
import { followFirstPane } from './taps';

declare global {
  /** Why the page was loaded: "reload", or the reason that the app gave when it started itself anew. */
  var index_load_source: string;
  /** Settled when the texts of the user's language are there. */
  var catalogue_loaded: Promise<void>;
}

device.adoptIdentity();
globalThis.index_load_source = loadSource(location);
cleanAddress();

const current_lang = interfaceLanguage(device.language_tag, readStored('system_language'));
chooseFirstPane(current_lang);

const classes = document.body.classList;
const is_signed_in = Number(readStored('session')) !== 0;
if (!is_signed_in) classes.add('session_no');
if (device.width > device.height) classes.add('device_tablet');
classes.add(current_lang);
if (readStored('ab_test_type') === 'wizard_delayed_load_true') {
  classes.add('wizard_delayed_load');
  setTimeout(() => classes.remove('wizard_delayed_load'), 2000);
}
if (!is_signed_in && readStored('block_wizard_initialize')) classes.add('show_wizard_hardcoded');

followFirstPane();
const is_new = identifyDevice();

// All else can wait until something is on the screen: the first frame after the page has been read.
const painted = new Promise<void>(resolve => {
  document.addEventListener('DOMContentLoaded', () => requestAnimationFrame(() => setTimeout(resolve)));
});
globalThis.catalogue_loaded = painted.then(() => loadCatalogue(current_lang));
void painted.then(() => {
  if (is_new) storePreAuthDataPartial(current_lang);
  submitSQMData('open_app', globalThis.index_load_source);
});
