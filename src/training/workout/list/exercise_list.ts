/*
 * Describes the list for the viewed day and draws its rows from the records of the menu store.
 * What rowOf makes of a record, an exercise, a check or an action, decides its group header, its
 * markup and what a tap does. A tap on an exercise brings its card in front, one on a check leads
 * to that check, and an action opens the library or a question. After a redraw the list slides if
 * the day has changed, selects its current row again and leaves slower work, such as keeping the
 * list and filling in pictures, for later.
 */
import { current_day, viewed_day } from '../../../common/days';
import { flags } from '../../../common/device/flags';
import { exercisePicture } from '../../../common/server/media';
import { nextExercise } from '../../session/day';
import type { ExerciseInfo, Phase } from '../../session/exercises';
import { isExerciseDone, nextSet } from '../../session/sets';
import './exercise_list.css';
import { QVApp } from '../../../app';
import type { DataRecord } from '../../../platform/data';
import { whenIdle } from '../../../platform/idle';
import { type Markup, markup } from '../../../platform/markup';
import type { Description, List, RowTouch } from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { hasText, text } from '../../../res';
import { isCheckAnswered } from '../../session/kept';
import { change, session } from '../../session/session';
import { note } from '../../session/steps';
import { goToCheck } from '../check_views';
import { bringExerciseInFront } from '../exercise_cards';
import { stayOnCard } from '../sets/set_finishing';
import { listText } from '../sets/set_form';
import { turnToDay } from './day_turn';
import { countOfSets, rowMargins } from './list_row_parts';
import { isListInSight, noteMenuDrawn } from './menu_rows';
import { selectCurrentListItem } from './menu_selection';
import { pressed_row, pressLibraryRow } from './pressed_row';
import { actions, checks, menuStore, rowOf } from './rows';
import { keepSeenList } from './seen_list';

const rest_after_tap = 1000;

/** The list of what the viewed day holds. */
export function exerciseList(): Description {
  return {
    type: 'list',
    opens: true,
    id: 'training_menu',
    spoken_name: text('basic_words_workout'),
    cls: 'training_menu',
    store: 'exercises_store_menu',
    redraw_on_refresh_only: true,
    keep_scroll: true,
    disabled_class: 'resting',
    template: drawRow,
    groupText: groupHeader,
    listeners: {
      // Action rows alone are marked as pressed, already at the touch; the tap that follows does
      // the work.
      rowtouch: (_, { record, row }: RowTouch) => {
        if (rowOf(record).kind === 'action') pressLibraryRow(row);
      },
      rowtap: tapRow,
      // The imported binding is read anew at each attempt, so selecting is refused just as long as
      // a row counts as pressed.
      beforeselect: () => !pressed_row,
      redraw: afterRedraw,
    },
  };
}

/**
 * The record type asks for an icon for each phase: a phase added to the type won't compile until
 * it has one here.
 */
const phase_icons: Readonly<Record<Phase, string>> = {
  warm_up: 'ion-flame',
  main_workout: 'qv-icon-dumbbell-full',
  cool_down: 'qv-icon-yoga',
  added_exercises: 'ion-ios-plus',
};

/** The header of a row's group; what can be done besides has none. */
function groupHeader(record: DataRecord<ExerciseInfo>): Markup | '' {
  const row = rowOf(record);
  if (row.kind === 'action') return '';
  if (row.kind === 'check') {
    return header('workout_calibration', ['ion-wrench'], text('workout_calibration_group_header'));
  }
  const { ex_phase, ex_phase_class } = record.data();
  const icon = phase_icons[ex_phase_class];
  // Intervals concern the main workout alone, so the day's preference isn't even asked for with
  // other phases, which keep their own title and single icon.
  if (ex_phase_class !== 'main_workout' || !QVApp.exercises.isHiitToday())
    return header(ex_phase_class, [icon], ex_phase);
  const key = 'settings_option_cardio_type_hiit';
  // Most translations have no such text, and trainers say it like this everywhere.
  return header(ex_phase_class, [icon, 'ion-stopwatch'], hasText(key) ? text(key) : 'HIIT');
}

/** The icons show only for users who train in high intensity intervals. */
function header(group: string, icons: readonly string[], title: string): Markup {
  return markup`${icons.map(icon => markup`<span class="phase_icon ${icon}" aria-hidden="true"></span>`)}<span class="${group}_header">${title}</span>`;
}

function drawRow(record: DataRecord<ExerciseInfo>): Markup {
  const row = rowOf(record);
  const margins = rowMargins(record);
  if (row.kind === 'exercise') return exerciseRow(record.data(), margins);
  const { name, icon, cls } = row.kind === 'check' ? checks[row.check] : actions[row.action];
  // An action has no state of being done, so it is drawn as uncompleted whatever the day holds.
  const is_done = row.kind === 'check' && isCheckAnswered(row.check);
  return markup`<div class="in_row workout_item ${lookOf(is_done)} ${cls}" style="${margins}"><span class="workout_item_icon ${icon}" aria-hidden="true"></span><div class="workout_item_name">${text(name)}</div>${is_done && doneMark()}</div>`;
}

const lookOf = (is_done: boolean) => (is_done ? 'completed_exercise' : 'uncompleted_exercise');

function doneMark(): Markup {
  return markup`<span class="disc workout_item_done ion-checkmark" role="img" aria-label="${text('basic_words_done_completed')}"></span>`;
}

function exerciseRow(row: ExerciseInfo, margins: string): Markup {
  // Only today has a next exercise to point at; on another viewed day no row gets the mark or its
  // arrow.
  const is_next = viewed_day === current_day && nextExercise()?.ex_ord === row.ex_ord;
  const { ex_phase_class: phase } = row;
  // The ex_id attribute is more than decoration: shownRecord reads it back from the drawn row when
  // a tap brings a record without a store.
  return markup`<div class="in_row workout_item ${lookOf(isExerciseDone(row))} ${is_next && 'next_exercise'} ${phase}" ex_index="${row.ex_index}" ex_id="${row.ex_id}" group_id="${phase}" style="${margins}"><img class="workout_item_picture" src="${exercisePicture(row.ex_id)}" alt="" decoding="async"><div class="workout_item_name ${nameClass(row.tot_inst)}">${row.ex_name}<div class="sub_text list_item_subtext">${setsLine(row)}</div></div>${picturesOf(row)}${progressMark(row, is_next)}</div>`;
}

/** What the exercise does to the body, or the room for it. */
function picturesOf(row: ExerciseInfo): Markup | false {
  const pictures = QVApp.exercises.rowPictures(row);
  return flags.ex_list_visualization && markup`<div class="exercise_visualizations">${pictures}</div>`;
}

/** A check mark for what is done, how far the user is with what was begun, and an arrow at what comes next. */
function progressMark(row: ExerciseInfo, is_next: boolean): Markup | '' {
  if (isExerciseDone(row)) return doneMark();
  // The sets before the next open one count as done. If the third of four is next, done is 2, the
  // disc shows 2 and --done is 2 / 4 = 0.5. A finished exercise has already returned above, so
  // this is about begun ones only.
  const done = nextSet(row.protocol) - 1;
  if (done > 0) {
    const spoken = `${done}${text('ex_main_set_counter_2')}${countOfSets(row.tot_inst)}`;
    return markup`<span class="disc workout_item_begun" style="--done: ${done / row.tot_inst}" role="img" aria-label="${spoken}">${done}</span>`;
  }
  return is_next
    ? markup`<span class="disc workout_item_next ion-chevron-right" role="img" aria-label="${text('timer_next_up')}"></span>`
    : '';
}

function setsLine({ protocol, tot_inst, protocol_type, each_hand }: ExerciseInfo): Markup | '' {
  if (tot_inst === 0) return '';
  // The number of sets stands here whatever the flag says; the flag only adds what the sets
  // consist of.
  return markup`${countOfSets(tot_inst)}${flags.protocol_in_ex_list && listText(protocol, protocol_type, each_hand)}`;
}

/** Marks the name of a row that says something of the exercise's sets below it. */
function nameClass(tot_inst: number): string {
  return tot_inst > 0 && flags.protocol_in_ex_list ? 'name_with_subtext' : '';
}

/** Does what a row stands for; false keeps it from being selected. */
function tapRow(list: List, touch: RowTouch): boolean {
  // This comes before the branches, so the list rests after a tap on whatever kind of row, and a
  // quick second tap doesn't start a second action.
  list.disableFor(rest_after_tap);
  const row = rowOf(shownRecord(touch));
  if (row.kind === 'check') return goToCheck(row.check);
  if (row.kind === 'exercise') {
    QVApp.checks.hideCheck();
    stayOnCard();
    // With "menu" as the source a phone also moves on from the list to the cards after a short
    // delay, unless it has left the list by then.
    bringExerciseInFront(row.ex_ord, 'menu');
    QVApp.net.reportUsage('exercise_list', 'select_exercise', undefined, true);
    return true;
  }
  // The library opens even while a set is being timed. The other actions ask about the workout as
  // a whole, so a running performance countdown holds them back and the user is told of it
  // instead.
  if (row.action === 'add_exercise') QVApp.exercises.openLibrary();
  else if (session.set?.countdown?.timer.type === 'performance') QVApp.ui.tellTimerIsRunning();
  else {
    QVApp.ui.openLate(
      () => import('./missed_workout'),
      missed => (row.action === 'missed_workout' ? missed.askWhetherMissed() : missed.askWhetherToLeaveOut()),
    );
  }
  // Actions lead away from the list without becoming its current row, so the selection stays where
  // it was.
  return false;
}

/** While the list walks to another plan, a row stands for the exercise that it shows already. */
function shownRecord({ row, record }: RowTouch): RowTouch['record'] {
  // A record that still belongs to a store is current. Otherwise the exercise is looked up by the
  // id in the drawn row, and the record that came with the touch is the last resort if the store
  // has no match.
  if (record.store) return record;
  const ex_id = row.querySelector('.workout_item')?.getAttribute('ex_id');
  return menuStore()?.find('ex_id', ex_id) ?? record;
}

function afterRedraw(list: List): void {
  noteMenuDrawn();
  const is_filled = (menuStore()?.count() ?? 0) > 0;
  // An empty list must not reach turnToDay, which notes the day as drawn: the slide would be used
  // up before there are rows to show, and the filled list would then appear without it.
  const has_turned = is_filled && turnToDay(list, isListInSight());
  change(note({ toggle_location_running: false }));
  selectCurrentListItem();
  // Keeping the list can wait, so it doesn't hold up the drawing.
  whenIdle(keepSeenList);
  if (!flags.ex_list_visualization || !is_filled) return;
  // Set on a redraw that slides in another day and taken off by the next one that doesn't.
  list.toggleClass('pictures_awaited', has_turned);
  // The rows themselves come first.
  requestAnimationFrame(() => after(0, QVApp.exercises.fillRows));
}
