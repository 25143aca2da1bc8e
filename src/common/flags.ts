/** Which features this user gets. Set by the start-up router; some are experiments with a range of user ids. */

import { primary_languages_supported, secondary_languages_supported } from '../platform/languages';
import { addBodyClass } from './body_classes';
import { app_horizontal_version, current_lang, device_type, time_zone_raw, user_id } from './device';
import * as stored from './stored';

export let auth_wizard = false;
export let show_app_guide = false;
export let protocol_in_ex_list = false;
export let pre_workout_dashboard = false;
export let pre_workout_dashboard_hide_workout_length = false;
export let ex_list_visualization = false;
export let exercise_card_protocol_focused = false;
export let goals_presentation_v2 = false;
export let insights_expanded_text = false;
export let comprehensive_app_guide = false;
export let settings_list_visualizations = false;
export let dashboard_enabled = false;

interface Presentation {
  exercise_card_protocol_focused: boolean;
  ex_list_visualization: boolean;
  protocol_in_ex_list: boolean;
  dashboard_enabled: boolean;
}

/** Chooses presentations: the settings the layout of the exercise card, and tests whatever they look at. */
export function setPresentation(chosen: Partial<Presentation>): void {
  // Each field defaults to the variable's present value, so one that is left out or undefined
  // changes nothing. Only the variables change here: the body classes that setSignedInFlags adds
  // stay as they are.
  ({
    exercise_card_protocol_focused = exercise_card_protocol_focused,
    ex_list_visualization = ex_list_visualization,
    protocol_in_ex_list = protocol_in_ex_list,
    dashboard_enabled = dashboard_enabled,
  } = chosen);
}

/** The value at launch; a signed-in start decides anew. */
export function setLaunchFlags(): void {
  show_app_guide = primary_languages_supported.has(current_lang);
}

/** The flags of every start, which the questionnaire reads too. */
export function setCommonFlags(): void {
  addBodyClass('wizard_visualizations_plan_true');
  addBodyClass('wizard_circle_button_animation_false');
  goals_presentation_v2 = current_lang === 'en';
  if (goals_presentation_v2) addBodyClass('goals_presentation_v2_true');
  // The nutrition version gets the class in every language, while the flag itself stays false
  // outside English.
  if (app_horizontal_version === 'nutrition') addBodyClass('goals_presentation_v2_true');
}

/** The flags of a start with someone signed in. What the server stores among them acts at the next start. */
export function setSignedInFlags(): void {
  // An id that isn't a number becomes NaN, which fails every range and parity test below and so
  // falls outside the experiments.
  const id = Number(user_id);
  const english = current_lang === 'en';
  const in_secondary_tier = secondary_languages_supported.has(current_lang);
  const is_phone = device_type !== 'Tablet';

  show_app_guide = auth_wizard = in_secondary_tier;
  addBodyClass('lists_color_black_true');
  addBodyClass(stored.ab_test_type.get());
  comprehensive_app_guide = insights_expanded_text = english;

  protocol_in_ex_list = true;
  addBodyClass('protocol_in_ex_list');

  // The remainder picks one of three groups: 1633507 gives 1, the dashboard; 1633508 gives 2, the
  // dashboard with the workout length hidden; 1633509 gives 0, no dashboard, as for everyone
  // outside the test.
  const dashboard_bucket =
    is_phone && english && stored.pre_workout_dashboard.isOn() && isBetween(id, 1633506, 1676568)
      ? id % 3
      : 0;
  pre_workout_dashboard = dashboard_bucket > 0;
  pre_workout_dashboard_hide_workout_length = dashboard_bucket === 2;
  if (pre_workout_dashboard) addBodyClass('pre_workout_dashboard');

  dashboard_enabled =
    english && stored.dashboard_enabled.isOn() && isBetween(id, 1784748, 1825470) && isOdd(id);

  // This test takes something away: even ids in the range, such as 2322816, go without, and
  // everyone else on a phone keeps the visualization.
  const without_pictures =
    stored.ex_list_visualization.isOn() && isBetween(id, 2322814, 2598332) && !isOdd(id);
  ex_list_visualization = is_phone && !without_pictures;
  if (ex_list_visualization) addBodyClass('ex_list_visualization');

  const portuguese = current_lang === 'pt';
  settings_list_visualizations =
    portuguese && stored.settings_list_visualizations.isOn() && isBetween(id, 3448480, 4257614) && isOdd(id);
  if (settings_list_visualizations) addBodyClass('settings_list_visualizations');

  // The flag and its class are already on for everyone, so an even id has to lose both. The range
  // starts at the id where the one above ends; as both bounds are exclusive, nobody is in the two
  // tests at once.
  if (portuguese && stored.protocol_in_ex_list.isOn() && isBetween(id, 4257614, 4629985)) {
    protocol_in_ex_list = isOdd(id);
    if (protocol_in_ex_list) addBodyClass('protocol_in_ex_list');
    else document.body.classList.remove('protocol_in_ex_list');
  }

  if (insights_expanded_text) addBodyClass('insights_expanded_text');

  // A stored YES or NO beats the experiment; any other value leaves the choice to it. Both ends of
  // the time zone range, 5 and 8, belong to it.
  const override = stored.exercise_card_protocol_focused_override.get();
  const by_experiment = id > 4490809 && time_zone_raw >= 5 && time_zone_raw <= 8 && english;
  exercise_card_protocol_focused = override === 'YES' || (override !== 'NO' && by_experiment);
  if (exercise_card_protocol_focused) addBodyClass('exercise_card_protocol_focused');
}

/**
 * Both bounds are exclusive: with 10 and 20, the ids 11 to 19 pass.
 */
function isBetween(id: number, above: number, below: number): boolean {
  return above < id && id < below;
}

function isOdd(id: number): boolean {
  return id % 2 === 1;
}
