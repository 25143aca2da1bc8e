import { QVApp } from '../../../app';
import { todays_date, todays_date_real } from '../../../common/days';
import { device_type } from '../../../common/device';
import { findStore, type RecordData, type Store } from '../../../platform/data';
import { type Markup, markup, richText } from '../../../platform/markup';
import { Container, find, List } from '../../../platform/screen';
import { hasText, type TextKey, text } from '../../../res';
import type { Exercise_Info } from '../../plan';
import { isAnswered, isOffered, noteAnswered } from '../../session/kept';
import { type CheckIn, session } from '../../session/session';
import { exercisesStore } from '../day';
import { isHiitToday, markHiit } from '../hiit';

interface Check {
  name: TextKey;
  row: RecordData<Exercise_Info>;
}

// The groups stand in the reverse order of their texts: a blank before the class puts one behind all phases.
const pre_workout_header = 'workout_calibration_header';
const post_workout_header = ' workout_calibration_header';
const operations_header = ' exercise_operations_header';

const checks: Readonly<Record<CheckIn, Check>> = {
  preworkout: {
    name: 'workout_calibration_header_recovery',
    row: {
      ex_index: -2,
      ex_id: -1,
      ex_phase_class: 'workout_calibration non_exercise_list_item preworkout_list_item recovery_list_item',
      img_url: 'qv-icon-intensity4 _icon',
    },
  },
  adaptive_testing_holder: {
    name: 'settings_list_fitness_tests',
    row: {
      ex_index: -1,
      ex_id: -1,
      ex_phase_class: 'workout_calibration non_exercise_list_item preworkout_list_item fit_test_list_item',
      img_url: 'ion-ios-flask _icon',
    },
  },
  postworkout: {
    name: 'workout_calibration_header_fatigue',
    row: {
      ex_index: 1000,
      ex_id: 1000,
      ex_phase_class: 'workout_calibration postworkout_list_item',
      img_url: 'qv-icon-intensity4 _icon',
    },
  },
};

const operations: readonly { name: TextKey; row: RecordData<Exercise_Info> }[] = [
  {
    name: 'workout_add_exercise',
    row: {
      ex_index: 1001,
      ex_id: 1001,
      ex_phase_class: 'exercise_operations add_exercise_list_item',
      img_url: 'ion-ios-plus _icon',
    },
  },
  {
    name: 'workout_missed_workout',
    row: {
      ex_index: 1002,
      ex_id: 1002,
      ex_phase_class: 'exercise_operations missed_workout_list_item',
      img_url: 'ion-ios-minus _icon',
    },
  },
];

/** The rows have changed since the list was drawn. */
let is_redraw_owed = false;

/** The rows of the exercise list: the day's exercises, and what can be done besides. */
export function menuStore(): Store<Exercise_Info> | undefined {
  return findStore<Exercise_Info>('exercises_store_menu');
}

/** Copies the day into the exercise list. */
export function copyExercisesStoreData(): void {
  const exercises = exercisesStore()?.records() ?? [];
  menuStore()?.replaceAll(exercises.map(exercise => exercise.data()));
  exercisesStoreMenuRefresh();
}

/** Leaves nothing in the exercise list until another day is there. */
export function emptyMenu(): void {
  menuStore()?.replaceAll([]);
  find('training_menu', List)?.refresh();
}

/** Adds the rows that are no exercises where they are missing, and brings the list up to date. */
export function exercisesStoreMenuRefresh(): void {
  const menu = menuStore();
  if (!menu || !exercisesStore()?.count()) return;
  const add = (key: TextKey, header: Markup, row: RecordData<Exercise_Info>) => {
    const ex_name = text(key);
    if (!menu.find('ex_name', ex_name)) menu.add({ ...row, ex_name, ex_phase: header.text });
  };
  for (const [check, { name, row }] of Object.entries(checks) as [CheckIn, Check][]) {
    if (todays_date !== todays_date_real || !isOffered(check)) continue;
    const group = check === 'postworkout' ? post_workout_header : pre_workout_header;
    const title = richText('workout_calibration_group_header');
    const protocol = isAnswered(check) ? done : 'NULL';
    add(name, markup`<span class='${group}'>${title}</span>`, { ...row, protocol });
  }
  for (const { name, row } of operations) add(name, markup`<span class='${operations_header}'></span>`, row);
  markHiit();
  if (isHiitToday()) nameHiitPhase(menu);
  redrawMenu();
}

const done = [{ recorded: 1 }];

function nameHiitPhase(menu: Store<Exercise_Info>): void {
  const title = text('workout_phase_main_workout');
  const key = 'settings_option_cardio_type_hiit';
  // Most translations have no such text, and trainers say it like this everywhere.
  const name = hasText(key) ? text(key) : 'HIIT';
  menu.each(row => {
    const phase = row.get('ex_phase');
    if (!phase.includes(title)) return;
    const hiit = phase.replace(title, name).replace('main_workout_header', 'main_workout_header hiit_header');
    row.set('ex_phase', hiit);
  });
}

/** Has the list drawn anew: before the next picture on the screen, or when it comes into view. */
function redrawMenu(): void {
  is_redraw_owed = true;
  // A new day changes the rows more than once in one go. They are drawn once.
  queueMicrotask(() => {
    const is_empty = find('training_menu', List)?.rowElements.length === 0;
    const is_seen = isMenuInFront() || device_type === 'Tablet';
    if (session.toggle_location_running && is_seen && !is_empty) {
      QVApp.onboarding.wizardTrainingPlanAnimate('training_menu');
    } else if (is_seen || is_empty) redrawOwedMenu();
  });
}

/** Whether a phone shows the exercise list. */
export function isMenuInFront(): boolean {
  return device_type !== 'Tablet' && find('training_carousel', Container)?.activeIndex === 0;
}

/** Draws the list anew if that is owed. */
export function redrawOwedMenu(): void {
  if (is_redraw_owed) find('training_menu', List)?.refresh();
}

/** The list has been drawn: nothing is owed any more. */
export function noteMenuDrawn(): void {
  is_redraw_owed = false;
}

/** Marks a check as done for today. */
export function setPreWorkoutAsCompleted(check: CheckIn): void {
  noteAnswered(check);
  menuStore()?.find('ex_name', text(checks[check].name))?.set('protocol', done);
  redrawMenu();
}

/** Takes the row of a check out of the list. */
export function removeCheckRow(check: CheckIn): void {
  const menu = menuStore();
  const row = menu?.find('ex_name', text(checks[check].name));
  if (row) menu?.remove(row);
  find('training_menu', List)?.refresh();
}
