import { QVApp } from '../app';
import { takeEntries } from '../common/screen/typed_entry';
import { formatNumber, withPoint } from '../platform/numbers';
import type { Description, KeypadField } from '../platform/screen';

/** So long after the last key, in ms, an entry counts as whole. */
const typing_pause = 1500;

/** The most that the user can lift once; it sends itself, at the latest when the field is left. */
export function weightAnswer(test_id: number): Description {
  const stored = Number(withPoint(QVApp.preferences.preferenceText(String(test_id)) ?? '')) || 0;
  return {
    type: 'numpadfield',
    id: `fitness_test_options_${test_id}`,
    cls: 'fitness_test_options options single_input',
    label: QVApp.preferences.weightUnit(),
    placeholder: formatNumber(stored, 2),
    listeners: {
      initialize: (field: KeypadField) => takeEntries(field, typing_pause, () => send(test_id, field)),
    },
  };
}

function send(test_id: number, field: KeypadField): void {
  const typed = field.getValue();
  if (!Number(withPoint(typed))) return;
  field.setPlaceHolder(typed);
  QVApp.preferences.giveAnswer({
    type: String(test_id),
    kind: 'fitness_tests',
    text: typed,
    detail: 'detail',
    category_2nd_tier: 'input',
  });
}
