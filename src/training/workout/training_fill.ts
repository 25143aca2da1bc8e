import { QVApp } from '../../app';
import { current_day, viewed_day } from '../../common/days';
import { device_type } from '../../common/device';
import { flags } from '../../common/device/flags';
import { endBusy } from '../../common/screen/busy_mask';
import * as stored from '../../common/stored';
import { afterPainting, Container, find, setShown, the } from '../../platform/screen';
import { dayExercises, exerciseLeft, exerciseToGoOnWith, nextExercise, placeOf } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import { beginWorkout, firstTick, isCheckOffered, keepPlace, offerCheck } from '../session/kept';
import { type CheckIn, change, session } from '../session/session';
import { isRecorded } from '../session/sets';
import { note } from '../session/steps';
import { bringExerciseInFront, fillCards } from './exercise_cards';
import { refreshList } from './list/menu_rows';
import { showNoWorkout } from './pages/no_workout_page';
import { isStartDue, removeStartPage, showCheckIn, showStartPage } from './pages/start_page';

/**
 * Puts the day in the store on the training screen: the menu with the start page, and the card with which the workout
 * goes on, or the page of a day without a workout. A refill leaves the user on the page in front.
 */
export function fillTraining(source: 'startup' | 'refill' = 'startup'): void {
  change(note({ was_day_shown: true, is_stored_day_shown: false }));
  goOnFromOtherDevice();
  const exercise = exerciseToShow();
  keepPlace(Math.max(0, placeOf(exercise?.ex_ord)));
  if (exercise) showWorkout(source, exercise);
  else showNoWorkout();
  if (viewed_day !== current_day) QVApp.ui.showFloatingDate();
  endBusy('training_carousel');
}

/** A workout that was begun on another device goes on here. One that is planned after sets were done is still to start. */
function goOnFromOtherDevice(): void {
  const has_done_sets = dayExercises().some(({ protocol }) => Object.values(protocol).some(isRecorded));
  const is_own = firstTick(viewed_day) !== undefined || stored.exercise_more_fired.isOf(viewed_day);
  if (nextExercise() && has_done_sets && !is_own && isStartDue()) beginWorkout();
}

/** A begun workout goes on with the exercise that was left, unless that is done. The one in front stays there. */
function exerciseToShow(): ExerciseInfo | undefined {
  if (isStartDue()) return exerciseToGoOnWith();
  const left = exerciseLeft();
  return left && left.ex_ord === session.in_front ? left : exerciseToGoOnWith(left);
}

function showWorkout(source: 'startup' | 'refill', exercise: ExerciseInfo): void {
  find('no_workout')?.destroy();
  the('training_menu_container').removeClass('no_workout');
  // The questions about an extra workout keep its place.
  setShown('training_menu', !session.is_more_asked);
  offerCheckIns();
  QVApp.completion.refreshCompletion(source);
  if (isStartDue()) showBeforeStart();
  else {
    // Of a missed workout nothing is left to start.
    if (session.is_start_offered) removeStartPage();
    bringExerciseInFront(exercise.ex_ord);
  }
  const cards = find('exercises_carousel');
  cards?.setDrawn(true);
  if (!flags.exercise_card_protocol_focused) cards?.show();
}

/** The list has a row for each check that the user wants. */
function offerCheckIns(): void {
  const wanted: CheckIn[] = [];
  if (!stored.recovery_disabled.isOn()) wanted.push('preworkout');
  if (!stored.fatigue_disabled.isOn()) wanted.push('postworkout');
  if (wanted.every(isCheckOffered)) return;
  wanted.forEach(offerCheck);
  refreshList();
}

/**
 * Offers to start. The cards, and on a phone the question over them, are made ready without anybody having gone there:
 * at a first start once the list that hides them has been painted.
 */
function showBeforeStart(): void {
  const cards = the('exercises_carousel', Container);
  const is_phone = device_type !== 'Tablet';
  const is_list_first = is_phone && !cards.activeItem;
  const is_new = !session.is_start_offered;
  const prepare = () =>
    cards.silently(() => {
      const exercise = exerciseToGoOnWith();
      if (exercise) bringExerciseInFront(exercise.ex_ord);
      fillCards();
      if (is_phone && is_new) showCheckIn(false);
    });
  if (!is_list_first) prepare();
  cards.silently(showStartPage);
  if (!is_list_first) return;
  afterPainting(() => {
    // A user who is quicker has gone on, to a card made for that.
    if (session.is_start_offered && !cards.isDestroyed && !cards.activeItem) prepare();
  });
}
