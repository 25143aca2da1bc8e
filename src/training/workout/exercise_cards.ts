import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import { flags } from '../../common/device/flags';
import { menu_next_timeout_delay } from '../../common/screen/constants';
import { Carousel, type Component, Container, find, page_duration, the } from '../../platform/screen';
import { after, RestartableTask } from '../../platform/tasks';
import { exerciseOf, exercisesStore, placeOf } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import { beginWorkout, keepPlace } from '../session/kept';
import { afterEditing, change, is_check_shown, session } from '../session/session';
import { isExerciseDone, shownSet } from '../session/sets';
import { bringInFront, isCovered } from '../session/steps';
import { card_numbers, cardNumbered } from './active_card';
import { placeOnCards } from './card_places';
import { cardPicture, exerciseCard, placeInDay } from './exercise_card';
import { bringSelectedRowInSight, selectExerciseRow } from './list/menu_selection';
import { noteSeenSet } from './sets/seen_set';
import { showSetOnCard } from './sets/set_controls';
import { finishEditingOfOthers } from './sets/set_editor';

/** Another exercise is in front for everybody from the moment on that the finger turned to it. */
export function cardTurned(_: Component, { own }: Component, since: number): void {
  change(bringInFront(own.ex_ord));
  const exercise = exerciseOf(own.ex_ord)?.data();
  if (exercise) noteSeenSet(exercise, shownSet(exercise.protocol), since);
}

/** What follows from that is drawn once the card is on its way. */
export function cardChanged(): void {
  if (device_type === 'Tablet') beginWorkout();
  fillCards();
}

/** Brings an exercise of the day in front; from the "menu", also the cards themselves. */
export function bringExerciseInFront(ex_ord: number, source?: 'menu'): void {
  const exercise = exerciseOf(ex_ord)?.data();
  const carousel = find('exercises_carousel', Carousel);
  if (!exercise || !carousel) return;
  const card_number = placesAround(ex_ord).active;
  const card = cardNumbered(card_number);
  change(bringInFront(ex_ord));
  if (!card) showOnCard(card_number, exercise);
  else {
    card.own.ex_ord = ex_ord;
    if (carousel.activeItem === card) fillCards();
    else carousel.setActive(card, false);
  }
  if (source !== 'menu' || device_type === 'Tablet') return;
  after(menu_next_timeout_delay, () => {
    const pages = find('training_carousel', Container);
    if (pages?.activeIndex === 0) pages.next();
  });
}

/** Leads to an exercise of the day from wherever the training stands. */
export function showExercise(ex_ord: number): void {
  bringExerciseInFront(ex_ord);
  the('training_carousel', Container).setActive(1);
}

function placesAround(ex_ord: number) {
  return placeOnCards(placeOf(ex_ord), exercisesStore()!.count());
}

/** The exercise in front, as long as the day has it. */
function exerciseInFront(): number | undefined {
  const ex_ord = session.in_front;
  return exerciseOf(ex_ord) && ex_ord;
}

/** Puts the neighbours of the exercise in front on the other cards, and tells the followers of that exercise. */
export function fillCards(): void {
  const ex_ord = exerciseInFront();
  if (ex_ord === undefined || session.dont_create_exercises) return;
  finishEditingOfOthers();
  afterEditing(rewriteCards);
  if (!session.is_start_offered && !is_check_shown) selectExerciseRow(ex_ord);
  const is_information_seen = device_type === 'Tablet' || flags.exercise_card_protocol_focused;
  follow_card.start(is_information_seen ? 0 : information_delay);
  keepPlace(placeOf(ex_ord));
  QVApp.timers.bringTimerAlong();
}

/** While the cards slide, the pages beside them wait, unless they are in sight themselves. In ms. */
const information_delay = page_duration + 150;

const follow_card = new RestartableTask(() => {
  const ex_ord = exerciseInFront();
  if (ex_ord !== undefined) QVApp.exercises.showInformation(ex_ord);
  bringSelectedRowInSight();
});

/** For a user who is quicker than that. */
export function fillInformationNow(): void {
  if (follow_card.isPending) follow_card.start(0);
}

/** Adds a card at its place, with an exercise, or hidden where the day has none for it. */
function addCard(card_number: number, exercise: ExerciseInfo | undefined): Component {
  const carousel = the('exercises_carousel', Carousel);
  const next = card_numbers.map(cardNumbered).find(card => card && card.own.card_number > card_number);
  const own = { card_number, ex_ord: exercise?.ex_ord };
  const card = { ...exerciseCard(card_number), hidden: !exercise, own };
  return carousel.add(card, next && carousel.items.indexOf(next));
}

/**
 * After a swipe the exercise in front moves to the card on which it belongs, and the slide goes on with that
 * one. Everything changes in one go, so that nobody sees it.
 */
function rewriteCards(): void {
  const carousel = find('exercises_carousel', Carousel);
  const ex_ord = exerciseInFront();
  if (!carousel?.element.isConnected || ex_ord === undefined || session.dont_create_exercises) return;
  const { active, places } = placesAround(ex_ord);
  const card = cardNumbered(active);
  if (card) carousel.swapActive(card);
  for (const [card_place, place] of places.entries()) {
    showOnCard(card_place + 1, exercisesStore()!.at(place)?.data());
  }
}

/** Makes a card show another exercise, or none. */
export function showOnCard(card_number: number, exercise: ExerciseInfo | undefined): void {
  const card = cardNumbered(card_number) ?? addCard(card_number, exercise);
  // The pause of another exercise is none of this one.
  if (card.own.ex_ord !== exercise?.ex_ord) find(`completed_button${card_number}`)?.setDisabled(false);
  card.own.ex_ord = exercise?.ex_ord;
  if (!exercise) return;
  const picture = find(`exercise_image${card_number}`)?.element;
  const background = cardPicture(exercise);
  if (picture && picture.style.backgroundImage !== background) picture.style.backgroundImage = background;
  the(`name_ex${card_number}`).setContent(exercise.ex_name);
  the(`next_up${card_number}`).setContent(placeInDay(exercise.ex_ord));
  card.show();
  showSetOnCard(exercise.ex_ord, card_number);
  // Beneath its timer the exercise isn't over yet, though its last set is ticked.
  const is_covered = isCovered(session) && session.in_front === exercise.ex_ord;
  if (!isExerciseDone(exercise)) card.removeClass('completed_exercise');
  else if (!is_covered) card.addClass('completed_exercise');
}
