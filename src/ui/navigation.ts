import { QVApp } from '../app';
import { animation_timeout_delay, no_internet_connection_title_dialog } from '../common/constants';
import { app_horizontal_version, device_type } from '../common/device';
import { richText } from '../platform/markup';
import { type Component, find, showAlert, withClass } from '../platform/screen';
import { after } from '../platform/tasks';
import { showProtocolBlockedMessage, showTimerBlockedMessage } from './blocked_messages';
import { currentPages, noteExperience } from './experience';
import { scheduleStep, switchExperience } from './experience_switch';
import { modifyFloatingBackButton } from './floating_bar';

const current = 'current_experience';

const isPhone = (): boolean => device_type !== 'Tablet';

/** Shows the training experience. */
export function clickTrainingNav(): void {
  if (clickNavBarPreOperations('training_nav')) return;
  showMenuButton(true);
  noteExperience('training');
  uncoverTraining();
  afterTap(() => {
    if (!QVApp.workout.isTrainingOpen()) switchExperience('training', 'nutrition');
  });
}

/** Shows the nutrition experience. */
export function clickNutritionNav(): void {
  if (clickNavBarPreOperations('nutrition_nav')) return;
  showMenuButton(true);
  afterTap(() => {
    if (!QVApp.nutrition.isNutritionOpen()) switchExperience('nutrition', 'training');
  });
}

/** Opens the dashboard over the current experience. */
export function clickDashboardNav(): void {
  if (!isOnline() || clickNavBarPreOperations('dashboard_nav')) return;
  showMenuButton(false);
  noteExperience('dashboard');
  openAfterTap(() => QVApp.dashboard.loadDashboard());
}

/** Opens the settings over the current experience. */
export function clickSettingsNav(): void {
  if (!isOnline() || clickNavBarPreOperations('settings_nav')) return;
  showMenuButton(false);
  openAfterTap(() => QVApp.settings.showTrainingSettings());
}

/** Opens the insights over the current experience. */
export function clickMoreButton(): void {
  if (clickNavBarPreOperations('more_context_button')) return;
  showMenuButton(false);
  openAfterTap(() => QVApp.notifications.clickMoreContextButton());
}

/** Goes back to what this edition is mainly for. */
export function goToTopLevel(): void {
  if (app_horizontal_version === 'nutrition') clickNutritionNav();
  else clickTrainingNav();
}

// The tab answers first, so that the tap is seen; its work comes a moment later.
function afterTap(work: () => void): void {
  scheduleStep(animation_timeout_delay, work);
}

/** What lies over the current experience exchanges nothing: it comes after two frames. */
function openAfterTap(open: () => void): void {
  scheduleStep(32, open);
}

function isOnline(): boolean {
  if (QVApp.net.connectionIsOnline()) return true;
  showAlert(no_internet_connection_title_dialog, richText('dialogs_body_text_no_internet'));
  return false;
}

/** Where the bar has a menu button: shows it, or the room that it takes. */
function showMenuButton(shown: boolean): void {
  const [button, room] = [find('menu_button'), find('empty_button_leftmain_nav')];
  if (!button || !isPhone()) return;
  (shown ? button : room)?.show();
  (shown ? room : button)?.hide();
}

/** Clears the screen for a tab and marks it as the current one; true when the tap must go no further. */
export function clickNavBarPreOperations(source: string): boolean {
  QVApp.notifications.hideFullNotificationOneOff();
  const tab = find(source);
  if (tab?.hasClass(current) || isRefused(source)) return true;
  hideTopLevelSheets(source);
  deselectCurrentExperience();
  markTab(tab, true);
  QVApp.exercises.closeAddExercise();
  QVApp.health.closeWearables();
  return false;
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
function hideTopLevelSheets(source: string): void {
  if (source !== 'more_context_button') QVApp.notifications.hideContextMenu();
  // Hidden, too: what was changed elsewhere leads to a new plan with the next tab.
  if (source !== 'settings_nav' && QVApp.settings.areSettingsBuilt()) QVApp.settings.showTrainingMain();
  if (source !== 'dashboard_nav') QVApp.dashboard.closeDashboard();
  // The insights lie over it at once.
  if (!['training_nav', 'more_context_button'].includes(source)) coverTraining();
}

// Out of sight while the other screen comes in: two full screens at once would make its way jerky.
function coverTraining(): void {
  if (!QVApp.workout.isTrainingOpen()) return;
  showFloatingBar(false);
  currentPages()?.setDrawn(false);
  after(500, uncoverTraining);
}

function uncoverTraining(): void {
  const pages = QVApp.workout.isTrainingOpen() ? currentPages() : undefined;
  if (pages && isPhone() && pages.activeIndex > 0 && !QVApp.onboarding.isGuideOpen()) showFloatingBar(true);
  pages?.setDrawn(true);
}

function showFloatingBar(shown: boolean): void {
  modifyFloatingBackButton({ hidden: !shown });
}

/** Takes the mark of the current tab off whatever carries it. */
export function deselectCurrentExperience(): void {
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
