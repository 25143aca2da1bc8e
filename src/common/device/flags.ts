/** Which presentations this user gets. Some are experiments with a range of user ids. */

import { secondary_languages_supported } from '../../platform/languages';
import * as stored from '../stored';
import { app_horizontal_version, current_lang, isPhone, time_zone_raw, user_id } from '.';
import { addBodyClass } from './body_classes';

const isEnglish = () => current_lang === 'en';
const isPortuguese = () => current_lang === 'pt';
const isInSecondaryTier = () => secondary_languages_supported.has(current_lang);
const isOddBetween = (above: number, below: number) => isBetween(above, below) && Number(user_id) % 2 === 1;

/** No start switches it on today. */
const never = () => false;

/** Each presentation with its rule. Keys that the server stores among the account settings act at the next start. */
const rules = {
  /** After a sign-up the guide greets the user, and the fitness tests are offered. */
  show_app_guide: isInSecondaryTier,
  auth_wizard: isInSecondaryTier,
  /** Whether the phone may remind the user is asked before the question for health data. */
  local_notifications_enabled: never,
  /** Two hours after the sign-up the phone reminds of the intro lessons. */
  quorva_101_notification: never,
  /** The goals in their second order, with the second set of texts. */
  goals_presentation_v2: isEnglish,
  /** The course of intro lessons comes whole. */
  comprehensive_app_guide: isEnglish,
  /** An insight shows its long text, too. */
  insights_expanded_text: isEnglish,
  /** The list tells the sets of each exercise. */
  protocol_in_ex_list: () =>
    !(isPortuguese() && stored.protocol_in_ex_list.isOn() && isBetween(4257614, 4629985)) ||
    Number(user_id) % 2 === 1,
  /** The list shows what each exercise is good for, in pictures. */
  ex_list_visualization: () =>
    isPhone() &&
    !(stored.ex_list_visualization.isOn() && isBetween(2322814, 2598332) && Number(user_id) % 2 === 0),
  /** The header of the list is a dashboard of the day, as a rule with a field for the workout's length. */
  pre_workout_dashboard: () => dashboardBucket() > 0,
  pre_workout_dashboard_hide_workout_length: () => dashboardBucket() === 2,
  /** The user is greeted by name over the start button. */
  workout_greeting_text: never,
  /** A tab of its own for the dashboard. As the top experience it is the first one. */
  dashboard_enabled: () => isEnglish() && stored.dashboard_enabled.isOn() && isOddBetween(1784748, 1825470),
  dashboard_is_top_experience: never,
  /** The menu of the settings has pictures in place of icons. */
  settings_list_visualizations: () =>
    isPortuguese() && stored.settings_list_visualizations.isOn() && isOddBetween(3448480, 4257614),
  /** Sets stand on the page of their exercise, in place of cards. */
  exercise_card_protocol_focused(): boolean {
    const override = stored.exercise_card_protocol_focused_override.get();
    if (override === 'YES' || override === 'NO') return override === 'YES';
    return Number(user_id) > 4490809 && time_zone_raw >= 5 && time_zone_raw <= 8 && isEnglish();
  },
  /** The viewed day's foods stand meal by meal. */
  nutrition_meal_based_logging: never,
} satisfies Record<string, () => boolean>;

type Flag = keyof typeof rules;
type Flags = Record<Flag, boolean>;

/** The presentations of this start: everybody reads them, and nobody else sets them. */
export const flags = Object.fromEntries(Object.keys(rules).map(flag => [flag, false])) as Readonly<Flags>;

/** Chooses presentations: the settings the layout of the exercise card, tests and gallery whatever they look at. */
export function setFlags(chosen: Partial<Flags>): void {
  Object.assign(flags, chosen);
}

/** Decides anew, for the user of this start. */
export function startFlags(): void {
  for (const [flag, rule] of Object.entries(rules)) setFlags({ [flag]: rule() });
  addBodyClass('wizard_visualizations_plan_true');
  addBodyClass('wizard_circle_button_animation_false');
  if (isEnglish() || app_horizontal_version === 'nutrition') addBodyClass('goals_presentation_v2_true');
}

/** The presentations that are a matter of styles. */
const styled: readonly Flag[] = [
  'protocol_in_ex_list',
  'pre_workout_dashboard',
  'ex_list_visualization',
  'settings_list_visualizations',
  'insights_expanded_text',
  'exercise_card_protocol_focused',
];

/** Lets the styles know what a signed-in user gets. */
export function styleFlags(): void {
  addBodyClass('lists_color_black_true');
  addBodyClass(stored.ab_test_type.get());
  for (const flag of styled) document.body.classList.toggle(flag, flags[flag]);
}

function dashboardBucket(): number {
  const takes_part = isPhone() && isEnglish() && stored.pre_workout_dashboard.isOn();
  return takes_part && isBetween(1633506, 1676568) ? Number(user_id) % 3 : 0;
}

/** Neither bound belongs to the range, and a text that is no number to none. */
function isBetween(above: number, below: number): boolean {
  return Number(user_id) > above && Number(user_id) < below;
}
