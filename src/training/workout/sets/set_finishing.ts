import { QVApp } from '../../../app';
import { flags } from '../../../common/device/flags';
import { Container, find, letBeSeen, say, the } from '../../../platform/screen';
import { after, type Task } from '../../../platform/tasks';
import { nextExercise, placeOf } from '../../session/day';
import { is_editing_set, session } from '../../session/session';
import { activeCard, cardOf } from '../active_card';
import { showSetOnCard } from './set_controls';

/** Lets go of the timer of a set that is over, and shows the next one on its card. */
export function finishSet(ex_ord: number): void {
  QVApp.timers.announceTimerEnd('set');
  QVApp.timers.hideTimer(true);
  const card = cardOf(ex_ord);
  if (!card) return;
  showSetOnCard(ex_ord, card);
  if (session.in_front === ex_ord) say(setInWords(card));
}

/** The set that a card shows: which one it is, its repetitions and its weight. */
function setInWords(card: number): string {
  const parts = [`completed_button${card}`, `performance_button${card}`].map(part => find(part)!);
  // "(2/3)" has words for users who hear it.
  return parts
    .map(part => part.query('.capital_first [aria-label]')?.ariaLabel ?? part.element.textContent)
    .join(', ');
}

/** Ends an exercise whose sets are all done: with the last one the workout, else the next one has its turn. */
export function finishExercise(ex_ord: number): void {
  const is_completed = QVApp.completion.refreshCompletion('user_action');
  // Whose workout is completed sees that, and has nothing left to be led to.
  const is_told = !is_completed && QVApp.timers.announceTimerEnd('exercise');
  QVApp.timers.hideTimer(true);
  const card = cardOf(ex_ord);
  if (!card) return;
  showSetOnCard(ex_ord, card);
  // A user who looks at something else is led on by a tap on the message.
  if (is_told || is_completed || session.in_front !== ex_ord)
    the(`exercise_tab${card}`).addClass('completed_exercise');
  else leaveCard(ex_ord, card);
}

let leading_on: Task | undefined;

/** A user who opens an exercise from the list stays with it, although it or another one has just been finished. */
export function stayOnCard(): void {
  leading_on?.cancel();
}

/** Gives the card its completed look, then goes on to the next exercise. A user who has swiped on meanwhile stays there. */
function leaveCard(ex_ord: number, card: number): void {
  // The rest has said what comes next, and slides away from that.
  if (QVApp.timers.isTimerShown()) {
    activeCard()?.addClass('completed_exercise');
    return leadOn(false);
  }
  // Where the sets are rows of the information page, there is less to see of the completed look.
  const moves_after = flags.exercise_card_protocol_focused ? 500 : 1200;
  find(`completed_button${card}`)?.disableFor(moves_after + 250);
  after(1, () => {
    if (session.in_front === ex_ord) activeCard()?.addClass('completed_exercise', 'standard_transition');
  });
  leading_on = after(moves_after, () => {
    // A user who has begun to correct the set isn't finished with it.
    if (session.in_front === ex_ord && !is_editing_set) leadOn(true);
  });
}

function leadOn(is_seen: boolean): void {
  const next = nextExercise(session.in_front);
  if (!next) return;
  const way = placeOf(next.ex_ord) - placeOf(session.in_front);
  const cards = the('exercises_carousel', Container);
  // Only a neighbour's card can slide in.
  if (Math.abs(way) === 1) cards.setActive(cards.activeIndex + way, is_seen);
  else QVApp.workout.bringExerciseInFront(next.ex_ord);
  const card = activeCard();
  if (!card) return;
  say(`${next.ex_name}, ${setInWords(card.own.card_number)}`);
  // A finger on its way may have meant what has just left.
  letBeSeen(card.element);
}
