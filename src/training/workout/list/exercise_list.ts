import { todays_date, todays_date_real } from '../../../common/days';
import { ex_list_visualization, protocol_in_ex_list } from '../../../common/flags';
import { exercisePicture } from '../../../common/media';
import './exercise_list.css';
import { QVApp } from '../../../app';
import { whenIdle } from '../../../platform/idle';
import { type Markup, markup, trusted } from '../../../platform/markup';
import { type Description, find, type List, type RowTouch } from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { text } from '../../../res';
import type { Exercise_Info } from '../../plan';
import { change } from '../../session/session';
import { note } from '../../session/steps';
import { openPostWorkoutCheck, openPreWorkoutCheck } from '../check_views';
import { firstOpenExercise } from '../day';
import { switchTrainingCarouselLocation } from '../exercise_cards';
import { getProtocolInstance, isExerciseDone } from '../sets/protocol';
import { create_protocol_form } from '../sets/protocol_form';
import { getExerciseVisualizations, getSetString, setListItemMargins } from './list_row_parts';
import { menuStore, noteMenuDrawn } from './menu_rows';
import { selectCurrentListItem } from './menu_selection';
import { missedWorkoutPrompt } from './missed_workout';
import { add_exercise_sheet_clicked, pressAddExerciseListItem } from './pressed_row';

const rest_after_tap = 1000;

/** The list of what the viewed day holds. */
export function exerciseList(): Description {
  return {
    type: 'list',
    id: 'training_menu',
    spoken_name: text('basic_words_workout'),
    cls: 'training_menu',
    store: 'exercises_store_menu',
    redraw_on_refresh_only: true,
    keep_scroll: true,
    disabled_class: 'resting',
    template: record => exerciseRow(record.data()),
    group_text: record => phaseHeader(record.get('ex_phase')),
    listeners: {
      rowtouch: (_, { record, row }: RowTouch) => {
        if (opensSomething(record.get('ex_phase_class'))) pressAddExerciseListItem(row);
      },
      rowtap: tapRow,
      beforeselect: () => !add_exercise_sheet_clicked,
      redraw: afterRedraw,
    },
  };
}

const phase_icons: readonly (readonly [string, string])[] = [
  ['workout_calibration_header', 'ion-wrench'],
  ['warm_up_header', 'ion-flame'],
  ['main_workout_header', 'qv-icon-dumbbell-full'],
  ['hiit_header', 'ion-stopwatch'],
  ['cool_down_header', 'qv-icon-yoga'],
  ['added_exercises_header', 'ion-ios-plus'],
];

/** The icons show only for those who train in high intensity intervals. */
function phaseHeader(ex_phase: string): Markup {
  const icons = phase_icons.filter(([header]) => ex_phase.includes(header));
  return markup`${icons.map(([, icon]) => markup`<span class="phase_icon ${icon}" aria-hidden="true"></span>`)}${trusted(ex_phase)}`;
}

function exerciseRow(row: Exercise_Info): Markup {
  const is_next = todays_date === todays_date_real && firstOpenExercise()?.get('ex_ord') === row.ex_ord;
  const state = isExerciseDone(row) ? 'completed_exercise' : 'uncompleted_exercise';
  const icon = /^([\w-]+) _icon$/.exec(row.img_url)?.[1];
  const picture = icon
    ? markup`<span class="workout_item_icon ${icon}" aria-hidden="true"></span>`
    : markup`<img class="workout_item_picture" src="${exercisePicture(row.img_url)}" alt="" decoding="async">`;
  return markup`<div class="workout_item ${state} ${is_next && 'next_exercise'} ${row.ex_phase_class}" ex_index="${row.ex_index}" ex_id="${row.ex_id}" group_id="${row.ex_phase_class}" style="${setListItemMargins(row)}">${picture}<div class="workout_item_name ${getIfNameHasSubtext(row.tot_inst)}">${row.ex_name}<div class="list_item_subtext">${setsLine(row)}</div></div>${getExerciseVisualizations(row)}${progressMark(row, is_next)}</div>`;
}

/** A check mark for what is done, how far the user is with what was begun, and an arrow at what comes next. */
function progressMark(row: Exercise_Info, is_next: boolean): Markup | '' {
  if (isExerciseDone(row)) {
    return markup`<span class="workout_item_done ion-checkmark" role="img" aria-label="${text('buttons_done')}"></span>`;
  }
  const done = getProtocolInstance(row.protocol) - 1;
  if (done > 0) {
    return markup`<span class="workout_item_begun" style="--done: ${done / row.tot_inst}" role="img" aria-label="${done}/${row.tot_inst}">${done}</span>`;
  }
  return is_next
    ? markup`<span class="workout_item_next ion-chevron-right" role="img" aria-label="${text('timer_next_up')}"></span>`
    : '';
}

function setsLine({ protocol, tot_inst, protocol_type, ex_ord }: Exercise_Info): Markup | '' {
  if (tot_inst === 0) return '';
  const summary = create_protocol_form(protocol, ex_ord, 1, tot_inst, protocol_type, 'ex_list', 1);
  return markup`${getSetString(tot_inst)}${summary}`;
}

/** Marks the name of a row that says something of the exercise's sets below it. */
function getIfNameHasSubtext(tot_inst: number): string {
  return tot_inst > 0 && protocol_in_ex_list ? 'name_with_subtext' : '';
}

const opensSomething = (kind: string) => /add_exercise_list_item|missed_workout_list_item/.test(kind);

/** Does what a row stands for; false keeps it from being selected. */
function tapRow(list: List, touch: RowTouch): boolean {
  const { record } = touch;
  list.setDisabled(true);
  after(rest_after_tap, () => find('training_menu')?.setDisabled(false));
  const kind: string = record.get('ex_phase_class');
  if (kind.includes('add_exercise_list_item')) {
    QVApp.exercises.selectAddExerciseListItem();
    return false;
  }
  if (kind.includes('missed_workout_list_item')) {
    if (QVApp.timers.exercise_timer_running) QVApp.ui.showTimerBlockedMessage();
    else missedWorkoutPrompt();
    return false;
  }
  if (kind.includes('recovery_list_item')) return openPreWorkoutCheck('recovery', true);
  if (kind.includes('fit_test_list_item')) return openPreWorkoutCheck('fit_tests', true);
  if (kind.includes('postworkout_list_item')) return openPostWorkoutCheck(true);
  QVApp.timers.hideCheckIn();
  switchTrainingCarouselLocation(exerciseOf(touch).get('ex_ord'), 'menu');
  QVApp.net.storeSQMData('exercise_list', 'select_exercise', undefined, true);
  return true;
}

/** While the list walks to another plan, a row stands for the exercise that it shows already. */
function exerciseOf({ row, record }: RowTouch): RowTouch['record'] {
  if (record.store) return record;
  const ex_id = row.querySelector('.workout_item')?.getAttribute('ex_id');
  return menuStore()?.find('ex_id', ex_id) ?? record;
}

function afterRedraw(): void {
  noteMenuDrawn();
  change(note({ toggle_location_running: false }));
  selectCurrentListItem();
  if (!ex_list_visualization) return;
  if (QVApp.bodymaps.are_maps_loaded) after(1, fillVisualizations);
  else whenIdle(() => QVApp.bodymaps.loadMaps().then(fillVisualizations));
}

function fillVisualizations(): void {
  const list = find('training_menu');
  menuStore()?.each(row => {
    const room = list?.query(`[ex_index="${row.get('ex_index')}"] > .exercise_visualizations:empty`);
    if (room) room.outerHTML = getExerciseVisualizations(row.data()).text;
    QVApp.exercises.setExerciseImpactItems(row.data(), `training_menu${row.get('ex_ord')}`);
  });
}
