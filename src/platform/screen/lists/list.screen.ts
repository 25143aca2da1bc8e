/*
 * Shows lists in a real browser and checks how they follow their store, take taps and keys, and
 * keep selection, focus and scroll position when drawn anew. `showList` names its store by the id
 * 'exercises', so `makeStore` has to run before it, even where a test has no use for the store
 * itself. Each record has its name as its id, so the ids expected below read as names.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { createStore, defineRecord, type Store } from '../../data';
import { markup, trusted } from '../../markup';
import { create, List, viewport } from '../index';
import { LongList } from './long_list';

interface Exercise {
  name: string;
  phase: string;
}

function makeStore(...names: string[]): Store<Exercise> {
  defineRecord<Exercise>('Exercise', { fields: { name: 'text', phase: 'text' } });
  return createStore<Exercise>({ id: 'exercises', record: 'Exercise', records: names.map(named) });
}

/**
 * Names before 'm' in the alphabet are warm-ups: 'lunge' and 'jump' are, 'plank', 'press', 'rest'
 * and 'squat' are not.
 */
const named = (name: string) => ({ id: name, name, phase: name < 'm' ? 'Warm-up' : 'Main' });

/**
 * The settings of a test come last and so win over the store and template given here.
 */
function showList(settings: List['settings'] = {}): List {
  return viewport.add(
    create(List, { store: 'exercises', template: record => markup`${record.get('name')}`, ...settings }),
  );
}

const texts = (list: List) => list.rowElements.map(row => row.textContent);

test('a list follows its store, and once per call', () => {
  const store = makeStore('lunge', 'squat');
  const redraw = vi.fn();
  const list = showList({ listeners: { redraw } });
  // The brackets must come out as text. Taken for a tag, `<lunge>` would be missing from the row's
  // text.
  store.at(0)!.set('name', 'deep <lunge>');
  expect([texts(list), redraw.mock.calls.length]).toEqual([['deep <lunge>', 'squat'], 1]);
  store.add([named('plank'), named('rest')]);
  store.removeAt(0);
  // Two records added in one call make one redraw: with the change of name before and the removal
  // after, that is 3.
  expect([texts(list), redraw.mock.calls.length]).toEqual([['squat', 'plank', 'rest'], 3]);
});

test('in a long list only the rows near the screen are filled; all else is as if all were', async () => {
  const store = makeStore(...Array.from({ length: 350 }, (_, place) => `squat ${place}`));
  const template = vi.fn(record => markup`${record.get('name')}`);
  const list = viewport.add(create(LongList, { store, template, height: 520, row_height: 52 }));
  // Every row has its element and its height from the start, filled or not: 350 rows of 52 px are
  // 18200 px, of which 520 are in view, so 17680 remain to scroll.
  expect([list.rowElements.length, list.greatestOffset.top]).toEqual([350, 350 * 52 - 520]);
  // Row 9 reaches from 468 to 520 px and is the last in view, so it must be filled at once.
  expect(list.rowElements[9]!.textContent).toBe('squat 9');
  // Leaves time for rows that are filled later, so that the count below covers them as well.
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(template.mock.calls.length).toBeLessThan(60);

  // Row 300 begins at 15600 px, far out of view. What happens to it there must show once it is
  // scrolled to.
  list.select(300);
  store.at(300)!.set('name', 'front squat');
  list.scrollTo({ top: 300 * 52 });
  await vi.waitFor(() => expect(list.rowElements[300]!.textContent).toBe('front squat'));
  expect(list.rowElements[300]!.classList).toContain('q-selected');
  // This time the row is in view and already filled, so it must be filled again.
  store.at(300)!.set('name', 'squat');
  await vi.waitFor(() => expect(list.rowElements[300]!.textContent).toBe('squat'));
});

test('a list that draws nothing by itself keeps its old rows until it is refreshed', () => {
  const store = makeStore('lunge');
  const list = showList({ redraw_on_refresh_only: true });
  store.replaceAll([named('squat')]);
  expect(texts(list)).toEqual(['lunge']);
  // An explicit refresh draws even while the list is hidden.
  list.hide();
  list.refresh();
  expect(texts(list)).toEqual(['squat']);
});

test('a tap tells first, then selects; a refusal, a selected row and a disabled list select nothing', () => {
  makeStore('lunge', 'squat', 'rest');
  const told: string[] = [];
  const list = showList({
    listeners: {
      rowtap(list: List, { place, record, target }) {
        // Notes whether the row is selected at the moment of the tap: false at first, since
        // selecting comes after this listener, and true at the second tap. The target is the `b`
        // inside the row, not the row.
        told.push(`tap ${place} ${target.tagName} ${list.isSelected(record)}`);
        // False refuses the selection, here for 'rest' alone.
        return place !== 2;
      },
      select: (_, record) => void told.push(`select ${record.get('name')}`),
    },
    template: record => markup`<b>${record.get('name')}</b>`,
  });
  const tap = (place: number) => list.rowElements[place]!.querySelector('b')!.click();
  tap(1);
  tap(1);
  tap(2);
  list.setDisabled(true);
  tap(0);
  // The first tap leaves two entries; the second finds the row selected and leaves one; the
  // refused tap leaves one, and the tap on the disabled list none.
  expect(told).toEqual(['tap 1 B false', 'select squat', 'tap 1 B true', 'tap 2 B false']);
  expect(list.selected.map(record => record.id)).toEqual(['squat']);
});

test('selection and scroll position survive a redraw, and a header stands before each group', () => {
  const store = makeStore('lunge', 'jump', 'squat');
  // Rows of 80 px in a list of 100 px leave enough to scroll by 60.
  const list = showList({
    height: 100,
    keep_scroll: true,
    groupText: record => trusted(`<i>${record.get('phase')}</i>`),
    template: () => trusted('<div style="height: 80px"></div>'),
  });
  list.select(1);
  list.scrollTo({ top: 60 });
  store.add(named('press'));
  expect([list.selected[0]?.id, list.scrollOffset.top]).toEqual(['jump', 60]);
  const headers = [...list.element.querySelectorAll('.q-group-header')];
  // Four rows have two headers, since neighbours of the same phase share one. The order of the
  // store puts both warm-ups first.
  expect(headers.map(header => header.innerHTML)).toEqual(['<i>Warm-up</i>', '<i>Main</i>']);
  // Place 1 is 'jump', the selected record, which takes the selection with it when it goes.
  store.remove(store.at(1)!);
  expect(list.selected).toEqual([]);
});

test('where each tap toggles a row, several are selected', () => {
  makeStore('lunge', 'jump', 'squat');
  const deselect = vi.fn();
  const list = showList({ selection: 'many', listeners: { deselect } });
  // 'lunge' is selected, then 'squat', then 'lunge' is tapped again and let go: one `deselect`,
  // and 'squat' is left.
  for (const place of [0, 2, 0]) list.rowElements[place]!.click();
  expect(list.selected.map(record => record.id)).toEqual(['squat']);
  expect(deselect).toHaveBeenCalledTimes(1);
});

test('the keyboard comes to the selected row, goes on from there, and stays through a redraw', async () => {
  const store = makeStore('lunge', 'jump', 'squat');
  const list = showList();
  list.select(1);
  const focused = () => document.activeElement?.textContent;
  await userEvent.keyboard('{Tab}');
  expect(focused()).toBe('jump');
  // The arrow moves only the focus, to 'squat'. The record added next causes a redraw, which must
  // not lose it.
  await userEvent.keyboard('{ArrowDown}');
  store.add([named('press')]);
  expect(focused()).toBe('squat');
  await userEvent.keyboard('{Home}{Enter}');
  expect(list.selected.map(record => record.id)).toEqual(['lunge']);
  // The whole list is a single stop for the tab key, so one press leads from the first row past
  // all others and out.
  await userEvent.keyboard('{Tab}');
  expect(list.element.contains(document.activeElement)).toBe(false);
});

test('a key that is held chooses a row once', async () => {
  makeStore('lunge', 'squat');
  const list = showList({ selection: 'many' });
  // `>2/` sends two key presses before the key is let go, as when it is held. Since each choice
  // toggles a row here, counting the second would deselect it again.
  await userEvent.keyboard('{Tab}{Enter>2/}{ArrowDown}[Space>2/]');
  expect(list.selected.map(record => record.id)).toEqual(['lunge', 'squat']);
});

test('a list tells of its own scrolling, not of what scrolls inside its rows', async () => {
  makeStore('lunge', 'squat');
  const [scroll, scrollend] = [vi.fn(), vi.fn()];
  const list = showList({
    height: 100,
    listeners: { scroll, scrollend },
    // The box inside each row scrolls by itself. Two rows of 90 px in 100 px leave the list 80 px
    // of its own to scroll.
    template: () =>
      trusted('<div class="inner" style="height: 90px; overflow: auto"><p style="height: 300px">'),
  });
  list.element.querySelector('.inner')!.scrollTop = 50;
  // Gives events of the inner box time to arrive before it is said that none did.
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(scroll).not.toHaveBeenCalled();
  list.scrollTo({ top: 60 });
  await vi.waitFor(() => expect(scrollend).toHaveBeenCalledTimes(1));
  expect(scroll).toHaveBeenCalled();
});
