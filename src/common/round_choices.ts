/** For the panes of the questionnaires and of the settings that ask for one of two or three things. */

import './round_choices.css';
import { type Content, markup } from '../platform/markup';
import type { Component, Description } from '../platform/screen';
import { markChosen, setChosen } from './chosen_option';

export interface RoundChoice {
  id: string;
  /** An icon class. */
  icon: string;
  label: Content;
  /** Absent for a button that leads on at once, and is never marked. */
  is_chosen?: boolean;
  choose: () => void;
}

/** Large round options side by side. */
export function roundChoices(choices: readonly RoundChoice[]): Description {
  return { cls: 'round_choices', layout: 'horizontal', pack: 'center', items: choices.map(choiceButton) };
}

function choiceButton({ id, icon, label, is_chosen, choose }: RoundChoice): Description {
  return {
    type: 'button.circle',
    id,
    content: markup`<div class="round_choice_face"><div class="circle_box"><div class="circle_content ${icon}"></div></div><div class="round_choice_label capital_first">${label}</div></div>`,
    listeners: {
      initialize: ({ element }: Component) => setChosen(element, is_chosen ?? false),
    },
    handler: (button: Component) => {
      if (is_chosen !== undefined) markChosen(button);
      choose();
    },
  };
}
