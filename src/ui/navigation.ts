import { QVApp } from '../app';
import { app_horizontal_version, device_type } from '../common/device';
import { type Component, find, withClass } from '../platform/screen';
import { after, RestartableTask } from '../platform/tasks';
import { checkConnection, showProtocolBlockedMessage, showTimerBlockedMessage } from './blocked_messages';
import { noteExperience } from './experience';
import { switchExperience } from './experience_switch';

const current = 'current_experience';

/** In which the tab answers, so that the tap is seen. In ms, two frames. */
const answer_time = 32;
/** Nobody waits longer without a sign: then the place of a screen opens, and shows that it is coming. In ms. */
const longest_wait = 500;

const isPhone = (): boolean => device_type !== 'Tablet';

/** Shows the training experience. */
export function clickTrainingNav(): void {
  openTab(
    'training_nav',
    async () => {},
    () => {
      noteExperience('training');
      if (!QVApp.workout.isTrainingOpen()) switchExperience('training', 'nutrition');
    },
  );
}

/** Shows the nutrition experience. */
export function clickNutritionNav(): void {
  openTab('nutrition_nav', QVApp.nutrition.prepareScreen, () => {
    if (!QVApp.nutrition.isNutritionOpen()) switchExperience('nutrition', 'training');
  });
}

/** Opens the dashboard over the current experience. */
export function clickDashboardNav(): void {
  if (!checkConnection('dialogs_body_text_no_internet')) return;
  openTab('dashboard_nav', QVApp.dashboard.preparePanel, () => {
    noteExperience('dashboard');
    QVApp.dashboard.loadDashboard();
  });
}

/** Opens the settings over the current experience. */
export function clickSettingsNav(): void {
  if (!checkConnection('dialogs_body_text_no_internet')) return;
  openTab('settings_nav', QVApp.settings.prepareMenu, () => QVApp.settings.showTrainingSettings());
}

/** Opens the insights over the current experience. */
export function clickMoreButton(): void {
  openTab('more_context_button', QVApp.notifications.prepareInsights, () =>
    QVApp.notifications.clickMoreContextButton(),
  );
}

/** Goes back to what this edition is mainly for. */
export function goToTopLevel(): void {
  if (app_horizontal_version === 'nutrition') clickNutritionNav();
  else clickTrainingNav();
}

let next_screen: RestartableTask | undefined;

/**
 * Marks a tab, then puts its screen in place of what the user sees, in one step: until everything for it is here, the
 * screen before stays. A tap on another tab takes the place of this one.
 */
function openTab(tab_id: string, prepare: () => Promise<unknown>, open: () => void): void {
  const tab = find(tab_id);
  if (tab?.hasClass(current)) QVApp.notifications.hideFullNotificationOneOff();
  if (tab?.hasClass(current) || isRefused(tab_id)) return;
  deselectCurrentExperience();
  markTab(tab, true);
  next_screen?.cancel();
  const exchange = new RestartableTask(() => {
    closeOtherLayers(tab_id);
    open();
  }, longest_wait);
  next_screen = exchange;
  exchange.start();
  const finish = () => exchange.finish();
  // What can't be had says so in its place.
  after(answer_time, () => void prepare().then(finish, finish));
}

/** Where the bar has a menu button: shows it, or the room that it takes. */
function showMenuButton(shown: boolean): void {
  const [button, room] = [find('menu_button'), find('empty_button_leftmain_nav')];
  if (!button || !isPhone()) return;
  (shown ? button : room)?.show();
  (shown ? room : button)?.hide();
}

/** Nobody leaves a set that is being edited, or for nutrition one that is being timed. */
function isRefused(source: string): boolean {
  const leaves_training = source === 'nutrition_nav';
  if (QVApp.workout.block_all_navigation && (leaves_training || source === 'settings_nav')) {
    showProtocolBlockedMessage();
    return true;
  }
  if (!leaves_training || !QVApp.timers.exercise_timer_running) return false;
  showTimerBlockedMessage();
  return true;
}

/** Closes what lies over the experience and doesn't belong to the tab. */
function closeOtherLayers(tab_id: string): void {
  showMenuButton(tab_id === 'training_nav' || tab_id === 'nutrition_nav');
  QVApp.notifications.hideFullNotificationOneOff();
  if (tab_id !== 'more_context_button') QVApp.notifications.hideContextMenu();
  // Hidden, too: what was changed elsewhere leads to a new plan with the next tab.
  if (tab_id !== 'settings_nav' && QVApp.settings.areSettingsBuilt()) QVApp.settings.showTrainingMain();
  if (tab_id !== 'dashboard_nav') QVApp.dashboard.closeDashboard();
  QVApp.exercises.closeAddExercise();
  QVApp.health.closeWearables();
}

/** Takes the mark of the current tab off whatever carries it. */
function deselectCurrentExperience(): void {
  for (const tab of withClass(current)) markTab(tab, false);
}

/** Shows, and tells screen readers, whether a tab is the current one. */
export function markTab(tab: Component | undefined, is_current: boolean): void {
  if (!tab) return;
  tab.toggleClass(current, is_current);
  tab.element.ariaCurrent = is_current ? 'page' : null;
}

/** What the insights tab says is new, for a bar that is built anew. */
export let insight_count = 0;

/** Shows on the insights tab how many are new; 0 takes the number away. */
export function showInsightCount(count: number): void {
  insight_count = count;
  const badge = document.getElementById('active_notification_count');
  if (!badge) return;
  badge.hidden = count === 0;
  badge.textContent = String(count);
}

/** Marks the insights tab, while one of their notices lies over the screen. */
export function markInsightsTab(): void {
  deselectCurrentExperience();
  markTab(find('more_context_button'), true);
}

/** Marks the tab of what is on the screen again, once that notice is gone. */
export function markShownTab(): void {
  // Unless the user has gone to another one.
  if (!find('more_context_button')?.hasClass(current)) return;
  deselectCurrentExperience();
  const { settings, workout } = QVApp;
  const shown = !settings.trainingSettingsHidden
    ? 'settings'
    : workout.isTrainingOpen()
      ? 'training'
      : 'nutrition';
  markTab(find(`${shown}_nav`), true);
}
