/*
 * Fills the no_workout container with a form that asks how many minutes the user has, in place of
 * whatever that container held. The container must already be on screen. The number field and the
 * main button both lead on to buildNewWorkout, while the page's way back and the cancel button
 * both run the caller's goBack.
 */
import { QVApp } from '../../../app';
import { device_type } from '../../../common/device';
import { back_rank } from '../../../common/screen/back_rank';
import { richText } from '../../../platform/markup';
import { Container, type Description, type KeypadField, the } from '../../../platform/screen';
import { text } from '../../../res';
import { noteOwnPlan } from '../../session/kept';
import { buildNewWorkout } from '../list/missed_workout';

/** Asks for how long the user can train today, on the page of a day without a workout, to which `goBack` leads. */
export function showWorkoutForm(goBack: () => void): void {
  // Offline, the form doesn't open and nothing is noted, so the page that led here stays as it
  // was.
  if (!QVApp.ui.requireConnection()) return;
  noteOwnPlan();
  const page: Description = {
    id: '0',
    cls: 'create_workout_page docks_keypad',
    // A tablet's page may be narrower than its main button.
    ...(device_type === 'Tablet' && { width: '100%' }),
    back: { rank: back_rank.extra_workout, go: goBack },
    items: [...questions(), cancelButton(goBack)],
  };
  the('no_workout', Container).replaceItems([page]);
}

function cancelButton(goBack: () => void): Description {
  return {
    type: 'button.ripple',
    id: 'leave_workout_form',
    cls: 'text_button',
    text: richText('shell_dialog_cancel'),
    handler: goBack,
  };
}

function questions(): Description[] {
  return [
    { cls: 'sub_text', content: richText('workout_time_available_today') },
    {
      type: 'numpadfield',
      id: 'workout_time',
      cls: 'proposal perf_input',
      placeholder: '30',
      label: text('measurements_full_minutes'),
      label_side: 'bottom',
      listeners: {
        // The 30 is a placeholder and no value, so confirming an untouched field does nothing. The
        // button has no such condition: it calls buildNewWorkout with an empty field too.
        action(field: KeypadField) {
          if (field.getValue()) buildNewWorkout();
        },
      },
    },
    {
      type: 'button.ripple',
      id: 'build_workout',
      cls: 'primary_button single_button sends_form',
      text: text('buttons_build_workout'),
      handler: buildNewWorkout,
    },
  ];
}
