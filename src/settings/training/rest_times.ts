/*
 * Builds the card of number fields for the user's own rest times, one for each entry of rest_kinds
 * and in that order. Each field starts with the stored preference and, once typing has paused,
 * gives its content back as an answer of the kind "rest_time".
 */
import './rest_times.css';
import type { RestKind } from '../../../protocol';
import { QVApp } from '../../app';
import { questionHeading } from '../../common/screen/questions';
import { takeEntries } from '../../common/screen/typed_entry';
import { wholeWords } from '../../common/screen/whole_words';
import { markup, richText } from '../../platform/markup';
import type { Description, Items, KeypadField } from '../../platform/screen';
import { text } from '../../res';
import { rest_kinds } from './rest_kinds';

/** So long after a key, in ms, what is typed is taken. */
const typing_pause = 500;

/** How long the user wants to rest between sets of each kind. An empty field leaves it to the exercise. */
export function restTimes(): Items {
  return [
    questionHeading(
      markup`${richText('settings_header_custom_rest_time')} (${richText('measurements_full_seconds')})`,
      'rest_time_header',
    ),
    {
      type: 'fieldset',
      id: 'rest_time_input_fieldset',
      cls: 'framed_card settings_rows',
      items: rest_kinds.map(restTime),
    },
  ];
}

/**
 * The rest type is part of the text keys and of the field's id: "hiit" leads to
 * "settings_option_hiit_rest_time_label" and "hiitrest_time_input". A new rest kind therefore
 * needs both a label and a desc text.
 */
function restTime(rest_type: RestKind): Description {
  const words = (part: 'label' | 'desc') => richText(`settings_option_${rest_type}_rest_time_${part}`);
  return {
    type: 'numpadfield',
    id: `${rest_type}rest_time_input`,
    label: markup`<span>${words('label')}</span> <span class="sub_text label_description">${wholeWords(words('desc'))}</span>`,
    placeholder: text('basic_phrases_custom_duration'),
    max_length: 4,
    value: QVApp.preferences.preferenceText(rest_type) ?? '',
    listeners: {
      // Typing can be followed only once the field exists. The value is read when the pause is
      // over, not at each key, so typing 9 and then 0 in quick succession gives one answer of 90.
      initialize: (field: KeypadField) =>
        takeEntries(field, typing_pause, () =>
          QVApp.preferences.giveAnswer({ type: rest_type, kind: 'rest_time', text: field.getValue() }),
        ),
    },
  };
}
