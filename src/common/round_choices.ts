/** For the panes of the questionnaires and of the settings that ask for one of two or three things. */

import './round_choices.css';
import { type Content, markup } from '../platform/markup';
import type { Component, Description } from '../platform/screen';

export interface RoundChoice {
  /** By this id the preferences find the button and mark it once it is chosen. */
  id: string;
  /** An icon class. */
  icon: string;
  label: Content;
  is_chosen?: boolean;
  choose: () => void;
}

/** Large round options side by side. */
export function roundChoices(choices: readonly RoundChoice[]): Description {
  return { cls: 'round_choices', layout: 'horizontal', pack: 'center', items: choices.map(choiceButton) };
}

function choiceButton({ id, icon, label, is_chosen = false, choose }: RoundChoice): Description {
  return {
    type: 'button.circle',
    id,
    content: markup`<div><div class="circle_box"><div class="circle_content ${icon}"></div></div><div class="round_choice_label">${label}</div></div>`,
    listeners: {
      initialize: (button: Component) => {
        button.toggleClass('image_button_selected', is_chosen);
        button.element.ariaPressed = String(is_chosen);
      },
    },
    handler: choose,
  };
}
