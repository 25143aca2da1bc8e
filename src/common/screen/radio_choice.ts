import type { TextKey } from '../../res';
import './settings_rows.css';
import './radio_choice.css';
import { markup, richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import { RadioField } from '../../platform/screen/fields/check_box';

/** One of a few options. */
export interface Choice<Value extends string = string> {
  value: Value;
  /** Its id, where that isn't the one of the preference with its own value, such as "gym_1". */
  id?: string;
  /** An icon class. */
  icon?: string;
  /** The catalogue key of its words. */
  label: TextKey;
  /** The key of what is said about it in smaller type. */
  note?: TextKey;
}

/**
 * Ways of which one is chosen. A list that isn't written into the call has this type where it is built: nothing else
 * would notice an option that doesn't exist.
 */
export function radioChoice<Value extends string>(
  type: string,
  chosen: string | undefined,
  options: readonly Choice<Value>[],
  choose: (value: Value) => void,
): Description {
  const words = ({ icon, label, note }: Choice<Value>) =>
    markup`${icon && markup`<span class="disc sign_disc row_sign ${icon}"></span>`}<span class="capital_first">${richText(label)}${note && markup` <span class="sub_text label_description">${richText(note)}</span>`}</span>`;
  return {
    type: 'fieldset',
    id: type,
    cls: 'framed_card settings_rows radio_choice',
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
