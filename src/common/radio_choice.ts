import type { TextKey } from '../res';
import './radio_choice.css';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { RadioField } from '../platform/screen/fields/check_box';

interface RadioChoice<Value extends string> {
  value: Value;
  /** Its id, where that isn't the one of the preference with its own value, such as "gym_1". */
  id?: string;
  /** An icon class. */
  icon?: string;
  /** The catalogue key of its words. */
  label: TextKey;
}

/** Ways of which one is chosen. */
export function radioChoice<Value extends string>(
  type: string,
  chosen: string | undefined,
  options: readonly RadioChoice<Value>[],
  choose: (value: Value) => void,
): Description {
  const words = ({ icon, label }: RadioChoice<Value>) =>
    markup`${icon && markup`<span class="radio_icon ${icon}"></span>`}<span>${richText(label)}</span>`;
  return {
    type: 'fieldset',
    id: type,
    cls: 'radio_choice',
    items: options.map(option => ({
      type: RadioField,
      id: option.id ?? `${type}_${option.value}`,
      name: type,
      label: words(option),
      value: option.value === chosen,
      listeners: { change: () => choose(option.value) },
    })),
  };
}
