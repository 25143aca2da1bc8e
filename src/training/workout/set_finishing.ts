import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import { exercise_card_protocol_focused } from '../../common/flags';
import { Container, find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { activeCard, cardShowing, exercisesStore } from './day';
import { block_all_navigation } from './editor_parts';
import { resetProtocolContents } from './set_controls';

/** Lets go of the timer of a set that is over, and shows the next one on its card. */
export function finishSet(i: number): void {
  QVApp.timers.showTimerCompletedMessage('set');
  QVApp.timers.hideTimerContainer(activeCard()?.own.card_number, false, true);
  const card = cardShowing(i);
  if (card) resetProtocolContents(i, card);
}

/** Ends an exercise whose sets are all done: with the last one the workout, else the next card has its turn. */
export function finishExercise(i: number): void {
  const is_completed = QVApp.timers.checkWorkoutCompleted('user_action');
  const is_last = i === exercisesStore()!.count() - 1 && device_type !== 'Tablet';
  const is_told = QVApp.timers.showTimerCompletedMessage(is_last ? 'last_exercise' : 'exercise');
  QVApp.timers.hideTimerContainer(activeCard()?.own.card_number, true, true);
  const card = cardShowing(i);
  if (!card) return;
  resetProtocolContents(i, card);
  // Who looks at something else is led on by a tap on the message.
  if (is_told) find(`exercise_tab${card}`)?.addClass('completed_exercise');
  else if (!is_completed) leaveCard(i, card, is_last);
}

/**
 * Gives the card its completed look, then goes on to the next one, or back to the list after the last. Who has
 * swiped on meanwhile stays there.
 */
function leaveCard(i: number, card: number, is_last: boolean): void {
  const timer_sheet = find('exercise_timer_container');
  // The timer sheet first has to slide away.
  const is_covered = timer_sheet && !timer_sheet.isHidden;
  // Where the sets are rows of the information page, there is less to see of the completed look.
  const is_brief = exercise_card_protocol_focused;
  const moves_after = is_covered ? (is_brief ? 750 : 1700) : is_brief ? 500 : 1200;
  find(`completed_button${card}`)?.setDisabled(true);
  after(is_covered ? 453 : 1, () => {
    if (cardShowing(i) !== card) return;
    find(`exercise_tab${card}`)?.addClass('completed_exercise', 'standard_transition');
  });
  after(moves_after, () => {
    // Who has begun to correct the set isn't finished with it.
    if (cardShowing(i) === card && !block_all_navigation) goOn(is_last);
    after(250, () => find(`completed_button${card}`)?.setDisabled(false));
  });
}

function goOn(is_last: boolean): void {
  if (!is_last) {
    find('exercises_carousel', Container)?.next();
    return;
  }
  find('training_carousel', Container)?.previous();
  QVApp.workout.scrollToLastUncompletedExercise();
}
