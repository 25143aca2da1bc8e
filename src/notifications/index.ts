import { QVApp } from '../app';
import { back_rank } from '../common/screen/back_rank';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { LateCode } from '../platform/late_code';
import { phone } from '../platform/phone';
import { type Container, find, later } from '../platform/screen';
import { today } from '../platform/tasks';

import { theBanner } from './banner_place';
import { banner, downloads, insights } from './late_code';
import { loadNoticeTables } from './notice_tables';
import { scheduleNotificationsForWeek, weekly_ids } from './reminders/reminder_requests';

export { placeBannerAbove } from './banner_place';
export { openNotice } from './open_notice';
export { createInsightStores, type Insight } from './records';
export { cancelAllReminders, scheduleNotificationsForWeek } from './reminders/reminder_requests';
export { cancelSignUpReminders, saveTimeValue } from './reminders/reminder_settings';
export { followReminderTaps, openAwaitedPrimer } from './taps';
export { loadNoticeTables };

/** What the coach has to say to the user's answers. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    notification_intensity: {
      saveAsSetting({ text }) {
        QVApp.account.saveAccountSetting('notification_intensity', Number(text));
        scheduleNotificationsForWeek();
        // Whoever wants none may close the app before the reminders are made anew.
        if (text === '1') phone.notifications.cancel(weekly_ids);
      },
    },
  });
  QVApp.preferences.followAnswers({ arrived: explainAnswer });
}

export const { schedulePrimer } = new LateCode(() => import('./reminders/primer_reminder')).whenThere;
const { explainAnswer } = new LateCode(() => import('./insights/answered')).whenThere;
export const { showBanner } = banner.whenThere;

/** Whether the banner has something to be read. */
export function isBannerShown(): boolean {
  return theBanner()?.isHidden === false;
}

/** Slides the banner away. */
export function hideBanner(): void {
  if (theBanner()) banner.whenThere.hideBanner();
}

/** Shows one of the app's own notices in the banner. */
export function showNotice(id: string, detail?: string): void {
  const notice = globalThis.notifications_oneoff_display_content?.[id];
  if (!notice) return;
  findStore('notification_single')?.replaceAll([notice]);
  showBanner(detail);
}

/** The first fitness tests are offered now, and at each start until the user has said whether to take them. */
export function noteTestsOffered(): void {
  stored.fitness_tests_first_date.set(String(today()));
}

/** The user has taken the first fitness tests, or doesn't want to. */
export function forgetTestReminder(): void {
  stored.fitness_tests_first_date.forget();
}

/** Lets the user choose when to be reminded of the fitness tests. */
export function askWhenToRemind(): void {
  QVApp.ui.openLate(
    () => import('./reminders/test_reminder'),
    sheet => sheet.askWhenToRemind(),
  );
}

/** Fetches what the insights need, so that they then open in one step. */
export const prepareInsights = (): Promise<unknown> =>
  Promise.all([insights.load(), QVApp.dashboard.preparePanel()]);

export const { openInsights } = insights.whenThere;

/** Shows the insights in the dashboard's panel. */
export function showInsightsIn(panel: Container): void {
  const shown = find('contextmenu');
  if (shown) shown.show();
  else {
    const load = () => insights.load().then(code => code.insightsScreen());
    panel.add(later(load, { id: 'contextmenu', flex: 1, back: { rank: back_rank.insights, go: stepBack } }));
  }
}

function stepBack(): void {
  if (find('notification_expanded_list_panel')) closeInsight();
  else QVApp.ui.openMainTab();
}

/** Closes the insights. */
export function closeInsights(): void {
  find('contextmenu')?.hide();
}

/** Lets the insight that stands open shrink back into the list. */
export function closeInsight(): void {
  if (find('notification_expanded_list_panel')) insights.whenThere.closeInsight();
}

export const { downloadInsights, downloadWaitingInsight, renewInsights, sendInsightsSeen } =
  downloads.whenThere;

/** The list at a start. Someone who has just signed up or in has none yet. */
export function downloadInsightsAtStart(): Promise<void> {
  const { downloadFirstInsights } = downloads.whenThere;
  return QVApp.account.is_sign_up_offered ? downloadFirstInsights() : downloadInsights();
}

/** Shows the insight that fits a moment such as "completed_workout", or a changed setting. */
export const { downloadSingle: downloadInsight } = downloads.whenThere;

export function closeNotice(): void {
  find('notification_expanded_oneoff')?.hide();
}
