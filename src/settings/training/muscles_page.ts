/*
 * Builds the pane where muscles are picked on a body map and a radio choice says whether the plan
 * merely favours them or trains nothing else. The exclusive choice depends on the map:
 * chooseControl asks it for the selected muscles before storing anything.
 */
import { QVApp } from '../../app';
import { showError } from '../../common/screen/dialogs';
import { questionHeading } from '../../common/screen/questions';
import { radioChoice } from '../../common/screen/radio_choice';
import { richText } from '../../platform/markup';
import { type Description, find } from '../../platform/screen';
import { RadioField } from '../../platform/screen/fields/check_box';
import { rowButton } from '../row_button';

/**
 * Both the answer type and the start of the radio ids, so "user_muscle_control_0" is the field for
 * value "0".
 */
const control = 'user_muscle_control';

/** The muscles that the plan favours, and whether it trains anything else. */
export function musclesPane(showMusclesByWeekday: () => void): Description {
  return {
    id: 'muscles',
    cls: 'answers',
    scroll: 'vertical',
    items: [
      QVApp.bodymaps.maps.muscleChoice('overall_focus'),
      radioChoice(
        control,
        QVApp.preferences.preferenceText(control) === '1' ? '1' : '0',
        [
          { value: '0', label: 'wizard_option_muscles_focus' },
          { value: '1', label: 'wizard_option_muscles_exclusive' },
        ],
        chooseControl,
      ),
      questionHeading(richText('settings_header_muscles_schedule'), 'muscles_schedule_link_header'),
      rowButton('ion-information', 'buttons_learn_more', showMusclesByWeekday),
    ],
  };
}

/**
 * Value "0" is stored at once, while "1" needs at least one selected muscle. With none, "1" is not
 * stored: an error appears and the radio for "0" is turned on again, so the screen agrees with the
 * stored answer.
 */
function chooseControl(value: '0' | '1'): void {
  const has_focus = QVApp.bodymaps.maps.selectedMuscles('overall_focus').length > 0;
  if (value === '0' || has_focus) return void QVApp.preferences.giveAnswer({ type: control, text: value });
  showError('dialogs_header_cant_do_this', 'dialogs_header_cant_do_this_nomuscles');
  const focus = find(`${control}_0`, RadioField);
  focus?.silently(() => focus.setValue(true));
}
