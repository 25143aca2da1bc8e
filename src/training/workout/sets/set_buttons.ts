import { QVApp } from '../../../app';
import { a_frame } from '../../../common/constants';
import { type Button, type Description, double_tap, type Touch } from '../../../platform/screen';
import { after, now, type Task } from '../../../platform/tasks';
import type { ExerciseInfo } from '../../session/exercises';
import { type EditedSet, is_set_timer_running, session } from '../../session/session';
import { isCovered } from '../../session/steps';
import { type SeenSet, seenAt, showSet } from './seen_set';
import { finishEditing, openEditor } from './set_editor';
import { textsOfSet } from './set_form';
import { goOn, tickSeenSet } from './set_ticking';
import './set_controls.css';

declare module '../../../platform/screen/description' {
  interface OwnSettings {
    /** The set that a tap on its values opens, and the value that the finger is nearest to. */
    edits: Pick<EditedSet, 'ex_ord' | 'instance' | 'card_number'>;
    tapped_value: number;
    /** The set that a tap ticks, and the one that was there as the finger came down. */
    shown: SeenSet;
    touch: { finger: number; seen: SeenSet } | undefined;
    ticked: { ex_ord: number; time: number } | undefined;
    /** Goes on after a tick. */
    next: Task | undefined;
    /** What a field shows, with all its decimals. */
    full_value: string;
    /** Ends the pause of a tick. */
    pause: Task | undefined;
  }
}

/** Shows the values of a set on a card, and opens its editor. */
export function performanceButton(
  exercise: ExerciseInfo,
  instance: number,
  card_number: number,
): Description {
  return {
    type: 'button.ripple',
    id: `performance_button${card_number}`,
    cls: 'performance_button',
    own: { edits: { ex_ord: exercise.ex_ord, instance, card_number } },
    content: textsOfSet(exercise, instance).performance_button,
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
  button.own.tapped_value = distances.indexOf(Math.min(...distances));
}

/** Ticks a set, or starts its timer. */
export function completedButton(exercise: ExerciseInfo, instance: number, card_number: number): Description {
  return {
    type: 'button.ripple',
    id: `completed_button${card_number}`,
    cls: 'completed_button',
    // It has a look of its own when it is ticked, and when the exercise is done.
    disabled_class: '',
    own: { shown: showSet(exercise, instance) },
    content: textsOfSet(exercise, instance).completed_button,
    listeners: { touchstart: noteSeenSet },
    handler: tickTapped,
  };
}

/** Noted as the finger comes down: the coach may change the set before it leaves. */
function noteSeenSet({ own }: Button, { event }: Touch): void {
  own.touch = { finger: (event as PointerEvent).pointerId, seen: seenAt(event.timeStamp, own.shown) };
}

/** The set that was meant by a tap. A keyboard has no finger that came down before. */
function seenSet({ own }: Button, tap: Event): SeenSet {
  const { touch, shown } = own;
  return touch && touch.finger === (tap as PointerEvent).pointerId ? touch.seen : shown;
}

function editTapped(button: Button): void {
  // The set has just been ticked, and its timer is about to cover the card.
  if (isCovered(session)) return;
  openEditor({ ...button.own.edits, is_new: false }, button.own.tapped_value);
}

function tickTapped(button: Button, tap: Event): void {
  const { own } = button;
  const seen = seenSet(button, tap);
  const time = timeOf(tap);
  // A second tap was meant for the same set.
  if (own.ticked?.ex_ord === seen.ex_ord && Math.abs(time - own.ticked.time) < double_tap.time) return;
  // Music starts with the first tap of all, also with one that ticks nothing.
  after(2 * a_frame, () => QVApp.sound.startMusic());
  if (is_set_timer_running) return QVApp.ui.tellTimerIsRunning();
  const tick = tickSeenSet(seen);
  if (!tick) return;
  own.ticked = { ex_ord: seen.ex_ord, time };
  button.addClass('just_ticked');
  own.next?.cancel();
  own.next = after(a_frame, () => {
    // Who was quicker than that on a busy phone has opened this set: the next one isn't to get its values.
    finishEditing();
    goOn(seen.ex_ord, tick);
  });
}

/** When the finger tapped, by the app's clock. A busy phone hears of it late. */
function timeOf(tap: Event): number {
  return now() - (performance.now() - tap.timeStamp);
}
