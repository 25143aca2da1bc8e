import { QVApp } from '../../../app';
import { button_xtype, standard_ripple_delay } from '../../../common/constants';
import type { Button, Description, Touch } from '../../../platform/screen';
import { after, now } from '../../../platform/tasks';
import type { Exercise_Info } from '../../plan';
import { exercise_timer_running, session } from '../../session/session';
import { isCovered } from '../../session/steps';
import { submitProtocol } from './set_editing';
import { finishEditing, openEditor } from './set_editor';
import { setTexts } from './set_form';
import { toggleInstance } from './set_ticking';
import './set_controls.css';

/** In ms. */
const a_frame = 20;

/** Shows the values of a set on a card, and opens its editor. */
export function performanceButton(
  exercise: Exercise_Info,
  instance: number,
  card_number: number,
): Description {
  return {
    type: button_xtype,
    id: `performance_button${card_number}`,
    cls: 'performance_button',
    own: { ex_ord: exercise.ex_ord, instance, card_number },
    content: setTexts(exercise, instance).performance_button,
    // Noted as the finger comes down: the values may be drawn anew before it leaves.
    listeners: { touchstart: noteValue },
    handler: editTapped,
  };
}

/** Who is out of breath taps beside a value as often as on it, and means the nearest. */
function noteValue(button: Button, { event }: Touch): void {
  const { clientX, clientY } = event as PointerEvent;
  const distances = [...button.element.querySelectorAll('.performance_value')].map(value => {
    const { left, right, top, bottom } = value.getBoundingClientRect();
    return Math.hypot(
      Math.max(left - clientX, 0, clientX - right),
      Math.max(top - clientY, 0, clientY - bottom),
    );
  });
  button.own.place = distances.indexOf(Math.min(...distances));
}

/** Ticks a set, or starts its timer. */
export function completedButton(exercise: Exercise_Info, instance: number, card_number: number): Description {
  return {
    type: button_xtype,
    id: `completed_button${card_number}`,
    cls: 'completed_button',
    // It has a look of its own when it is ticked, and when the exercise is done.
    disabled_class: '',
    own: { ex_ord: exercise.ex_ord, instance, card_number },
    content: setTexts(exercise, instance).completed_button,
    handler: tickTapped,
  };
}

function editTapped(button: Button): void {
  // The set has just been ticked, and its timer is about to cover the card.
  if (isCovered(session)) return;
  const { ex_ord, instance, card_number, place } = button.own;
  openEditor({ ex_ord, instance, card_number, is_new: false }, place);
}

/** A second tap within so many ms was meant for the first set, too. */
const double_tap = standard_ripple_delay;

function tickTapped(button: Button, tap: Event): void {
  const { ex_ord, instance, ticked } = button.own;
  const time = timeOf(tap);
  if (ticked?.ex_ord === ex_ord && time - ticked.time < double_tap) return;
  // Music starts with the first tap of all, also with one that ticks nothing.
  after(2 * a_frame, () => QVApp.timers.initializeMusic());
  if (exercise_timer_running) {
    QVApp.ui.showTimerBlockedMessage();
    return;
  }
  button.own.ticked = { ex_ord, time };
  // The eye gets its answer first: all that follows would hold up the next picture on the screen.
  button.addClass('just_ticked');
  after(a_frame, () => {
    // Who was quicker than that on a busy phone has opened this set: the next one isn't to get its values.
    finishEditing();
    toggleInstance(ex_ord, instance);
    submitProtocol(ex_ord);
  });
}

/** When the finger tapped, by the app's clock. A busy phone hears of it late. */
function timeOf(tap: Event): number {
  return now() - (performance.now() - tap.timeStamp);
}
