import './radio_choice.css';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';

interface RadioChoice {
  value: '0' | '1';
  /** An icon class. */
  icon?: string;
  /** The catalogue key of its words. */
  label: string;
}

/** Two ways, one of which is chosen. Each option has the id of the preference and its own value, such as "gym_1". */
export function radioChoice(
  type: string,
  chosen: string,
  options: readonly RadioChoice[],
  choose: (value: '0' | '1') => void,
): Description {
  const words = ({ icon, label }: RadioChoice) =>
    markup`${icon && markup`<span class="radio_icon ${icon}"></span>`}<span>${richText(label)}</span>`;
  return {
    type: 'fieldset',
    id: type,
    cls: 'radio_choice',
    items: options.map(option => ({
      type: 'radiofield',
      id: `${type}_${option.value}`,
      name: type,
      label: words(option),
      value: option.value === chosen,
      listeners: { change: () => choose(option.value) },
    })),
  };
}
