import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { usualVolume } from '../common/device/editions';
import * as stored from '../common/stored';
import { LateCode } from '../platform/late_code';
import type { Content } from '../platform/markup';
import { Container, type ContainerSettings, type Description, find, laterPanes } from '../platform/screen';
import type { Room } from '../projected_plan';
import { downloads, sheet } from './preparation';

export { downloadSettings, prepareSettings } from './preparation';
export { createMuscleSchedule } from './schedule/muscle_schedule';

export const { openSettings } = sheet.whenThere;

/** Where the coming plan has room in the settings, while they are open. */
export function roomForPlan(): Room | undefined {
  const host = find('training_settings', Container);
  return host && QVApp.ui.isAt('settings') ? { kind: 'settings', host } : undefined;
}

/** Whether the settings were opened in this run: closed, they stay. */
export function areSettingsBuilt(): boolean {
  return find('training_settings') !== undefined;
}

/** Closes the settings. What was changed anywhere leads to a new plan now, and other units to a new start. */
export function closeSettings(): void {
  sheet.there?.takeOpenEntries();
  find('training_settings')?.hide();
  if (stored.changed_settings.isOn() || stored.switch_measurement_system_reload.isOn()) {
    void sheet.whenThere.applyChanges();
  }
}

/** Something was changed: the plan is made anew when the settings close. */
export function planOnClosing(): void {
  stored.changed_settings.set();
}

/** Units or layout were changed: the app starts anew when the settings close. */
export function restartOnClosing(): void {
  stored.switch_measurement_system_reload.set();
}

/** Takes the usual weekly time, until the server says which one suits the user best. */
export function takeUsualTime(): void {
  stored.optimal_volume.set(usualVolume(app_horizontal_version));
}

const weekday_lists = new LateCode(() => import('./schedule/weekday_lists'));

/** Shows the training days and their muscles anew in the lists by weekday, where these are open. */
export function refreshScheduleLists(): void {
  if (find('muscles_schedule_list')) weekday_lists.whenThere.refreshScheduleLists();
}

export const { equipFor, keepEquipment, showStoredEquipment } = new LateCode(
  () => import('./training/equipment'),
).whenThere;
export const { downloadEquipment, downloadPreferences } = downloads.whenThere;

/** A reply or another screen has brought other values than the open page shows. */
export function renewPage(): void {
  if (find('settings_view')) sheet.whenThere.renewPage();
}

/** Opens what a page of the settings leads to: anew, or the one that the user has come back from as it was left. */
export function openFurtherPage(page: ContainerSettings, title: Content, how?: 'as it was left'): void {
  QVApp.ui.openLate(
    () => import('./further_page'),
    further => further.openFurtherPage(page, title, how),
  );
}

export const { equipmentPane } = laterPanes(() => import('./training/equipment_pane'), {
  equipmentPane: 'gym',
});
export const { jointsPane } = laterPanes(() => import('./training/joints'), { jointsPane: 'joints' });
const loadSchedule = () => import('./schedule/schedule_pane');
export const { schedulePane } = laterPanes(loadSchedule, { schedulePane: 'schedule' });
const { scheduleQuestions } = laterPanes(loadSchedule, {
  scheduleQuestions: 'schedule2_container',
});

export const { difficultyPane, experiencePane } = laterPanes(
  () => import('./training/exercise_preferences'),
  { difficultyPane: 'preferencessplit_1', experiencePane: 'preferencessplit_2' },
);

/** Asks whether the app or the user chooses days and time. */
export function scheduleQuestionsPane(): Description {
  return { id: 'schedule2', cls: 'answers', scroll: 'vertical', items: [scheduleQuestions('register')] };
}

const time_slider = new LateCode(() => import('./schedule/time_slider'));

/** Shows the stored weekly time, where its slider is on the screen. */
export function showWeeklyTime(): void {
  if (find('time_slider')) time_slider.whenThere.showWeeklyTime();
}

export const { downloadBestTime } = new LateCode(() => import('./schedule/optimal_volume')).whenThere;
