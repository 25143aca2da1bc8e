/** What the page does by itself while the app is being loaded. */

import { reportNewDevice, reportUsage } from '../common/server/visitor_reports';
import { readNamed } from '../common/stored/stored_by_name';
import { interfaceLanguage } from '../platform/languages';
import { device } from '../platform/phone/device';
import { cleanAddress, sourceOfStart } from './address';
import { loadAppFiles, watchStart } from './app_files';
import { loadCatalogue, showPageTexts } from './catalogue';
import { requestFirstWorkout } from './first_workout';
import { identifyDevice } from './new_device';
import { showSeenList } from './seen_list';
import { followFirstPane } from './taps';

declare global {
  /** Why the page was loaded: "reload", or the reason that the app gave when it started itself anew. */
  var index_load_source: string;
  /** Settled when the app can start: the page has been read, and the app's styles and texts are there. */
  var page_ready: Promise<unknown>;
}

watchStart();
followFirstPane();
device.adoptIdentity();
globalThis.index_load_source = sourceOfStart(location);
cleanAddress();
requestFirstWorkout();

const current_lang = interfaceLanguage(device.language_tag, readNamed('system_language'));
showSeenList(current_lang);
globalThis.page_ready = Promise.all([pageRead(), loadCatalogue(current_lang), loadAppFiles()]).then(
  showPageTexts,
);
if (identifyDevice()) reportNewDevice(current_lang);
reportUsage('open_app', globalThis.index_load_source);

function pageRead(): Promise<unknown> | undefined {
  if (document.readyState !== 'loading') return;
  return new Promise(resolve => document.addEventListener('DOMContentLoaded', resolve));
}
