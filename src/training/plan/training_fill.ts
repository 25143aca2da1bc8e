import { QVApp } from '../../app';
import { notBuilt } from '../../platform/not_built';
import { Container, find } from '../../platform/screen';
import { readStored } from '../../platform/storage';
import { dayStore } from './day_stores';
import { fillRules } from './fill_rules';
import { addFloatingDate } from './floating_date';
import { showNoWorkout } from './no_workout_page';
import { noteLoadedExperience } from './plan_state';
import { isStartDue, showStartPage } from './start_page';

/**
 * Puts the stored day on the training screen: the menu with the start page, and the card where the user left
 * off, or the page of a day without a workout. The type says why it is filled.
 */
export function fillTrainingCard(type = ''): void {
  noteLoadedExperience();
  if (endsInRebuild()) return;
  const { todays_date, todays_date_real, exercise_card_protocol_focused } = QVApp.shell;
  const position = resumePosition();
  if (todays_date !== todays_date_real) addFloatingDate();
  watchkit.setDataPoint('trainingLocationExercise', position);
  watchkit.setDataPoint('trainingLocationDate', todays_date);
  if (!dayStore()?.count()) {
    if (!showNoWorkout()) return;
  } else {
    showWorkout(type, position);
    if (!exercise_card_protocol_focused) find('exercises_carousel')?.show();
  }
  QVApp.shell.loadingStopped('training_carousel');
}

/** Takes away the pages that stood in place of a workout; true when that makes the whole screen anew. */
function endsInRebuild(): boolean {
  const no_workout = find('no_workout');
  const leftover = no_workout ?? find('0');
  if (!leftover) return false;
  leftover.destroy();
  find('training_menu')?.show();
  if (!no_workout || QVApp.shell.device_type !== 'Tablet' || find('ex_add_sheet')) return false;
  QVApp.workout.reloadTrainingInterface();
  return true;
}

/** The place of the exercise where the user left off, 0 when it isn't in this day. */
function resumePosition(): number {
  if (readStored('training_location_date') !== QVApp.shell.todays_date) return 0;
  const position = Number(readStored('training_location_exercise'));
  return dayStore()?.at(position) ? position : 0;
}

function showWorkout(type: string, position: number): void {
  const is_phone = QVApp.shell.device_type !== 'Tablet';
  const pages = find('training_carousel', Container);
  const menu = find('training_menu');
  find('training_menu_container')?.removeClass('no_workout');
  // Their rows belong into the list as soon as there is something behind them.
  notBuilt('rows of the recovery and fatigue checks');
  if (QVApp.shell.todays_date === QVApp.shell.todays_date_real) find('location_toggle_button')?.show();
  const page = is_phone ? pages?.activeItem : undefined;
  if (is_phone) menu?.show();
  const was_completed = Boolean(find('completed_workout'));
  QVApp.timers.checkWorkoutCompleted('startup', type);
  const is_news = !was_completed && Boolean(find('completed_workout'));
  if (isStartDue()) showBeforeStart(position);
  else showCard(position);
  // That the workout is complete stays in front once. A page that is there already is left alone: it may be moving.
  const returns = fillRules(type).page_returns && !is_news;
  if (returns && page && page !== pages?.activeItem) pages?.setActive(page);
}

/** The cards are made ready without anybody having gone to one. */
function showBeforeStart(position: number): void {
  const cards = find('exercises_carousel');
  cards?.suspendEvents();
  showCard(position);
  QVApp.workout.determineExerciseCreation();
  showStartPage();
  cards?.resumeEvents();
}

/** Of the three cards the first and the last are for the ends of the day. */
function cardFor(position: number, count: number): number {
  if (position === 0) return 1;
  return position === count - 1 && count > 2 ? 3 : 2;
}

function showCard(position: number): void {
  const store = dayStore();
  const exercise = store?.at(position)?.data();
  if (!store || !exercise) return;
  const card_number = cardFor(position, store.count());
  if (find(`exercise_tab${card_number}`)) {
    QVApp.workout.switchTrainingCarouselLocation(position);
    return;
  }
  const contents = QVApp.workout.createExerciseContents(exercise, position, card_number);
  const card = QVApp.workout.createExerciseSkeleton(exercise, card_number, contents, position);
  find('exercises_carousel', Container)?.add(card);
}
