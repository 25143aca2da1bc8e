import { QVApp } from '../app';
import { addBodyClass } from '../common/body_classes';
import { nameConstants } from '../common/constants';
import { startToday } from '../common/days';
import { readDevice, user_id } from '../common/device';
import { storageFullDialog } from '../common/dialogs';
import { setLaunchFlags } from '../common/flags';
import { forgetAskedAhead } from '../platform/asked_ahead';
import { whenIdle } from '../platform/idle';
import { defineBaseClasses, loadBeforeLater, startScreen } from '../platform/screen';
import { onStorageFull, readStored, removeStored, writeStored } from '../platform/storage';
import { after } from '../platform/tasks';
import { bindSubsystems } from './bindings';
import { submitErrorReport } from './error_reports';
import { loadFallbackTexts } from './fallback_texts';
import { setViewportHeight, watchGeometry } from './geometry';
import { listenToPhone } from './plug_ins';
import { setCorrectView } from './router';
import { watchTouches } from './touches';

/** Starts the app, once in the life of the page. The texts of the user's language are there by then. */
export function launch(): void {
  bindSubsystems();
  watchErrors();
  defineBaseClasses();
  QVApp.ui.defineOwnClasses();
  QVApp.ui.nameSharedTexts();
  startScreen();
  loadBeforeLater(QVApp.bodymaps.loadMaps);
  watchTouches();
  askForNotch();
  for (const name of ['x-Android', 'not-iOS', 'x-iOS-Android']) addBodyClass(name);
  startToday();
  readDevice();
  setViewportHeight();
  watchGeometry();
  nameConstants();
  setLaunchFlags();
  writeStored('experience_saved', 'nutrition');
  listenToPhone();
  onStorageFull(() => after(0, storageFullDialog));
  QVApp.net.storeSQMData('open_app', 'after_storeSQMData_init');
  reportRestoredStorage();
  QVApp.net.loadStoredDataStores();
  QVApp.account.defineAccountWrites();
  QVApp.preferences.definePreferenceWrites();
  QVApp.nutrition.defineNutritionWrites();
  resetDay();
  if (document.documentElement.lang !== 'en') whenIdle(loadFallbackTexts);
  setCorrectView();
  forgetAskedAhead();
}

function watchErrors(): void {
  // An error in the report itself must not be reported in its turn.
  window.addEventListener('error', event => void submitErrorReport(event).catch(console.error));
  // What follows a reply runs in a promise; an error there, or in this launch, is an error like any other.
  window.addEventListener('unhandledrejection', event => reportError(event.reason));
}

function askForNotch(): void {
  if (readStored('is_iphonex') === null) writeStored('is_iphonex', 'NO');
  watchkit.isIphoneX(answer => {
    if (answer === 'YES') writeStored('is_iphonex', 'YES');
  });
}

/** Tells the server that the phone had lost the storage of a signed-in user. */
function reportRestoredStorage(): void {
  if (globalThis.index_load_source !== 'localstorage_forcecleared') return;
  void QVApp.net.post('store_localstorage_forcecleared.php', {
    user_id,
    pre_auth_identifier: readStored('pre_auth_identifier'),
    mobileSite: true,
  });
}

/** No page of a carousel and no burned energy is taken over from an earlier run. */
function resetDay(): void {
  QVApp.workout.startSession();
  writeStored('nutrition_active_index', '1');
  for (const key of ['glycogen_burned', 'calories_burned', 'calories_burned_healthapp']) removeStored(key);
}
