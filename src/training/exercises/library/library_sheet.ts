/*
 * Builds the full-screen sheet in which the user finds an exercise and adds it to the day. Opening
 * it fills the shared store all_exercises, which the list displays; typing and the filter buttons
 * only narrow that store, and the list follows. A tap on a row closes the sheet and hands the
 * record to addExercise. The store must have been created beforehand and outlives the sheet, so
 * closing lifts the narrowing again.
 */
import './library_sheet.css';
import { QVApp } from '../../../app';
import { current_lang } from '../../../common/device';
import { emptyMessage, reloadButton } from '../../../common/screen/empty_message';
import { sayFound } from '../../../common/screen/found_words';
import * as stored from '../../../common/stored';
import { secondary_languages_supported } from '../../../platform/languages';
import { type Markup, markup, richText } from '../../../platform/markup';
import {
  type AnyRecord,
  type Component,
  type Description,
  find,
  type RowTouch,
  type Touch,
  the,
} from '../../../platform/screen';
import { SearchField } from '../../../platform/screen/fields/search_field';
import type { TextField } from '../../../platform/screen/fields/text_field';
import { LongList } from '../../../platform/screen/lists/long_list';
import { after, RestartableTask } from '../../../platform/tasks';
import { text } from '../../../res';
import { addExercise } from './add_exercise';
import { exerciseChoice } from './exercise_choice';
import { searchWords } from './exercise_search';
import { loadLibrary } from './library';
import { areChoicesOpen, closeChoices, filterButtons, showMatches } from './library_filters';
import { type LibraryExercise, libraryStore } from './library_store';

/** So long after the last key, in ms, the search begins. */
const typing_pause = 500;

/** All exercises that can be added to the day, to be searched and filtered. */
export function librarySheet(): Description {
  // Where music plays, the bar above all sheets has its place here too, and with it another way back.
  const has_bar = stored.music_enabled.isOn();
  // The bar brings the title and a way back, so the spoken name and the cancel button are there
  // only without it.
  return {
    type: 'sheet.fullscreen',
    id: 'ex_add_sheet',
    cls: 'exercise_library',
    spoken_name: has_bar ? undefined : text('workout_add_exercise'),
    hidden: false,
    hide_motion: false,
    items: [
      has_bar && QVApp.ui.sheetBar('ex_add_sheet', richText('workout_add_exercise')),
      secondary_languages_supported.has(current_lang) && filterButtons(),
      searchBar(!has_bar),
      libraryList(),
    ],
    listeners: { initialize: opened, destroy: closed, tap: tapBeside },
  };
}

function opened(): void {
  QVApp.workout.markPageInFront();
  void fillList();
  QVApp.net.reportUsage('add_exercise', 'show');
}

const outlines = markup`<div class="exercises_to_come"></div>`;

/**
 * The empty list passes through up to three contents: outlines while loading, then either the
 * words for a search without hits or the connection message with a button to try again. A full
 * store makes loadLibrary answer true straight away.
 */
async function fillList(): Promise<void> {
  showInstead(outlines);
  if (await loadLibrary())
    return showInstead(emptyMessage('ion-android-search', richText('edit_ex_add_search_none')));
  const message = emptyMessage('qv-icon-no-wifi', richText('dialogs_no_internet_connection'));
  showInstead(markup`${message}${reloadButton()}`);
}

/** What stands in the list where there are no exercises. */
function showInstead(content: Markup): void {
  // The sheet may have been closed while the library was loading.
  const list = find('search_list', LongList);
  if (!list) return;
  // Set even when rows are there, since a later search may empty the list; only a list without
  // rows has to be drawn again now.
  list.settings.empty_text = content;
  if (list.rowElements.length === 0) list.refresh();
}

/**
 * Hears taps anywhere in the sheet. Those on the filter buttons are left out because these open
 * and close the choices themselves; closing here too would undo or reverse what they do.
 */
function tapBeside(_: Component, { target }: Touch): void {
  if (target.closest('.q-again')) void fillList();
  if (!target.closest('#search_filters')) closeChoices();
}

function closed(): void {
  QVApp.workout.markPageInFront();
  closeChoices();
  // Without this the next opening would still show the last search, as loadLibrary leaves a filled
  // store untouched.
  libraryStore()?.filter();
  // It has waited for the sheet to close.
  if (QVApp.health.are_days_held_back) after(1000, () => QVApp.health.sendHealthDays());
}

function searchBar(has_cancel: boolean): Description {
  return {
    cls: 'search_bar library_search',
    layout: 'horizontal',
    align: 'center',
    items: [
      {
        type: SearchField,
        id: 'add_ex_search',
        placeholder: text('edit_ex_add_search'),
        flex: 1,
        listeners: {
          // Each key starts the wait anew, so a word typed quickly is searched for once and not
          // letter by letter.
          keyup: () => search_exercise.start(typing_pause),
          // The button that empties it has no key.
          change: (_, value: string) => {
            // Only an emptied field is handled here, and without a pause; other changes are left
            // to keyup.
            if (!value) search_exercise.start(0);
          },
          action: (field: TextField) => field.query('input')?.blur(),
        },
      },
      has_cancel && {
        type: 'button.ripple',
        id: 'back_to_trainmain',
        text: richText('shell_dialog_cancel'),
        handler: () => the('ex_add_sheet').hide(),
      },
    ],
  };
}

/**
 * The field is read when the task runs, not when it is started, so the latest text counts. If the
 * sheet has closed meanwhile, an empty text stands in for it. Where searchWords gives nothing to
 * search by, the list stays as it is.
 */
const search_exercise = new RestartableTask(() => {
  const words = searchWords(find('add_ex_search', SearchField)?.getValue() ?? '');
  if (!words) return;
  showMatches(words);
  find('search_list', LongList)?.letNewRowsBeSeen();
  sayFound('search_list', libraryStore()?.count() ?? 0, 'edit_ex_add_search_none');
});

function libraryList(): Description {
  return {
    type: LongList,
    opens: true,
    id: 'search_list',
    spoken_name: text('workout_add_exercise'),
    flex: 1,
    store: 'all_exercises',
    row_height: 72,
    template: record => exerciseChoice(record.data()),
    // The value of popular completes the key: recent gives basic_words_recent, all gives
    // basic_words_all.
    groupText: record => text(`basic_words_${record.get('popular') as LibraryExercise['popular']}`),
    listeners: { rowtap: (list: LongList, { record }: RowTouch) => chooseExercise(list, record) },
  };
}

/**
 * Gives back false when the tap isn't a choice, so that the row stays unmarked; closing the
 * choices is left to tapBeside, which needs the same tap.
 */
function chooseExercise(list: LongList, exercise: AnyRecord): boolean {
  // This tap was meant to close them, and marks no row.
  if (areChoicesOpen()) return false;
  // Read before the sheet is hidden, because the field goes with it.
  const typed = find('add_ex_search', SearchField)?.getValue() ?? '';
  // Out of the way first, so that the keypad of the new exercise finds its place.
  list.setDisabled(true);
  the('ex_add_sheet').hide();
  addExercise(exercise, typed);
  return true;
}
