import './plan.css';
import { QVApp } from '../../app';
import { Container, type Description, find } from '../../platform/screen';

/** What the screen shows of one day's workout, beside the list. The next fill makes what its day needs. */
const parts = [
  'exercise_tab1',
  'exercise_tab2',
  'exercise_tab3',
  'ex_info_contents',
  'workout_intro',
  'get_started_button',
  'workout_greeting_text',
  'pre_workout_dashboard_workout_length',
  'completed_workout',
  'completed_workout_panel',
  'date_header_floating',
];

/** Takes a day's workout off the screen, so that nobody takes it for another day's. */
export function clearWorkout(): void {
  const cards = find('exercises_carousel');
  // The cards that are left would make the missing ones anew.
  cards?.suspendEvents();
  for (const id of parts) find(id)?.destroy();
  cards?.resumeEvents();
  find('training_menu_header')?.removeClass('block_blue_background');
}

/** Puts a page where the workout would be: on a phone in place of the list, on a tablet in place of the cards. */
export function showInsteadOfWorkout(items: Description[]): void {
  clearWorkout();
  find('no_workout')?.destroy();
  find('training_menu')?.hide();
  const list_page = find('training_menu_container', Container);
  const cards = find('exercises_carousel', Container);
  const page = { id: 'no_workout', cls: 'no_workout_page', z: 1, items };
  if (QVApp.shell.device_type === 'Tablet') {
    find('pre_workout_carousel')?.hide();
    cards?.add(page);
  } else {
    cards?.hide();
    list_page?.add(page);
    find('training_carousel', Container)?.setActive(0);
  }
  list_page?.addClass('no_workout');
}
