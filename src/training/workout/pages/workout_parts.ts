import { QVApp } from '../../../app';
import { device_type } from '../../../common/device';
import './day_pages.css';
import { Container, type Description, find, List } from '../../../platform/screen';
import { change } from '../../session/session';
import { note } from '../../session/steps';
import { turnToDay } from '../list/day_turn';
import { isListInFront } from '../list/menu_rows';

/** What the next fill makes anew, as far as its day needs it. */
const parts_of_a_day = [
  'workout_intro',
  'get_started_button',
  'workout_greeting_text',
  'pre_workout_dashboard_workout_length',
];
const cards = ['exercise_tab1', 'exercise_tab2', 'exercise_tab3'];

/** Takes a day's workout off the screen, so that nobody takes it for another day's. */
export function clearDay(): void {
  removeParts(parts_of_a_day);
  change(note({ in_front: undefined, is_start_offered: false }));
  QVApp.completion.removeCompletion();
  QVApp.exercises.clearInformation();
  QVApp.ui.hideFloatingDate();
  // The cards stay, unseen until they take the exercises of the next day.
  find('exercises_carousel')?.setDrawn(find('no_workout') !== undefined);
}

function removeParts(ids: readonly string[]): void {
  // The cards that are left would make the missing ones anew.
  find('exercises_carousel')?.silently(() => {
    for (const id of ids) find(id)?.destroy();
  });
}

/** Puts a page where the workout would be: on a phone in place of the list, on a tablet in place of the cards. */
export function showInsteadOfWorkout(items: Description[]): void {
  clearDay();
  removeParts(['no_workout', ...cards]);
  const list = find('training_menu', List);
  // Out of sight it can't be scrolled, and it would come back with the next day as it was left.
  list?.scrollTo({ top: 0 });
  list?.hide();
  const list_page = find('training_menu_container', Container);
  const carousel = find('exercises_carousel', Container);
  carousel?.setDrawn(true);
  const page = { id: 'no_workout', cls: 'no_workout_page', z: 1, items };
  if (device_type === 'Tablet') {
    QVApp.checks.hideCheck();
    carousel?.add(page);
    if (list) turnToDay(list, true);
  } else {
    carousel?.hide();
    const added = list_page?.add(page);
    if (added) turnToDay(added, isListInFront());
    find('training_carousel', Container)?.setActive(0);
  }
  list_page?.addClass('no_workout');
}
