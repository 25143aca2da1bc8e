import { QVApp } from '../../../app';
import { a_frame } from '../../../common/constants';
import { device_type } from '../../../common/device';
import { flags } from '../../../common/flags';
import { Container, find, letBeSeen, say, the } from '../../../platform/screen';
import { after, type Task } from '../../../platform/tasks';
import { exerciseAfter } from '../../session/day';
import { is_editing_set, session } from '../../session/session';
import { activeCard, cardOf } from '../active_card';
import { scrollToFirstUndone } from '../list/menu_selection';
import { pauseTick, showSetOnCard } from './set_controls';

/** Lets go of the timer of a set that is over, and shows the next one on its card. */
export function finishSet(ex_ord: number): void {
  QVApp.timers.announceTimerEnd('set');
  QVApp.timers.hideTimer(true);
  const card = cardOf(ex_ord);
  if (!card) return;
  showSetOnCard(ex_ord, card);
  if (session.in_front !== ex_ord) return;
  const parts = [`completed_button${card}`, `performance_button${card}`].map(part => find(part)!);
  // "(2/3)" has words for who hears it.
  say(
    parts
      .map(part => part.query('.capital_first [aria-label]')?.ariaLabel ?? part.element.textContent)
      .join(', '),
  );
}

/** Ends an exercise whose sets are all done: with the last one the workout, else the next card has its turn. */
export function finishExercise(ex_ord: number): void {
  const is_completed = QVApp.completion.refreshCompletion('user_action');
  const is_last = !exerciseAfter(ex_ord) && device_type !== 'Tablet';
  // Whose workout is completed sees that, and has nothing left to be led to.
  const is_told = !is_completed && QVApp.timers.announceTimerEnd(is_last ? 'last_exercise' : 'exercise');
  QVApp.timers.hideTimer(true);
  const card = cardOf(ex_ord);
  if (!card) return;
  showSetOnCard(ex_ord, card);
  // Who looks at something else is led on by a tap on the message.
  if (is_told || is_completed || session.in_front !== ex_ord)
    the(`exercise_tab${card}`).addClass('completed_exercise');
  else leaveCard(ex_ord, card, is_last);
}

let leading_on: Task | undefined;

/** Who opens an exercise from the list stays with it, although it or another one has just been finished. */
export function stayOnCard(): void {
  leading_on?.cancel();
}

/**
 * Gives the card its completed look, then goes on to the next one, or back to the list after the last. Who has
 * swiped on meanwhile stays there.
 */
function leaveCard(ex_ord: number, card: number, is_last: boolean): void {
  // The rest has said what comes next, and slides away from that.
  if (QVApp.timers.isTimerShown()) {
    activeCard()?.addClass('completed_exercise');
    return leadOn(is_last, false);
  }
  // Where the sets are rows of the information page, there is less to see of the completed look.
  const moves_after = flags.exercise_card_protocol_focused ? 500 : 1200;
  pauseTick(card, moves_after + 250);
  after(1, () => {
    if (session.in_front === ex_ord) activeCard()?.addClass('completed_exercise', 'standard_transition');
  });
  leading_on = after(moves_after, () => {
    // Who has begun to correct the set isn't finished with it.
    if (session.in_front === ex_ord && !is_editing_set) leadOn(is_last);
  });
}

function leadOn(is_last: boolean, is_seen = true): void {
  if (is_last) backToList();
  else showNextExercise(is_seen);
  // A finger on its way may have meant what has just left.
  const page = is_last ? find('training_carousel', Container)?.activeItem : activeCard();
  if (page) letBeSeen(page.element);
}

function backToList(): void {
  the('training_carousel', Container).previous();
  // The list is drawn anew when it has set off, which would end the scroll.
  after(a_frame, scrollToFirstUndone);
}

/** Goes on to the next exercise. After the last one there is no card to go to. */
export function showNextExercise(is_seen = true): void {
  const ex_ord = session.in_front;
  const next = ex_ord === undefined ? undefined : exerciseAfter(ex_ord);
  if (ex_ord === undefined || next) the('exercises_carousel', Container).next(is_seen);
  if (next) say(next.get('ex_name'));
}
