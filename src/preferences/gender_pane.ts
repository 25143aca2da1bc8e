/*
 * Asks for the gender with two round choices. The stored answer decides which of them is marked,
 * and a tap hands the new one to giveAnswer. In the settings the body pane joins the same
 * scrolling column.
 */
import type { PaneHost } from '../common/screen/pane_host';
import type { Choice } from '../common/screen/radio_choice';
import { roundChoices } from '../common/screen/round_choices';
import type { Description } from '../platform/screen';
import { bodyPane } from './panes';
import { answerText, preferenceText } from './preference_store';
import { giveAnswer } from './set_preference';

const genders = [
  { value: 'female', id: 'female', icon: 'ion-woman', label: 'wizard_option_gender_female' },
  { value: 'male', id: 'male', icon: 'ion-man', label: 'wizard_option_gender_male' },
] as const satisfies readonly Choice[];

/** Female or male; in the settings with the body measurements beneath. */
export function genderPane(source: PaneHost): Description {
  const in_settings = source === 'settings';
  // The values of the choices are in lower case, so the answer must be too. It stays undefined
  // without one.
  const chosen = answerText('gender')?.toLowerCase();
  const choices = roundChoices('gender', chosen, genders, text => giveAnswer({ type: 'gender', text }));
  const my_body = in_settings && bodyPane('settings', preferenceText('measurement_system'));
  return { id: 'gender', cls: 'answers', scroll: 'vertical', items: [choices, my_body] };
}
