/*
 * Drives the app's screens with taps whose finger-down times are passed in, and checks whether
 * each acts on what the finger met, on nothing, or once instead of twice. A test puts controls
 * with spies on the viewport, usually lets the screen settle, taps, and counts calls. Since the
 * guard notes a touch at `pointerdown` and judges it at the click, several tests change the screen
 * from a `pointerup` listener, which runs between the two. Distances matter as much as times: taps
 * within 500 ms and 30 px of each other fall under the double tap rule, so tests of the other
 * rules keep out of that range.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { finger } from '../../../tests/screen_finger';
import {
  begin,
  button,
  coveredButton,
  in_real_time,
  lookAround,
  now,
  sheetWith,
  tap,
} from '../../../tests/timed_taps';
import { createStore, defineRecord } from '../data';
import { markup } from '../markup';
import { moveClock, stopClock } from '../tasks';
import { CheckBox } from './fields/check_box';
import {
  Carousel,
  Container,
  create,
  find,
  gliding,
  List,
  letBeSeen,
  Sheet,
  showAlert,
  viewport,
} from './index';

test('a double tap closes a sheet and touches nothing beneath, a later tap does', in_real_time, async () => {
  // The callback names `sheet` before this line has assigned it. That works because it runs on the
  // tap, when the assignment is done.
  const { beneath, sheet } = await coveredButton(() => sheet.hide(false));
  await tap('close', 0);
  // 200 and 350 both fall within 500 ms of the tap that closed the sheet. What that tap hit no
  // longer stands there, so `isSpent` refuses them.
  await tap('beneath', 200);
  await tap('beneath', 350);
  expect(beneath).not.toHaveBeenCalled();
  // The time runs from the tap that counted: a user who taps on and on is heard.
  await tap('beneath', 850);
  // A refused tap leaves `last_tap` as it was, so the limit is still 0 + 500, and 850 lies past
  // it.
  expect(beneath).toHaveBeenCalledTimes(1);
});

test('a phone that was busy as a sheet went hears of a finger that came down on that', async () => {
  const { beneath, sheet } = await coveredButton(() => sheet.hide(false));
  await tap('close', 0, 0.1);
  // The second finger comes down far across from the first, so that the double tap rule doesn't
  // explain the refusal: 10 ms after the sheet went, nobody can have seen what lies beneath.
  await tap('beneath', 10, 0.9);
  expect(beneath).not.toHaveBeenCalled();
  await begin();
  await tap('beneath', now(), 0.9);
  expect(beneath).toHaveBeenCalledTimes(1);
});

test('also when the sheet has slid away, and the phone has yet to take it from the screen', async () => {
  const { beneath, sheet } = await coveredButton(vi.fn());
  // Taken before the sheet starts to go and handed over after it has slid, this is the time of a
  // finger that the phone hears of late.
  const touched_at = now();
  // The clock must stop before `hide`, so that the end of the slide waits for `moveClock(100)`,
  // which matches the duration of 100.
  stopClock();
  sheet.hide({ kind: 'slide', duration: 100 });
  await lookAround();
  await tap('beneath', touched_at);
  expect(beneath).not.toHaveBeenCalled();
  moveClock(100);
  await lookAround();
  await tap('beneath', now());
  expect(beneath).toHaveBeenCalledTimes(1);
});

test('an answer counts, whatever has gone beneath the question meanwhile', async () => {
  const { sheet } = await coveredButton(vi.fn());
  const box = showAlert('Wait', 'The rest is still on.');
  await lookAround();
  // The finger comes down on the question before the sheet beneath it goes. The surprise below
  // must not spoil a tap on a box that was already in sight.
  const touched_at = performance.now();
  sheet.hide(false);
  await finger.tap(box.element.querySelector('button')!, touched_at);
  expect(box.isOpen).toBe(false);
});

test('a sheet that slides away takes no second tap', async () => {
  const close = vi.fn(() => sheet.hide({ kind: 'fade', duration: 400 }));
  const { beneath, sheet } = await coveredButton(close);
  await tap('close', 0);
  // At 300 the fade of 400 ms is still under way, so the sheet is leaving and `couldBeSeen`
  // refuses the tap. It isn't passed on to what lies beneath either.
  await tap('close', 300);
  expect(close).toHaveBeenCalledTimes(1);
  expect(beneath).not.toHaveBeenCalled();
});

test('a key that is held, or pressed again on what slides away, does once what it does', async () => {
  const add = vi.fn(() => sheet.hide({ kind: 'fade', duration: 400 }));
  const { beneath, sheet } = await coveredButton(add);
  find('close')!.element.focus();
  // The first Enter starts the fade. The second meets a control whose owner is leaving, and
  // `guardKeyDown` stops it.
  await userEvent.keyboard('{Enter}{Enter}');
  expect(add).toHaveBeenCalledTimes(1);
  await lookAround();
  find('beneath')!.element.focus();
  // Holds the key down for 20 keydowns. Those after the first have `repeat` set and are stopped,
  // which leaves one press.
  await userEvent.keyboard('{Enter>20/}');
  expect(beneath).toHaveBeenCalledTimes(1);
});

test('quick taps count on one control, also when it is drawn anew, and on its neighbour', async () => {
  const keys: string[] = [];
  const key = (id: string): object => button(id, () => keys.push(id), 'width: 40px; height: 40px');
  const row = viewport.add({ layout: 'horizontal', items: [key('one'), key('two')] });
  await lookAround();
  await begin();
  await tap('one', 0);
  await tap('one', 100, 0.9);
  // With keys 40 px wide, 0.9 across the first and 0.1 across the second lie about 8 px apart
  // where the keys adjoin. That is within 30 px, yet the tap counts, because the first key still
  // stands where it was tapped.
  await tap('two', 200, 0.1);
  // The remembered tap now holds an element that is gone. `isSame` falls back on the id, so the
  // new key passes for the old one and the next quick tap counts.
  row.destroy();
  viewport.add({ layout: 'horizontal', items: [key('one'), key('two')] });
  await tap('two', 300, 0.2);
  expect(keys).toEqual(['one', 'one', 'two', 'two']);
});

test('both of two quick taps count on a control that changes a page out of sight', async () => {
  const next = vi.fn(() => hidden.add({ id: 'first' }));
  viewport.add(button('next', next));
  // At `left: 100vw` a page fails the test `left < innerWidth` in `hasLedOn`, so a change there
  // doesn't spend the second tap.
  const hidden = viewport.add(create(Carousel, { laid_over: true, style: 'left: 100vw; height: 100vh' }));
  await tap('next', 0);
  await tap('next', 200);
  expect(next).toHaveBeenCalledTimes(2);
});

test('two quick taps on the arrow of a bar turn one page, though the arrow stays', async () => {
  viewport.add(button('arrow', () => pages.next(), 'width: 100%; height: 60px'));
  const items = ['one', 'two', 'three'].map(id => ({ id }));
  // The pages start below the 60 px of the arrow. A new page therefore doesn't contain the arrow,
  // is in sight and fills more than half the height, so `hasLedOn` spends a second tap within 500
  // ms.
  const pages = viewport.add(create(Carousel, { laid_over: true, style: 'inset: 60px 0 0', items }));
  await tap('arrow', 0);
  await tap('arrow', 200);
  expect(pages.activeIndex).toBe(1);
  await tap('arrow', 800);
  expect(pages.activeIndex).toBe(2);
});

test('a field that appears under the second tap gets no focus', async () => {
  viewport.add(
    button('open', () =>
      viewport.replaceItems([{ content: markup`<input id="field" style="width: 100%; height: 100vh">` }]),
    ),
  );
  await tap('open', 0);
  // `couldBeSeen` lets a text field through, so the refusal comes from `isSpent`: the button
  // tapped 250 ms earlier is gone. It has to happen at `mousedown`, which would give the field the
  // focus.
  await tap('field', 250);
  expect(document.activeElement).toBe(document.body);
});

test('a sheet that the user has opened takes no tap as long as it is far from its place', async () => {
  const add = vi.fn();
  const items = [button('add', add)];
  const sheet = viewport.add(create(Sheet, { full_screen: true, show_motion: false, hidden: true, items }));
  sheet.show({ kind: 'lift', duration: 10_000 });
  const [motion] = sheet.element.getAnimations();
  // Paused, the motion stands exactly where `currentTime` puts it, however long the steps of the
  // test take.
  motion!.pause();
  const tapAfter = async (time: number) => {
    motion!.currentTime = time;
    await lookAround();
    await tap('add', now(), 0.2);
  };
  await tapAfter(2000);
  expect(add).not.toHaveBeenCalled();
  // 9900 of 10 000 ms is nearly in place, which is enough; 2000 was not.
  await tapAfter(9900);
  expect(add).toHaveBeenCalledTimes(1);
});

test('nor does it when a busy phone hears of that finger once the sheet stands', async () => {
  const add = vi.fn();
  const items = [button('add', add)];
  const sheet = viewport.add(create(Sheet, { full_screen: true, show_motion: false, hidden: true, items }));
  // The narrow button keeps the opening tap at the left, away from the taps at 0.8, which might
  // otherwise count as the second of a double tap.
  viewport.add(button('open', () => sheet.show({ kind: 'lift', duration: 400 }), 'width: 40px'));
  await tap('open', now());
  const [motion] = sheet.element.getAnimations();
  const begun = now();
  await motion!.finished;
  // Sent after the motion has finished, but timed 30 ms into its 400. `is_early` goes by when the
  // finger came down, not by when the phone hears of it.
  await tap('add', begun + 30, 0.8);
  expect(add).not.toHaveBeenCalled();
  await tap('add', now(), 0.8);
  expect(add).toHaveBeenCalledTimes(1);
});

test('a busy phone hears of the next touch before the click of this one, which counts where it was', async () => {
  const one = vi.fn();
  const tile = (id: string) => button(id, one, 'width: 40px; height: 40px');
  const row = viewport.add(create(Container, { layout: 'horizontal', items: [tile('one'), tile('two')] }));
  await lookAround();
  // Something changes elsewhere by itself.
  letBeSeen(row.add(tile('three')).element);
  const { right: clientX, bottom: clientY } = document.getElementById('two')!.getBoundingClientRect();
  const touchNext = () => {
    for (const type of ['pointerdown', 'pointerup'])
      document.body.dispatchEvent(new PointerEvent(type, { clientX, clientY, bubbles: true }));
  };
  // Has to be `once`: `touchNext` sends a `pointerup` itself, which would call it again without
  // end. The newer touch it leaves behind has another pointer id, so the click must find its own
  // touch by id and not take the latest.
  window.addEventListener('pointerup', touchNext, { once: true });
  await tap('one', now());
  expect(one).toHaveBeenCalledTimes(1);
});

test('what a tap has opened takes none from a finger that came down before it was there', async () => {
  const added = vi.fn();
  const sheet = () => sheetWith(button('add', added));
  viewport.add(button('open', () => setTimeout(() => viewport.add(sheet()), 600)));
  const opened_at = now();
  await tap('open', opened_at);
  await vi.waitFor(() => expect(find('add')).toBeDefined());
  // 550 is past the 500 ms of a double tap but before the sheet comes at about 600, so the refusal
  // rests on the sheet not having been there.
  await tap('add', opened_at + 550, 0.2);
  expect(added).not.toHaveBeenCalled();
  await tap('add', now(), 0.2);
  expect(added).toHaveBeenCalledTimes(1);
});

test(
  'a user who taps once more in vain, as a slow phone brings the sheet at last, touches nothing on it',
  in_real_time,
  async () => {
    const added = vi.fn();
    const sheet = () => viewport.add(sheetWith(button('add', added)));
    viewport.add(button('open', () => setTimeout(sheet, 600)));
    await tap('open', now());
    // Looks every 5 ms, so that `came_at` is close to the true moment; a coarser wait would blur
    // the 60 ms below.
    await vi.waitFor(() => expect(find('add')).toBeDefined(), { interval: 5 });
    const came_at = now();
    await tap('add', came_at + 60);
    expect(added).not.toHaveBeenCalled();
    await tap('add', came_at + 300);
    expect(added).toHaveBeenCalledTimes(1);
  },
);

test('a tap belongs to what the finger came down on, whatever stands there when the phone hears of it', async () => {
  const taps: string[] = [];
  const tile = (id: string) => button(id, () => taps.push(id), 'width: 80px; height: 80px');
  const row = viewport.add(create(Container, { layout: 'horizontal', items: [tile('one'), tile('two')] }));
  // The new tile pushes `one` 80 px to the right, so the click arrives on `zero`. The guard stops
  // that click and sends a new one to `one`.
  window.addEventListener('pointerup', () => row.add(tile('zero'), 0), { once: true });
  await tap('one', now());
  expect(taps).toEqual(['one']);
});

test('the words beside a tick set it, and lead to no link that stands near them', async () => {
  const label = markup`I have read and agree to the<br><a href="#terms">Terms of Service</a>`;
  const box = viewport.add({
    type: CheckBox,
    label,
    label_side: 'right',
    style: 'font-size: 14px',
  }) as CheckBox;
  await lookAround();
  // The tick must alternate, so a tap that counted twice, or not at all, shows in the next value.
  for (const [across, ticked] of [
    [0.1, true],
    [0.4, false],
    [0.9, true],
  ] as const) {
    // 0.3 down is the first line of the words, above the link. The words take taps themselves, so
    // `isNearest` never accepts a link close by in their stead.
    await finger.tap(box.query('.q-label')!, performance.now() + 600, across, 0.3);
    expect([box.getValue(), location.hash]).toEqual([ticked, '']);
  }
});

test.each([
  ['counts although its button is drawn anew', ['save'], 1],
  ['does nothing once its button has gone', ['other'], 0],
])('a tap %s under the finger', async (_, ids, count) => {
  const saved = vi.fn();
  const row = viewport.add(create(Container, { items: [button('save', saved)] }));
  // Both buttons share one spy, so 0 calls also proves that the newcomer wasn't pressed. A new
  // `save` matches by id; with `other` the tap stays with the old button, which is no longer laid
  // out.
  const renew = () => row.replaceItems(ids.map(id => button(id, saved)));
  window.addEventListener('pointerup', renew, { once: true });
  await tap('save', now());
  expect(saved).toHaveBeenCalledTimes(count);
});

test('a mouse that lets go elsewhere than it was pressed taps nothing', async () => {
  const one = vi.fn();
  const tile = (id: string) => button(id, one, 'width: 80px; height: 80px');
  viewport.add({ layout: 'horizontal', items: [tile('one'), tile('two')] });
  await userEvent.dragAndDrop(document.getElementById('one')!, document.getElementById('two')!);
  expect(one).not.toHaveBeenCalled();
});

test('a finger that came down on a layer touches nothing beneath when that has gone since', async () => {
  const beneath = vi.fn();
  viewport.add(button('beneath', beneath));
  const layer = viewport.add({ id: 'plain', laid_over: true, style: 'inset: 0' });
  await lookAround();
  // The click that follows finds the screen without the layer, while the noted touch still belongs
  // to the layer.
  window.addEventListener('pointerup', () => layer.hide(false), { once: true });
  await tap('plain', now());
  expect(beneath).not.toHaveBeenCalled();
});

test('a page that turns is tapped where it comes to rest', async () => {
  const taps: string[] = [];
  const page = (id: string) => ({
    items: ['upper', 'lower'].map(half =>
      button(`${id} ${half}`, () => taps.push(`${id} ${half}`), 'width: 100%; height: 50vh'),
    ),
  });
  const items = [page('one'), page('two')];
  const carousel = viewport.add(create(Carousel, { direction: 'vertical', items }));
  carousel.element.style.height = '100vh';
  await finger.touch(carousel.element, 0.5, 0.9);
  await finger.move(0, -400);
  await finger.lift();
  // Comes while the strip may still be turning. At rest, 0.7 of the height lies in the lower half
  // of the second page, and `atRest` looks there.
  await finger.tap(carousel.element, performance.now(), 0.5, 0.7);
  expect(taps).toEqual(['two lower']);
});

test('a tap between two keys does nothing, whatever glides past there', in_real_time, async () => {
  const added = vi.fn();
  viewport.add(button('add', added, 'position: fixed; top: 0; left: 0; width: 100%; height: 80px'));
  viewport.add({ id: 'ground', style: 'position: fixed; inset: 0' });
  await lookAround();
  // Both come from below, the ground more slowly.
  const glide = (id: string, way: number, name: string) => {
    // `steps(1)` holds the first position until the motion ends, so `add` stays 300 px below its
    // place while it is tapped.
    const from = { transform: [`translateY(${way}px)`, 'none'] };
    document.getElementById(id)!.animate(from, { duration: 400, easing: 'steps(1)', id: name });
  };
  glide('add', 300, '');
  glide('ground', innerHeight, gliding);
  // The finger meets `add` at about 340 px. Its place at rest ends at 80 px, some 260 px away and
  // far beyond the 24 px that `isNearest` allows.
  await finger.tap(document.getElementById('add')!, now());
  expect(added).not.toHaveBeenCalled();
});

test(
  'a list that is drawn anew takes a tap on what stands where it stood, and on nothing else',
  in_real_time,
  async () => {
    const taps: unknown[] = [];
    defineRecord<{ name: string }>('Found', { fields: { name: 'text' } });
    const store = createStore<{ name: string }>({ id: 'found', record: 'Found' });
    const show = (...names: string[]) => store.replaceAll(names.map(name => ({ name })));
    show('Row', 'Press');
    const list = viewport.add(
      create(List, {
        store,
        template: record => record.get('name'),
        listeners: { rowtap: (_, { record }) => taps.push(record.get('name')) },
      }),
    );
    await lookAround();
    const tapRow = (place: number) => finger.tap(list.rowElements[place]!, performance.now() + 50);
    show('Row', 'Curl');
    list.letNewRowsBeSeen();
    // The second row has just changed its name and is refused 50 ms later; the first row is the
    // same as before and takes its tap at once.
    await tapRow(1);
    await tapRow(0);
    expect(taps).toEqual(['Row']);
    await lookAround();
    // Of two replies with the same rows the first has brought them.
    for (const pause of [240, 0]) {
      show('Row', 'Press');
      list.letNewRowsBeSeen();
      await new Promise(resolve => setTimeout(resolve, pause));
    }
    // This is about 290 ms after the first reply but 50 after the second. It counts because the
    // same rows again don't start the wait anew.
    await tapRow(1);
    expect(taps).toEqual(['Row', 'Press']);
  },
);
