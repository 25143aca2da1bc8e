import type { PaneHost } from '../common/pane_host';
import { type RoundChoice, roundChoices } from '../common/round_choices';
import { richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { bodyPane, bodyQuestions } from './panes';
import { preferenceText } from './preference_store';
import { giveAnswer } from './set_preference';

/** Female or male; in the settings with the body measurements beneath, and what is stored marked. */
export function genderPane(source: PaneHost): Description {
  const in_settings = source === 'settings';
  const stored = in_settings ? preferenceText('gender')?.toLowerCase() : undefined;
  const choice = (id: 'male' | 'female', icon: string): RoundChoice => ({
    id,
    icon,
    label: richText(`wizard_option_gender_${id}`),
    is_chosen: id === stored,
    choose: () => giveAnswer({ type: 'gender', text: id }),
  });
  const choices = roundChoices([choice('female', 'ion-woman'), choice('male', 'ion-man')]);
  return { id: 'gender', cls: 'answers', scroll: 'vertical', items: [choices, in_settings && myBody()] };
}

function myBody(): Description {
  return bodyPane('settings', bodyQuestions('settings', preferenceText('measurement_system')));
}
