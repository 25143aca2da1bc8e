import { QVApp } from '../../../app';
import { a_frame, timer_class } from '../../../common/screen/constants';
import { markup } from '../../../platform/markup';
import { Button, type Description, double_tap, type Touch, the, touchTime } from '../../../platform/screen';
import { after, momentOf, type Task } from '../../../platform/tasks';
import { text } from '../../../res';
import { is_set_timer_running, session } from '../../session/session';
import { isCovered } from '../../session/steps';
import { cardOf } from '../active_card';
import { type SeenSet, setSeenAt } from './seen_set';
import { finishEditing, openEditor } from './set_editor';
import type { ExactValue } from './set_text';
import { goOn, tickSeenSet } from './set_ticking';
import './set_controls.css';

declare module '../../../platform/screen/description' {
  interface OwnSettings {
    /** The value that the finger was nearest to, and when. */
    tapped: { value: number; time: number };
    /** The last tick of a button, and what follows it in a moment. */
    ticked: { set: SeenSet; time: number; next: Task } | undefined;
    /** What a field shows, with all its decimals. */
    full_value: ExactValue | '';
  }
}

/** Shows the values of a set on a card, and opens its editor. */
export function performanceButton(card_number: number): Description {
  return {
    type: 'button.ripple',
    id: `performance_button${card_number}`,
    cls: 'performance_button',
    // Noted as the finger comes down: the values may be drawn anew before it leaves.
    listeners: {
      touchstart: (button: Button, { event }: Touch) => {
        button.own.tapped = { value: valueNear(button, event as PointerEvent), time: event.timeStamp };
      },
    },
    handler: editTapped,
  };
}

/** A user who is out of breath taps beside a value as often as on it, and means the nearest. */
function valueNear(button: Button, { clientX, clientY }: MouseEvent): number {
  const distances = [...button.element.querySelectorAll('.perfVal')].map(value => {
    const { left, right, top, bottom } = value.getBoundingClientRect();
    return Math.hypot(
      Math.max(left - clientX, 0, clientX - right),
      Math.max(top - clientY, 0, clientY - bottom),
    );
  });
  return distances.indexOf(Math.min(...distances));
}

/**
 * What ends a set, or starts its timer; beside it the timer for a user who has typed values and doesn't want to tick them
 * yet.
 */
export function tickButtons(card_number: number): Description {
  return {
    layout: 'horizontal',
    cls: 'tick_buttons',
    items: [completedButton(card_number), countdownButton(card_number)],
  };
}

function countdownButton(card_number: number): Description {
  const spoken = text('buttons_start_ex');
  return {
    type: 'button',
    id: `countdown_button${card_number}`,
    cls: 'countdown_button',
    content: markup`<span class="${timer_class}" role="img" aria-label="${spoken}"></span>`,
    handler: (_, tap: Event) => tickTapped(the(`completed_button${card_number}`, Button), tap, true),
  };
}

/** Ticks a set, or starts its timer. */
function completedButton(card_number: number): Description {
  return {
    type: 'button.ripple',
    id: `completed_button${card_number}`,
    cls: 'completed_button',
    // It has a look of its own when it is ticked, and when the exercise is done.
    disabled_class: '',
    handler: (button, tap: Event) => tickTapped(button, tap),
  };
}

function editTapped(button: Button, tap: MouseEvent): void {
  const { tapped } = button.own;
  const time = touchTime(tap);
  const seen = setSeenAt(time);
  const card_number = seen && session.in_front === seen.ex_ord ? cardOf(seen.ex_ord) : undefined;
  // The set has just been ticked, and its timer is about to cover the card.
  if (!card_number || isCovered(session)) return;
  const { ex_ord, instance } = seen!;
  // As the card glided back, the finger came down where the button wasn't yet. A key is at none of the values.
  const value = tap.detail > 0 ? valueNear(button, tap) : undefined;
  openEditor({ ex_ord, instance, card_number, is_new: false }, tapped?.time === time ? tapped.value : value);
}

function tickTapped(button: Button, tap: Event, wants_countdown = false): void {
  const touched_at = touchTime(tap);
  const set = setSeenAt(touched_at);
  if (!set) return;
  const time = momentOf(touched_at);
  const before = button.own.ticked?.set.ex_ord === set.ex_ord ? button.own.ticked : undefined;
  // A second tap was meant for the same set.
  if (before && Math.abs(time - before.time) < double_tap.time) return;
  // Music starts with the first tap of all, also with one that ticks nothing.
  after(2 * a_frame, () => QVApp.sound.startMusic());
  if (is_set_timer_running) return QVApp.ui.tellTimerIsRunning();
  const tick = tickSeenSet(set, wants_countdown);
  if (!tick) return;
  before?.next.cancel();
  // A user who has swiped on by now sees another one.
  if (session.in_front === set.ex_ord) button.addClass('just_ticked');
  const next = after(a_frame, () => {
    // A user who was quicker than that on a busy phone has opened this set: the next one isn't to get its values.
    finishEditing();
    goOn(set.ex_ord, tick);
  });
  button.own.ticked = { set, time, next };
}
