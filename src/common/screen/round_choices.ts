/** For the panes of the questionnaires and of the settings that ask for one of two or three things. */

import './round_choices.css';
import { markup, richText } from '../../platform/markup';
import { type Component, type Description, find } from '../../platform/screen';
import { isSignedOut } from '../device';
import * as stored from '../stored';
import { markChosen, setChosen } from './chosen_option';
import type { Choice } from './radio_choice';

/** Large round options side by side. `chosen` is false where they lead on at once, and none is ever marked. */
export function roundChoices<Value extends string>(
  type: string,
  chosen: string | undefined | false,
  options: readonly Choice<Value>[],
  choose: (value: Value) => void,
): Description {
  const picture_id = `wizard_visualization_${type}`;
  const button = ({ value, id = `${type}_${value}`, icon, label }: Choice<Value>): Description => ({
    type: 'button.circle',
    id,
    content: markup`<div class="round_choice_face"><div class="circle_box"><div class="circle_content ${icon}"></div></div><div class="round_choice_label capital_first">${richText(label)}</div></div>`,
    listeners: { initialize: ({ element }: Component) => setChosen(element, value === chosen) },
    handler: (pressed: Component) => {
      if (chosen !== false) markChosen(pressed);
      find(picture_id)?.setContent(pictureOf(type, value));
      choose(value);
    },
  });
  const items = options.map(button);
  // Some new users see a picture of their answer between the options.
  if (isSignedOut() && stored.ab_test_type.get() === 'wizard_visualizations_true') {
    items.splice(1, 0, {
      id: picture_id,
      cls: 'choice_picture',
      content: chosen ? pictureOf(type, chosen) : '',
    });
  }
  return { cls: 'round_choices', layout: 'horizontal', pack: 'center', items };
}

const pictureOf = (type: string, value: string) =>
  markup`<img src="resources/images/visualizations/settings/${type}_${value}.png" alt="">`;
