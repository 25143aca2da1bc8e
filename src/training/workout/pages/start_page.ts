import { QVApp } from '../../../app';
import { current_day, viewed_day } from '../../../common/days';
import { device_type } from '../../../common/device';
import { flags } from '../../../common/device/flags';
import { endBusy, showBusy } from '../../../common/screen/busy_mask';
import * as stored from '../../../common/stored';
import { type Markup, markup, richText } from '../../../platform/markup';
import { Container, type Description, find, List, page_duration, the } from '../../../platform/screen';
import { after, RestartableTask } from '../../../platform/tasks';
import { text } from '../../../res';
import { dayExercises, exerciseToGoOnWith } from '../../session/day';
import { beginWorkout } from '../../session/kept';
import { change, session } from '../../session/session';
import { bringInFront, note } from '../../session/steps';
import { cardPicture } from '../exercise_card';
import { bringExerciseInFront } from '../exercise_cards';
import { scrollToFirstUndone, selectCurrentListItem } from '../list/menu_selection';
import { greeting } from './greeting';
import { addWorkoutLengthField } from './workout_length_field';

/** Whether the user is still to start today's workout. */
export function isStartDue(): boolean {
  if (viewed_day !== current_day || stored.started_workout.isOf(viewed_day)) return false;
  // A tablet's welcome stands in front of the cards, which this layout doesn't show.
  if (device_type === 'Tablet' && flags.exercise_card_protocol_focused) return false;
  return !session.is_completed;
}

/** Whether today's workout is about to come, with the offer to start it. */
export function isStartAwaited(): boolean {
  return !session.was_day_shown && isStartDue();
}

/** Offers to start today's workout. */
export function showStartPage(): void {
  const is_new = !session.is_start_offered;
  end_start.cancel();
  change(note({ is_start_offered: true }));
  if (device_type === 'Tablet') showTabletStart();
  else if (is_new) showPhoneStart();
  the('training_menu', List).deselect();
}

/** The user has gone from the list to the workout. */
export function leaveStartPage(): void {
  if (!session.is_start_offered) return;
  beginWorkout();
  end_start.start();
}

/** The list is drawn anew when it is out of sight: what the user goes to doesn't wait for it. */
const end_start = new RestartableTask(() => {
  removeStartPage();
  selectCurrentListItem();
}, page_duration);

/** Takes the offer to start the workout from above the list. */
export function removeStartPage(): void {
  for (const id of ['get_started_button', 'workout_greeting_text']) find(id)?.destroy();
  change(note({ is_start_offered: false }));
}

function showPhoneStart(): void {
  const page = find('training_menu_container', Container);
  page?.add({ ...startButton(), docked: 'top' }, 1);
  if (flags.workout_greeting_text) {
    page?.add({ id: 'workout_greeting_text', docked: 'top', content: greeting() }, 1);
  }
  if (
    flags.pre_workout_dashboard &&
    !flags.pre_workout_dashboard_hide_workout_length &&
    !stored.workout_completed_today.isToday()
  ) {
    addWorkoutLengthField();
  }
}

/** On a tablet a welcome stands in front of the cards until the user goes on to them. */
function showTabletStart(): void {
  const cards = find('exercises_carousel', Container);
  if (!cards) return;
  const intro = find('workout_intro') ?? cards.add(welcome(), 0);
  the('workout_welcome').setContent(welcomeContent());
  cards.setActive(intro, false);
  change(bringInFront(undefined));
  // The day begins with the welcome; its list comes when that goes.
  find('training_menu')?.hide();
  const leave = () => {
    intro.destroy();
    change(note({ is_start_offered: false }));
    selectCurrentListItem();
  };
  cards.on('activechange', () => after(1000, leave), { once: true });
}

function welcome(): Description {
  return {
    id: 'workout_intro',
    listeners: { destroy: () => find('training_menu')?.show() },
    layout: 'vertical',
    pack: 'center',
    align: 'center',
    items: [{ id: 'workout_welcome', cls: 'workout_welcome' }, startButton()],
  };
}

/** The words, below three exercises of the workout proper. */
function welcomeContent(): Markup {
  const main = dayExercises().filter(({ ex_phase_class }) => ex_phase_class === 'main_workout');
  const pictures = (main.length < 3 ? dayExercises() : main)
    .slice(0, 3)
    .map(exercise => markup`<span style="background-image: ${cardPicture(exercise)}"></span>`);
  return markup`<div class="welcome_exercises">${pictures}</div><img class="welcome_sign" src="resources/images/system_icons/section_headers/dumbbell.png" alt="">${richText('workout_welcome')}`;
}

/** So long, in ms, the server's plan for today is waited for, where the phone has only what was foreseen. */
const patience = 8000;

/** Nobody begins a workout that the server is just about to change, be it from the list or with a swipe. */
export function holdStart(): void {
  const is_awaited = session.is_stored_day_shown && QVApp.plan.isForeseen(viewed_day);
  if (is_awaited && find('get_started_button')) {
    setHeld(true);
    showBusy('training_menu');
    release_start.start();
    // A request that is under way then may hang until its time is up.
    window.addEventListener('offline', releaseStart, { once: true });
  } else releaseStart();
}

/** The server's plan for today doesn't come now: the workout is what was foreseen. */
export function releaseStart(): void {
  release_start.finish();
}

/** Whether the start waits for the server's plan. */
export const isStartHeld = (): boolean => find('get_started_button')?.isDisabled === true;

function setHeld(is_held: boolean): void {
  for (const id of ['get_started_button', 'training_menu']) find(id)?.setDisabled(is_held);
}

const release_start = new RestartableTask(() => {
  setHeld(false);
  endBusy('training_menu');
}, patience);

function startButton(): Description {
  return {
    type: 'button.ripple',
    id: 'get_started_button',
    cls: 'primary_button single_button',
    text: text('buttons_start_workout'),
    handler: startWorkout,
  };
}

function startWorkout(): void {
  const is_tablet = device_type === 'Tablet';
  showCheckIn(is_tablet);
  if (stored.recovery_disabled.isOn()) QVApp.checks.prepareQuestions();
  // The first rest doesn't wait for a phone that is never idle.
  void QVApp.timers.loadTimers().catch(() => {});
  // Some sets may be done already, on another device.
  const exercise = exerciseToGoOnWith();
  if (exercise) bringExerciseInFront(exercise.ex_ord);
  if (!is_tablet) {
    the('training_carousel', Container).setActive(1);
    // The list moves when it is out of sight: the question doesn't wait for it.
    after(page_duration, scrollToFirstUndone);
  }
  after(125, () => find('training_menu')?.show());
  QVApp.sound.startMusic();
  QVApp.net.reportUsage('start_workout', 'tap', undefined, true);
}

/** The check-in that is due before the workout: recovery, else the fitness tests of the day. */
export function showCheckIn(animated: boolean): void {
  if (device_type !== 'Tablet' && stored.workout_completed_today.isToday()) return;
  // Nothing would follow from an answer.
  if (!QVApp.net.isOnline()) return QVApp.checks.hideCheck();
  if (stored.recovery_disabled.isOn()) QVApp.checks.goOnToExercises(animated);
  else QVApp.checks.showCheck('preworkout', animated);
}
