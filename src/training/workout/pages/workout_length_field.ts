import './day_pages.css';
import { QVApp } from '../../../app';
import { markup, richText } from '../../../platform/markup';
import { asTyped, withPoint } from '../../../platform/numbers';
import { Container, find, type KeypadField } from '../../../platform/screen';

const field_id = 'pre_workout_dashboard_workout_length';
/** In minutes. */
const longest = 500;

/** Adds to the header the field for how long today's workout may take. */
export function addWorkoutLengthField(): void {
  if (find(field_id)) return;
  find('training_menu_header', Container)?.add(
    {
      type: 'numpadfield',
      id: field_id,
      placeholder: 0,
      label: markup`<span class="exclamation_secondary">${richText('measurements_abbrev_minutes')}</span> ${richText('basic_words_duration_long')}`,
      label_side: 'bottom',
      listeners: { action: planForEntry },
    },
    2,
  );
}

/** The confirmed length stays as the field's placeholder; the workout is built for that. An emptied field means it too. */
function planForEntry(field: KeypadField): void {
  const entered = Math.min(longest, Number(withPoint(field.getValue())));
  const minutes = entered || Number(withPoint(field.getPlaceHolder()));
  if (!minutes) return;
  if (!QVApp.ui.requireConnection()) return;
  field.setValue(minutes);
  field.setPlaceHolder(asTyped(minutes));
  // A user who looks at another day before the code is there has given it up.
  QVApp.ui.openLate(
    () => import('../list/missed_workout'),
    missed => missed.changeLength(minutes),
  );
}
