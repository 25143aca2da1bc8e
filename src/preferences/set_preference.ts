import { QVApp } from '../app';
import { weekdays } from '../common/days';
import * as stored from '../common/stored';
import { guarded } from '../platform/guarded';
import { now } from '../platform/tasks';
import { markChosen } from './chosen_option';
import { keepAnswer } from './kept_answer';
import { afterChange } from './lazy_code';
import {
  type GivenValue,
  type PreferenceChange,
  type PreferenceSource,
  type SourcePage,
  valueText,
} from './preference_change';
import { findPreference } from './preference_store';
import { sendChange } from './preference_writes';

type Answer = Pick<PreferenceChange, 'type' | 'text' | 'category' | 'category_2nd_tier'>;

/** The latest answer to each question of a questionnaire, for the insights that follow the sign-up. */
export const notifications_bulk: Record<string, Answer> = {};

/**
 * Sets one preference: marks the chosen option, keeps the answer, has it sent, and tells whoever depends on it.
 * Never waits and never throws.
 */
export function preferenceToggleUpdate(
  type: string,
  text: GivenValue,
  detail?: GivenValue,
  category?: string | null,
  category_2nd_tier?: string | null,
  bypass_interface?: boolean,
  source: PreferenceSource = '',
  bypass_plan_change = false,
): void {
  if (!type) return;
  const change: PreferenceChange = {
    type,
    text: valueText(text),
    detail: valueText(detail),
    category: category ?? '',
    category_2nd_tier: category_2nd_tier ?? '',
    source,
    source_page: sourcePage(),
    bypass_plan_change,
    time: now(),
  };
  if (!bypass_interface) guarded(() => markChosen(change));
  guarded(() => keep(change));
  if (type !== 'notification_intensity') {
    guarded(() => sendChange(change, QVApp.onboarding.wizard_animation_duration_global));
  }
  guarded(() => tellOthers(change));
  const feature = QVApp.onboarding.isQuestionnaireOpen() ? 'wizard' : 'auth_settings';
  guarded(() => QVApp.net.storeSQMData(feature, `set_${type}`, String(text ?? '')));
}

/** Sets the preference that an option button of a pane stands for. */
export function preferenceToggle(
  type: string,
  text: GivenValue,
  _no_next?: unknown,
  detail?: GivenValue,
): void {
  preferenceToggleUpdate(type, text, detail);
  if (type !== 'quorva_managed_schedule' || !QVApp.onboarding.isQuestionnaireOpen()) return;
  // Only who manages the schedule is asked for its details.
  QVApp.onboarding.askForSchedule(String(text) === '0');
}

/** Saves how many reminders the user wants, from 1 for none to 4. */
export function saveNotificationIntensity(value: string | number): void {
  QVApp.account.saveAccountSetting('notification_intensity', value);
}

/** Which of the questionnaires is open. */
export function sourcePage(): SourcePage {
  if (QVApp.onboarding.isSignedOut()) return 'register';
  return QVApp.onboarding.isQuestionnaireOpen() ? 'auth_wizard' : '';
}

function keep(change: PreferenceChange): void {
  const { type, text, source } = change;
  if (source !== 'healthkit' && !QVApp.onboarding.isSignedOut()) QVApp.settings.planOnClosing();
  const is_day_of_schedule = weekdays.includes(type) && hasDayFields();
  // The minutes field has written them into the record.
  if (is_day_of_schedule) change.detail = findPreference(type)?.get('detail') ?? change.detail;
  keepAnswer(change, is_day_of_schedule);
  if (type !== 'gender') return;
  stored.gender.set(text.toLowerCase());
  change.text = text.charAt(0).toUpperCase() + text.slice(1);
}

/** The minutes of each weekday can be set on these screens. */
export function hasDayFields(): boolean {
  return QVApp.settings.areSettingsBuilt() || sourcePage() === 'auth_wizard';
}

function tellOthers(change: PreferenceChange): void {
  const { type, text, category, category_2nd_tier } = change;
  if (type === 'notification_intensity') {
    saveNotificationIntensity(text);
    QVApp.notifications.scheduleNotificationsForWeek();
    return;
  }
  if (QVApp.onboarding.isQuestionnaireOpen())
    notifications_bulk[type] = { type, text, category, category_2nd_tier };
  void afterChange().then(({ tellFollowers }) => tellFollowers(change));
  if (category_2nd_tier === 'select') QVApp.fitness_tests.updateTestSelectList(type);
  QVApp.onboarding.showWizardNextButton(type);
}
