import { QVApp } from '../app';
import { startToday } from '../common/days';
import { readDevice, user_id } from '../common/device';
import { addBodyClass } from '../common/device/body_classes';
import { listenByPlugins } from '../common/device/plug_ins';
import { nameConstants } from '../common/screen/constants';
import * as stored from '../common/stored';
import { forgetAskedAhead } from '../platform/asked_ahead';
import { loadWhenIdle } from '../platform/idle';
import { LateCode } from '../platform/late_code';
import { untilThere } from '../platform/missing_files';
import { hideMissingPictures } from '../platform/pictures';
import { defineBaseClasses, loadBeforeLater, startScreen } from '../platform/screen';
import { onStorageFull } from '../platform/storage';
import { resumeSession } from '../training/session/kept';
import { loadAllTexts, loadFallbackTexts } from './all_texts';
import { bindSubsystems, followAnswers, makeWritesKnown } from './bindings';
import { setViewportHeight, watchGeometry } from './geometry';
import { listenToPhone } from './lifecycle';
import { openAppAtStart } from './sign_in';

const { reportScriptError } = new LateCode(() => import('./error_reports')).whenThere;
const { tellStorageRefuses } = new LateCode(() => import('../common/screen/storage_refusal')).whenThere;

/** Starts the app, once in the life of the page. The texts of the user's language are there by then. */
export function launch(): void {
  bindSubsystems();
  watchErrors();
  if (matchMedia('(forced-colors: active)').matches) {
    void untilThere(() => import('../styles/forced_colors.css'));
  }
  hideMissingPictures();
  defineBaseClasses();
  QVApp.ui.defineOwnClasses();
  startScreen();
  loadBeforeLater(QVApp.bodymaps.loadMaps);
  askForNotch();
  for (const name of ['x-Android', 'not-iOS', 'x-iOS-Android']) addBodyClass(name);
  startToday();
  readDevice();
  setViewportHeight();
  watchGeometry();
  nameConstants();
  QVApp.ui.noteExperience('nutrition');
  listenByPlugins(listenToPhone);
  onStorageFull(tellStorageRefuses);
  QVApp.net.reportUsage('open_app', 'after_storeSQMData_init');
  reportRestoredStorage();
  makeWritesKnown();
  followAnswers();
  // No page of a carousel is taken over from an earlier run.
  resumeSession();
  QVApp.nutrition.startAfresh();
  loadWhenIdle(loadAllTexts);
  if (document.documentElement.lang !== 'en') loadWhenIdle(loadFallbackTexts);
  openAppAtStart();
  forgetAskedAhead();
}

function watchErrors(): void {
  // An error in the report itself must not be reported in its turn.
  window.addEventListener('error', event => void reportScriptError(event).catch(console.error));
  // What follows a reply runs in a promise; an error there, or in this launch, is an error like any other.
  window.addEventListener('unhandledrejection', event => reportError(event.reason));
}

function askForNotch(): void {
  if (stored.is_iphonex.get() === undefined) stored.is_iphonex.set('NO');
  watchkit.isIphoneX(answer => {
    if (answer === 'YES') stored.is_iphonex.set('YES');
  });
}

/** Tells the server that the phone had lost the storage of a signed-in user. */
function reportRestoredStorage(): void {
  if (globalThis.index_load_source !== 'localstorage_forcecleared') return;
  void QVApp.net.post('store_localstorage_forcecleared', {
    user_id,
    pre_auth_identifier: stored.pre_auth_identifier.get(),
    mobileSite: true,
  });
}
