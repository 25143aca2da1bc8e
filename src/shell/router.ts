import { QVApp } from '../app';
import { startToday } from '../common/days';
import { addBodyClass } from '../common/device/body_classes';
import { startFlags, styleFlags } from '../common/device/flags';
import { loadPlugins, whenPluginsPresent } from '../common/device/plug_ins';
import { trouble_pictures } from '../common/screen/constants';
import { standsIn } from '../common/start_page/missing_note';
import * as stored from '../common/stored';
import { beginIdleWork, downloadWhenIdle } from '../platform/idle';
import { LateCode } from '../platform/late_code';
import { untilThere } from '../platform/missing_files';
import { atMost } from '../platform/patience';
import { phone } from '../platform/phone';
import { loadPictures } from '../platform/pictures';
import { viewport } from '../platform/screen';
import { after, now } from '../platform/tasks';
import { picturesOfDay } from '../training/session/day';
import { whenDayShown } from '../training/session/session';
import { prepareSharedStores } from './common_elements';
import { markHardwareModel } from './geometry';
import { storeFirstValues } from './stored_defaults';
import { bindTraining } from './training';

/** So long, in ms, what no first screen needs waits for the day. */
const longest_wait = 5000;
/** In ms. On a slow phone the list is there, but not drawn yet. */
const drawing_time = 250;
/** In ms: until the first question has slid in. */
const turning_time = 500;

const device_profile = new LateCode(() => import('./device_profile'));

let was_training_opened = false;

/** Opens what this user is to see: at the end of every start, and after a login or a registration. */
export function openFirstScreen(way?: 'login' | 'registration'): void {
  // Who signs in the next morning, on a form left open, trains today.
  startToday();
  startFlags();
  QVApp.health.listenToWatch();
  QVApp.notifications.followReminderTaps();
  stored.date_app_last_loaded.setToday();
  prepareSharedStores();
  QVApp.net.reportUsage('open_app', globalThis.index_load_source);
  if (Number(stored.session.get() ?? 0) === 0) openFirstRun();
  else openSignedIn(way === 'registration');
  if (stored.ab_test_type.get() === 'lists_color_black') addBodyClass('lists_color_black');
}

function openFirstRun(): void {
  nameDevice();
  device_profile.whenThere.reportDevice();
  QVApp.onboarding.openQuestionnaire();
  void QVApp.plan.downloadFormats('no_auth');
  QVApp.net.reportUsage('open_app', 'first_run');
  void afterFirstQuestion();
  after(1000, () => {
    void storeFirstValues('first_run');
    // Answers of an earlier visit that the server doesn't have yet.
    QVApp.net.readKeptWrites();
    QVApp.net.replayWrites();
  });
}

/** Gives a device without an account its number, by which the server knows what it reports. */
function nameDevice(): void {
  if (stored.ab_test_type.get() === undefined) stored.ab_test_type.set('');
  if (stored.pre_auth_identifier.get() !== undefined) return;
  stored.pre_auth_identifier.set(String(Math.floor(Math.random() * 1_000_000_000)));
  stored.pre_auth_identifier_partially_stored.set();
}

/** What a new user needs only later comes while they think about the first question, or read the first pane. */
async function afterFirstQuestion(): Promise<void> {
  await atMost(longest_wait, QVApp.onboarding.whenAsked());
  after(turning_time, () => {
    void QVApp.projected_plan.prepareDrawing().catch(() => {});
    loadLaterFiles();
    void bindTraining();
  });
}

function openSignedIn(is_new: boolean): void {
  QVApp.ui.noteExperience('training');
  markHardwareModel();
  styleFlags();
  downloadWhenIdle(() => QVApp.account.syncAccount());
  const { askForHealthData } = QVApp.health;
  // Nothing covers a new user's first look at the plan: they are asked when they come back to it.
  if (is_new) QVApp.ui.whenUserIsFree(['exercises', 'insights', 'settings'], askForHealthData);
  else askForHealthData();
  // The greeting brings the question along.
  if (!is_new) offerDueFitnessTests();
  // A registration opens the experience itself, after the guide.
  if (is_new) viewport.show();
  else openTrainingOnce();
  QVApp.notifications.openAwaitedPrimer();
  void afterFirstScreen(startBackgroundWork);
  // Asked for the body's measures on the way to the food log, the user goes on there.
  if (globalThis.index_load_source === 'my_body_nutrition') {
    void afterFirstScreen(() => QVApp.ui.openTab('nutrition'));
  }
  after(2000, () => {
    if (!phone.plugins.present()) loadPlugins();
  });
}

function offerDueFitnessTests(): void {
  const due = stored.fitness_tests_first_date.get();
  if (!due || !(new Date(due).getTime() <= now())) return;
  void QVApp.onboarding.askForTestsWhenFree();
}

/** Opens the training experience, once in the life of the page. */
export function openTrainingOnce(): void {
  if (was_training_opened) return;
  was_training_opened = true;
  downloadWhenIdle(() => QVApp.nutrition.downloadTargets());
  QVApp.workout.openTraining('hard');
  QVApp.net.reportUsage('open_app', 'training');
}

/** Waits until the day's workout can be seen, but not for ever. */
async function afterFirstScreen(run: () => void): Promise<void> {
  await atMost(longest_wait, whenDayShown());
  after(drawing_time, run);
}

/** What no first screen needs: the icons and tables of the others. */
function loadLaterFiles(): void {
  void loadPictures(trouble_pictures);
  beginIdleWork();
  void untilThere(() => import('../styles/icons_later.generated.css'));
  void untilThere(QVApp.bodymaps.loadMaps);
}

function startBackgroundWork(): void {
  loadLaterFiles();
  // The worker would take the newer build for one that starts.
  if (!standsIn()) phone.app.keepFiles(picturesOfDay());
  void QVApp.notifications.loadNoticeTables();
  downloadWhenIdle(() => void QVApp.health.syncHealthDays());
  QVApp.notifications.scheduleNotificationsForWeek();
  if (stored.playlist_location_date.isToday()) {
    whenPluginsPresent('startMusic', () => QVApp.sound.startMusic('launch'));
  }
  QVApp.notifications.cancelSignUpReminders();
  QVApp.sound.downloadTracks();
}
