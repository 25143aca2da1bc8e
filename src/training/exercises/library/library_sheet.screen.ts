import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { standIn } from '../../../../tests/neighbours';
import { openTrainingWith } from '../../../../tests/plan_stand_ins';
import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { findStore } from '../../../platform/data';
import { find, List } from '../../../platform/screen';
import { readStored, removeStored, writeStored } from '../../../platform/storage';
import { storeFirstLists } from '../../../shell/first_lists';
import type { ExerciseInfo } from '../../session/exercises';
import { addExercise } from './add_exercise';
import { loadLibrary, noteAsRecent } from './library';
import { showMatches } from './library_filters';
import { libraryStore } from './library_store';
import '../../../platform/phone';

/**
 * One spy serves all tests, so its calls are cleared before each of them.
 */
const sendAddedExercise = vi.fn();
const server = () => ({ ok: false, status: 0, text: '' });

beforeEach(async () => {
  sendAddedExercise.mockClear();
  // Has to be stored before the library loads, which is when the labels are worked out. Only 148
  // matches an ex_id; with fewer than 50 listed exercises the list counts as the user's own, so
  // 148 is labelled recent whatever its rank. The key "no id" matches nothing.
  writeStored('frequent_added_exercises', '{"148":"1","no id":0}');
  openTrainingWith(server);
  // Another tab has just added one.
  standIn({ changes: { sendAddedExercise, numbersAdded: () => [4] } });
  // A new store is empty, so loadLibrary fills it again instead of returning at once, and labels
  // set by an earlier test are gone.
  QVApp.exercises.createLibraryStore();
  QVApp.exercises.openLibrary();
  await vi.waitFor(() => expect(names().length).toBeGreaterThan(300));
});

/**
 * Looked up at each call, since the sheet with its list is opened anew for each test and may not
 * be there yet while the setup waits.
 */
const list = () => find('search_list', List)!;
const names = () => list()?.rowElements.map((_, row) => list().recordAt(row)!.get('ex_name') as string) ?? [];
const groups = () => [...list().element.querySelectorAll('.q-group-header')].map(each => each.textContent);
const tap = (id: string) => find(id)!.element.click();
const choose = (name: string) =>
  find('subnav_selection_panel_list', List)!
    .rowElements.find(row => row.textContent!.includes(name))!
    .click();

test('what is added often comes first; a search keeps to the chosen muscle until all are shown again', async () => {
  expect([names()[0], groups()]).toEqual(['Push-Up', ['basic_words_recent', 'basic_words_all']]);
  const all = names().length;

  tap('filter_muscles');
  choose('biceps');
  const for_biceps = names().length;
  expect(for_biceps).toBeLessThan(all / 2);
  expect(find('filter_muscles')!.element.textContent).toContain('muscle_group_name_biceps');

  // A user who looks at the types alone still has the muscle.
  tap('filter_ex_type');
  // The second tap closes the types again without a choice. Opening and closing never touch the
  // filter, so the muscle's tab stays pressed.
  tap('filter_ex_type');
  expect(find('filter_muscles')!.element.ariaPressed).toBe('true');

  // The search starts only after a pause in typing, so the result has to be waited for.
  await userEvent.type(find('add_ex_search')!.query('input')!, 'row');
  await vi.waitFor(() => expect(names().length).toBeLessThan(for_biceps));
  expect(names().every(name => /row/i.test(name))).toBe(true);
  // Typed behind what is there already, which makes the search "rowxyz".
  await userEvent.type(find('add_ex_search')!.query('input')!, 'xyz');
  await vi.waitFor(() => expect(list().query('.q-empty-text')?.textContent).toBe('edit_ex_add_search_none'));

  // Nothing to wait for here: this button empties the field and lifts the filter at once, without
  // the pause of a search.
  tap('filter_all_exercises');
  expect([names().length, find('add_ex_search')!.query<HTMLInputElement>('input')!.value]).toEqual([all, '']);
});

test('a search that is faster than the library finds its hits once that is here', async () => {
  libraryStore()!.replaceAll();
  showMatches(['plank']);
  // The names are read before loadLibrary is called, while the store is still empty. The filter
  // set by showMatches stays on the store and applies to the records that arrive later.
  expect([names(), await loadLibrary()]).toEqual([[], true]);
  expect(names()).toContain('Side Plank');
  expect(names().every(name => /plank/i.test(name))).toBe(true);
});

test('words that begin as was typed come first in each group', () => {
  noteAsRecent(libraryStore()!.find('ex_name', 'Glute Kickback')!);
  showMatches(['back']);
  // In "Kickback" the typed word stands only inside another one, so Dumbbell Kickback comes last.
  // Glute Kickback leads merely because its group, the recent ones, precedes the other.
  expect([groups().length, names().slice(0, 3), names().at(-1)]).toEqual([
    2,
    ['Glute Kickback', 'Neck Hold, Front and Back', 'Back Extension'],
    'Dumbbell Kickback',
  ]);
});

test('a tap beside the open choices closes them and adds nothing', () => {
  tap('filter_ex_type');
  // The row's handler still finds the panel open and refuses the choice; the sheet's own tap
  // handler is what closes the panel.
  list().rowElements[0]!.click();
  expect(find('subnav_selection_panel')).toBeUndefined();
  expect(list().selected).toEqual([]);
  expect(sendAddedExercise).not.toHaveBeenCalled();
});

test('the first tap adds one exercise to an empty day, with an empty set to fill in', () => {
  // Both rows are fetched beforehand, as the first tap takes the sheet away; the second tap must
  // then have no effect.
  const [first, second] = list().rowElements;
  findStore<{ protocol_type: string; measurement_name: string }>('protocol_formats')!.add([
    { protocol_type: 'set_rep_bw', measurement_name: 'reps' },
    { protocol_type: 'set_rep_bw', measurement_name: 'sets' },
  ]);
  first!.click();
  second!.click();
  const day = findStore<ExerciseInfo>('exercises_store')!;
  expect(day.records().map(each => each.data())).toMatchObject([
    { ex_id: 148, ex_ord: 5, ex_index: 0, ex_phase_class: 'added_exercises', modified_by_user: 4 },
  ]);
  const sets = { 1: { recorded: '0', reps: '' } };
  expect(day.at(0)!.get('protocol')).toEqual(sets);
  // Comparing the whole list of calls also proves that the second tap has sent nothing.
  expect(sendAddedExercise.mock.calls).toEqual([
    [
      {
        ex_id: 148,
        ex_name: 'Push-Up',
        ex_ord: 5,
        ex_type: 'power',
        date_holder: viewed_day,
        protocol_type: 'set_rep_bw',
        protocol: sets,
        modified_by_user: 4,
        search_term: '',
      },
    ],
  ]);
  // No waiting is needed, because the sheet is set to hide without motion.
  expect([find('ex_add_sheet'), readStored('exercises_store_length')]).toEqual([undefined, '1']);
});

test('an exercise for both sides is added as such, also while there is no server', () => {
  addExercise(libraryStore()!.find('ex_name', 'Side Plank')!, '');
  expect(findStore<ExerciseInfo>('exercises_store')!.at(0)!.get('two_sided')).toBe(1);
});

test('the recent exercises are those that the user has added, also a popular one, and no others', async () => {
  const labelled = () =>
    libraryStore()!
      .records()
      .filter(each => each.get('popular') === 'recent')
      .map(each => each.get('ex_id'));
  // Loading into a filled store would return early and keep the old labels. The entries themselves
  // are read once and kept, and a label goes on a copy, so it can't leak into the next load.
  const reload = () => {
    QVApp.exercises.createLibraryStore();
    return loadLibrary();
  };
  // The setup's own list has to go first, or 148 would be labelled here as well.
  removeStored('frequent_added_exercises');
  storeFirstLists();
  await reload();
  expect(labelled()).toEqual([]);
  noteAsRecent(libraryStore()!.find('ex_id', 284)!);
  expect(labelled()).toEqual([284]);
  // This time the label comes from storage, where noteAsRecent has put the rank 200 for 284. That
  // differs from the exercise's own exercise_add_importance, which marks it as added by hand.
  await reload();
  expect(labelled()).toEqual([284]);
});
