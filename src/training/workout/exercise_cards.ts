import { QVApp } from '../../app';
import { menu_next_timeout_delay } from '../../common/constants';
import { todays_date } from '../../common/days';
import { device_type } from '../../common/device';
import { exercise_card_protocol_focused } from '../../common/flags';
import { formatYmd } from '../../platform/dates';
import { Carousel, type Component, Container, find } from '../../platform/screen';
import { readStored, writeStored } from '../../platform/storage';
import { after, RestartableTask, today } from '../../platform/tasks';
import { type CardExercise, placeOnCards } from './card_places';
import { activeCard, exerciseAt, exercisesStore } from './day';
import { editedSet } from './editor_parts';
import {
  cardNumbered,
  cardPicture,
  createExerciseContents,
  createExerciseSkeleton,
  isExerciseDone,
  placeInDay,
} from './exercise_card';
import { bringSelectedRowInSight, selectExerciseRow } from './menu_selection';
import { resetProtocolContents } from './set_controls';
import { checkIfProtocolInputsAreCorrect } from './set_editor';

const card_numbers = [1, 2, 3] as const;

/** True while the training screen is being rebuilt: the cards that come and go then are nobody's choice. */
export let dont_create_exercises = false;

export function setDontCreateExercises(blocked: boolean): void {
  dont_create_exercises = blocked;
}

/** Lets the cards follow their carousel. */
export function setExercisesCarouselListeners(carousel: Component): void {
  carousel.on('activechange', exerciseCarouselActiveItemChange);
}

function exerciseCarouselActiveItemChange(): void {
  if (device_type === 'Tablet' && readStored('started_workout') !== todays_date) {
    writeStored('started_workout', todays_date);
  }
  determineExerciseCreation();
}

/** Brings an exercise of the day in front; from the "menu", also the cards themselves. */
export function switchTrainingCarouselLocation(index: number, source?: string): void {
  const store = exercisesStore();
  const exercise = store?.at(index);
  const carousel = find('exercises_carousel', Carousel);
  if (!store || !exercise || !carousel) return;
  const card = cardNumbered(placeOnCards(index, store.count()).active);
  if (card) {
    card.own.ex_ord = exercise.get('ex_ord');
    card.own.ex_id = exercise.get('ex_id');
    if (carousel.activeItem === card) determineExerciseCreation();
    else carousel.setActive(card, false);
  }
  if (source !== 'menu' || device_type === 'Tablet') return;
  after(menu_next_timeout_delay, () => {
    const pages = find('training_carousel', Container);
    if (pages?.activeIndex === 0) pages.next();
  });
}

/** The place in the day of the exercise in front; undefined while that is another page or a card without one. */
function exerciseInFront(): number | undefined {
  const { ex_id, ex_ord } = activeCard()?.own ?? {};
  const i = Number(ex_id) > 0 ? (exercisesStore()?.findIndex('ex_ord', ex_ord) ?? -1) : -1;
  return i < 0 ? undefined : i;
}

/** Puts the neighbours of the exercise in front on the other cards, and tells who follows it. */
export function determineExerciseCreation(): void {
  const card = activeCard();
  const i = exerciseInFront();
  if (!card || i === undefined || dont_create_exercises) return;
  checkIfProtocolInputsAreCorrect();
  bringTimer(card);
  if (!card_numbers.every(cardNumbered)) createMissingCards(i);
  else if (card.own.card_number === placeOnCards(i, exercisesStore()!.count()).active) rewriteCards();
  else moveToMiddle.start();
  if (!find('get_started_button') && !isCovered()) selectExerciseRow(i);
  followCard.start(isInformationInSight() ? 0 : information_delay);
  savePosition(i);
  QVApp.timers.tryRunTimer();
}

/** While the cards slide, the pages beside them wait, unless they are in sight themselves. In ms. */
const information_delay = 400;

function isInformationInSight(): boolean {
  return device_type === 'Tablet' || exercise_card_protocol_focused;
}

const followCard = new RestartableTask(() => {
  const i = exerciseInFront();
  const { ex_id, ex_ord } = activeCard()?.own ?? {};
  if (i !== undefined) QVApp.exercises.showExerciseContent(ex_id, i, ex_ord, true);
  bringSelectedRowInSight();
});

/** Brings the information on the exercise in front up to date. */
export function refreshInformation(): void {
  const card = activeCard();
  if (!card) return;
  const { ex_id, training_location_exercise, ex_ord } = card.own;
  QVApp.exercises.showExerciseContent(ex_id, training_location_exercise, ex_ord, true);
}

/** For a user who is quicker than that. */
export function fillInformationNow(): void {
  if (followCard.isPending) followCard.start(0);
}

function isCovered(): boolean {
  return find('pre_workout_carousel')?.isHidden === false;
}

/** A running timer shows over the exercise that it belongs to, and goes on unseen over the others. */
function bringTimer(card: Component): void {
  const sheet = find('exercise_timer_container');
  if (!sheet || !QVApp.timers.exercise_timer_running) return;
  const belongs = Number(sheet.own.ex_ord) === Number(card.own.ex_ord);
  if (belongs && sheet.isHidden) QVApp.timers.showTimerContainer(card.own.card_number);
  if (!belongs && !sheet.isHidden) QVApp.timers.hideTimerContainer(card.own.card_number);
}

function savePosition(i: number): void {
  writeStored('training_location_date', todays_date);
  writeStored('training_location_exercise', String(i));
  watchkit.setDataPoint('trainingLocationDate', formatYmd(today()));
  watchkit.setDataPoint('trainingLocationExercise', i, 'reload_interface');
}

function createMissingCards(i: number): void {
  const carousel = find('exercises_carousel', Carousel);
  const store = exercisesStore();
  if (!carousel?.isInDocument || !store) return;
  const { exercises } = placeOnCards(i, store.count());
  for (const card_number of card_numbers) {
    if (cardNumbered(card_number)) continue;
    const exercise = exercises[card_number - 1]!;
    const data =
      exercise === 'dead' ? { ...store.at(0)!.data(), ex_id: exercise } : store.at(exercise)!.data();
    const contents = createExerciseContents(data, exercise, card_number);
    const next = card_numbers.map(cardNumbered).find(card => card && card.own.card_number > card_number);
    carousel.add(
      createExerciseSkeleton(data, card_number, contents, exercise),
      next && carousel.items.indexOf(next),
    );
  }
}

/**
 * After a swipe the exercise in front moves to the card on which it belongs, and the slide goes on with that
 * one. Everything changes in one go, so that nobody sees it.
 */
const moveToMiddle = new RestartableTask(() => {
  if (!dont_create_exercises && exerciseInFront() !== undefined) rewriteCards();
});

function rewriteCards(): void {
  const carousel = find('exercises_carousel', Carousel);
  const i = exerciseInFront()!;
  const { active, exercises } = placeOnCards(i, exercisesStore()!.count());
  const card = cardNumbered(active)!;
  if (carousel && carousel.activeItem !== card) {
    carousel.suspendEvents();
    carousel.swapActive(card);
    carousel.resumeEvents();
  }
  for (const card_number of card_numbers) resetExerciseContents(card_number, exercises[card_number - 1]!);
}

/** The exercises of the day may stand in other places by now: cards and open editors stay with theirs. */
export function followExercises(): void {
  for (const card_number of card_numbers) {
    const card = cardNumbered(card_number);
    if (!card || card.own.ex_id === 'dead') continue;
    const i = exercisesStore()?.findIndex('ex_ord', card.own.ex_ord) ?? -1;
    for (const part of [
      card,
      find(`completed_button${card_number}`),
      find(`performance_button${card_number}`),
    ]) {
      if (part) part.own.training_location_exercise = i;
    }
    const edited = editedSet(card_number);
    if (edited) edited.i = i;
  }
}

/** Makes a card show another exercise, or none. */
export function resetExerciseContents(card_number: number, i: CardExercise): void {
  const card = cardNumbered(card_number);
  if (!card) return;
  const exercise = i === 'dead' ? undefined : exerciseAt(i)?.data();
  if (i === 'dead' || !exercise) {
    card.own.training_location_exercise = card.own.ex_id = 'dead';
    return;
  }
  const picture = find(`exercise_image${card_number}`)?.element;
  const background = cardPicture(exercise);
  if (picture && picture.style.backgroundImage !== background) picture.style.backgroundImage = background;
  find(`name_ex${card_number}`)?.setContent(exercise.ex_name);
  find(`next_up${card_number}`)?.setContent(placeInDay(i));
  const { ex_id, ex_ord, ex_phase_class: ex_phase, prescribed_mod } = exercise;
  Object.assign(card.own, { training_location_exercise: i, ex_id, ex_ord, ex_phase, prescribed_mod });
  card.show();
  resetProtocolContents(i, card_number);
  // Beneath a timer the exercise isn't over yet, though its last set is ticked.
  const is_resting = find('exercises_carousel')?.hasClass('timer_activated');
  if (!isExerciseDone(exercise)) card.removeClass('completed_exercise');
  else if (!is_resting) card.addClass('completed_exercise');
}
