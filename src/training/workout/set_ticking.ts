import { QVApp } from '../../app';
import { Container, find } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { after, now } from '../../platform/tasks';
import { activeCard, cardShowing, exerciseAt, exercisesStore } from './day';
import { isRecorded } from './protocol';
import { timerMeasurement } from './protocol_formats';
import { resetProtocolContents } from './set_controls';
import { submitProtocol } from './set_editing';
import { type SetEvent, tickSet } from './set_machine';

/**
 * Ticks a set and starts what follows: a timer, the next set, or the next exercise. Called by the user's tap,
 * and by each timer that ends: with `bypass_timer` after a rest, with `force_rest` after a performance.
 */
export function toggleInstance(
  i: number,
  instance: number,
  _frwrd_bck: number,
  tot_inst: number,
  bypass_timer?: boolean,
  force_rest?: boolean,
): void {
  const record = exerciseAt(i);
  const exercise = record?.data();
  if (!record || !exercise?.protocol[instance]) return;
  const event: SetEvent = bypass_timer ? 'rest_end' : force_rest ? 'performance_end' : 'tap';
  const timer_measurement = timerMeasurement(exercise.protocol_type);
  const tick = tickSet(
    {
      protocol: exercise.protocol,
      tot_inst,
      protocol_type: exercise.protocol_type,
      two_sided: exercise.two_sided === 1,
      timed: timer_measurement !== undefined,
      side_count: readStored('two_sided_counter'),
      performance_timers: readStored('timer_performance_disabled') === null,
      rest_timers: readStored('timer_rest_disabled') === null,
    },
    instance,
    event,
  );
  stampWorkoutStart();
  record.set({ protocol: tick.protocol, modified_by_user: exercise.modified_by_user || 2 });
  if (tick.side_count === null) removeStored('two_sided_counter');
  else writeStored('two_sided_counter', tick.side_count);

  if (tick.next === 'set_done') finishSet(i);
  else if (tick.next === 'exercise_done') finishExercise(i);
  else {
    const type = tick.next === 'rest_timer' ? 'rest' : 'performance';
    startTimer(type, i, tick.instance, tot_inst, timer_measurement, exercise.protocol_type);
  }
  exercisesStore()?.save();

  // A tap is followed by an upload anyway. Of what a timer has ticked, the server would not know.
  const is_new = !isRecorded(exercise.protocol[tick.instance]);
  if (is_new && event !== 'tap') submitProtocol(i);
}

/** From the first tick of a day on, the workout's time counts. */
function stampWorkoutStart(): void {
  const { todays_date } = QVApp.shell;
  if (readStored('started_workout_real') === todays_date) return;
  writeStored('started_workout_timestamp', String(now()));
  writeStored('started_workout_real', todays_date);
}

function startTimer(
  type: 'rest' | 'performance',
  i: number,
  instance: number,
  tot_inst: number,
  timer_measurement: string | undefined,
  protocol_type: string,
): void {
  if (!find('exercise_timer_container')) QVApp.timers.createExerciseTimer();
  const side_count = readStored('two_sided_counter') ?? '';
  QVApp.timers.showExerciseTimer(
    type,
    i,
    instance,
    timer_measurement ?? '',
    protocol_type,
    side_count,
    tot_inst,
  );
}

function finishSet(i: number): void {
  QVApp.timers.showTimerCompletedMessage('set');
  QVApp.timers.hideTimerContainer(activeCard()?.own.card_number, false, true);
  const card = cardShowing(i);
  if (card) resetProtocolContents(i, card);
}

function finishExercise(i: number): void {
  const is_completed = QVApp.timers.checkWorkoutCompleted('user_action');
  const is_last = i === exercisesStore()!.count() - 1 && QVApp.shell.device_type !== 'Tablet';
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
  const is_brief = QVApp.shell.exercise_card_protocol_focused;
  const moves_after = is_covered ? (is_brief ? 750 : 1700) : is_brief ? 500 : 1200;
  find(`completed_button${card}`)?.setDisabled(true);
  after(is_covered ? 453 : 1, () => {
    if (cardShowing(i) === card) find(`exercise_tab${card}`)?.addClass('completed_exercise');
  });
  after(moves_after, () => {
    if (cardShowing(i) === card) goOn(is_last);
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
