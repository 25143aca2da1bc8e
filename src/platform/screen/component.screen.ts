/*
 * Puts components, containers and message boxes into a real document and judges them by their
 * flags, events, measured places and the focus. Most are made through `viewport.add`, others by
 * `create` or by the functions that show a box. Tests that move time by hand call `stopClock`
 * before `moveClock`, so a motion's end comes at a known moment. What depends on layout or on the
 * browser's own events is awaited in real time instead.
 */
import { expect, test, vi } from 'vitest';
import { trusted } from '../markup';
import { moveClock, stopClock } from '../tasks';
import { TextField } from './fields/text_field';
import {
  type Component,
  type Container,
  create,
  defineTextLink,
  find,
  type Listener,
  livingCount,
  MessageBox,
  openBoxes,
  ownerOf,
  Sheet,
  showAlert,
  showConfirm,
  the,
  viewport,
} from './index';

/**
 * Shorter than the 200 ms by which the first test moves the clock, so the hide is over by then.
 */
const slide = { kind: 'slide', edge: 'top', duration: 125 } as const;

test('a hide that slides leaves the component shown until its end, and a show in between cancels it', () => {
  stopClock();
  const hide = vi.fn();
  const sheet = viewport.add({ type: 'sheet', listeners: { hide } });
  sheet.hide(slide);
  expect(sheet.isHidden).toBe(false);
  moveClock(200);
  expect(sheet.isHidden).toBe(true);
  expect(hide).toHaveBeenCalledTimes(1);

  // This hide ended with `q-hidden` set, so `show` runs in full. The `show` two lines on finds the
  // flag not yet set: it only cancels the fade and its pending task, and `hide` stays at one call.
  sheet.show();
  sheet.hide({ kind: 'fade' });
  sheet.show();
  moveClock(1000);
  expect(sheet.isHidden).toBe(false);
  expect(hide).toHaveBeenCalledTimes(1);
});

test('a newer component has an id until it ends, whatever becomes of the older ones', () => {
  // All three claim one id. `getElementById` returns the first match in the document, so older
  // elements ahead of the newest must not keep the attribute.
  const [older, old, newer] = [1, 2, 3].map(() => viewport.add({ id: 'page' }));
  expect(document.getElementById('page')).toBe(newer!.element);
  // The middle one goes first, so that the id must later pass over it, back to the oldest.
  old!.destroy();
  expect(find('page')).toBe(newer);
  newer!.destroy();
  expect([find('page'), document.getElementById('page')]).toEqual([older, older!.element]);
});

test('the listeners of class, description and screen all run; one that throws stops none', () => {
  const ran: string[] = [];
  const note =
    (text: string): Listener =>
    () =>
      void ran.push(text);
  class Noisy extends Sheet {
    static override defaults = { listeners: { hide: note('class hide'), show: note('class show') } };
  }
  // `preventDefault` marks the error as handled, so the browser doesn't log it as uncaught.
  const reported = vi.fn((event: Event) => event.preventDefault());
  window.addEventListener('error', reported, { once: true });
  const sheet = create(Noisy, { listeners: { hide: note('own hide') } });
  viewport.add(sheet);
  // Added before the last listener on purpose: an error that got through would keep "added hide"
  // from running.
  sheet.on('hide', () => {
    throw new Error('broken listener');
  });
  sheet.on('hide', note('added hide'));
  // Without a motion `hide` finishes within the call, so the list can be compared at once.
  sheet.hide(false);
  expect(ran).toEqual(['class show', 'class hide', 'own hide', 'added hide']);
  expect(reported).toHaveBeenCalledTimes(1);
});

test('a listener of show measures the component at rest; a listener of painted may change sizes', async () => {
  const reported = vi.fn();
  window.addEventListener('error', reported);
  const painted = vi.fn((page: Component) => page.parent?.setSizes({ height: 200 }));
  const shown = vi.fn((sheet: Sheet) => sheet.bounds().top);
  viewport.add({
    type: 'sheet',
    height: 50,
    top: 0,
    items: [{ content: 'Rest', listeners: { painted } }],
    listeners: { painted() {}, show: shown },
  });
  // `show` fires before the motion starts to play, so the top is already 0 and not some place
  // along the way in.
  expect(shown).toHaveReturnedWith(0);
  await vi.waitFor(() => expect(painted).toHaveBeenCalled());
  // Leaves time for an error that the change of height from 50 to 200 might raise only after a
  // later layout.
  await new Promise(resolve => setTimeout(resolve, 50));
  window.removeEventListener('error', reported);
  expect(reported).not.toHaveBeenCalled();
});

test('stacking counts among the items of one container; of equal ones the one shown last is in front', () => {
  const inFront = () => ownerOf(document.elementFromPoint(100, 100)!)?.id;
  const sheet = { type: 'sheet', full_screen: true, show_motion: false } as const;
  // Its 300 counts only inside its own container, so it doesn't beat the 10 of the sheets added to
  // the viewport.
  viewport.add({ items: [{ ...sheet, id: 'inner', hidden: false, z: 300 }] });
  viewport.add({ ...sheet, id: 'older', z: 10 });
  viewport.add({ ...sheet, id: 'newer', z: 10 });
  expect(inFront()).toBe('newer');
  // Showing it again moves its element behind its visible siblings in the document, and with equal
  // `z` the later element is painted in front.
  find('older')!.hide(false);
  find('older')!.show();
  expect(inFront()).toBe('older');
});

test('what scrolls keeps its size', () => {
  // The part itself sets no height: its 500px come from the item inside, so a part squeezed to fit
  // the sheet would measure less.
  const part = { items: [{ height: 500 }] };
  const sheet = viewport.add({ type: 'sheet', full_screen: true, scroll: 'vertical', items: [part, part] });
  expect((sheet as Container).items.map(item => item.bounds().height)).toEqual([500, 500]);
});

test('a link in a text calls what is defined for it, and never a script', async () => {
  const open = vi.fn();
  defineTextLink('open', open);
  // The same mock also stands on `window` under a name that was never defined as a text link. If
  // the script in the second link ran, a second call would be recorded.
  Object.assign(window, { open_by_script: open });
  const link = (call: string) => trusted(`<a href="javascript:${call}">terms</a>`);
  const box = showAlert(link("open('terms')"), link('open_by_script()'));
  for (const tapped of box.element.querySelectorAll('a')) tapped.click();
  // Browsers run `javascript:` addresses in a later task, so a check right after the click would
  // miss them.
  await new Promise(resolve => setTimeout(resolve, 20));
  expect(open.mock.calls).toEqual([['terms']]);
});

test('docked items lie outside the flow, the first one at the edge', () => {
  const page = viewport.add({
    items: [
      { id: 'lowest', docked: 'bottom', height: 20 },
      { id: 'above_it', docked: 'bottom', height: 30 },
      { id: 'top', docked: 'top', height: 10 },
      { id: 'flow', height: 5000 },
    ],
    scroll: 'vertical',
  });
  const { bottom } = page.bounds();
  expect(find('lowest')!.bounds().bottom).toBe(bottom);
  // The lowest item takes the last 20px, so this one ends 20px above the page's edge and begins
  // 50px above it.
  expect(find('above_it')!.bounds().bottom).toBe(bottom - 20);
  expect(find('flow')!.bounds().top).toBe(10);
});

test('painted fires each time a component begins to be laid out with a size', async () => {
  const painted = vi.fn();
  const page = viewport.add({ hidden: true, items: [{ height: 10, listeners: { painted } }] });
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(painted).not.toHaveBeenCalled();
  page.show();
  await vi.waitFor(() => expect(painted).toHaveBeenCalledTimes(1));
  page.hide();
  // Gives the browser a layout without the item. Hidden and shown again in one go, it would never
  // be seen to lose its size.
  await new Promise(resolve => setTimeout(resolve, 50));
  page.show();
  await vi.waitFor(() => expect(painted).toHaveBeenCalledTimes(2));
});

test('a disabled button runs no handler, but a listener on its element hears the tap', () => {
  const [handler, heard] = [vi.fn(), vi.fn()];
  const button = viewport.add({ type: 'button', text: 'Go', handler, disabled: true });
  // The disabled state is `aria-disabled`, not the native attribute, which would keep clicks from
  // listeners as well.
  button.element.addEventListener('click', heard);
  button.element.click();
  expect([handler.mock.calls.length, heard.mock.calls.length]).toEqual([0, 1]);
  button.setDisabled(false);
  button.element.click();
  expect(handler).toHaveBeenCalledTimes(1);
});

test('the end of a pause frees no button that must not be pressed yet', () => {
  stopClock();
  const button = viewport.add({ type: 'button', text: 'Go' });
  button.disableFor(1000);
  // One ms short of the pause; the next step reaches exactly 1000 and runs the task.
  moveClock(999);
  expect(button.isDisabled).toBe(true);
  moveClock(1);
  expect(button.isDisabled).toBe(false);
  button.disableFor(1000);
  // `setDisabled` cancels the pending end of the pause, so the button stays disabled when those
  // 1000 ms are over.
  button.setDisabled(true);
  moveClock(1000);
  expect(button.isDisabled).toBe(true);
});

test('a message box tells its callback once which button was pressed, or that the back key closed it', async () => {
  const answered = vi.fn();
  const box = showConfirm('Sure?', 'Really', answered);
  box.query('.action')!.click();
  box.query('.action')!.click();
  showConfirm('Sure?', 'Really', answered).close('');
  expect(answered.mock.calls).toEqual([['yes'], ['']]);
  // The web view shuts it without asking when the back key comes twice.
  showConfirm('Sure?', 'Really', answered).element.close();
  // The browser tells of a closed dialog by an event in a later task, so the last answer has to be
  // awaited.
  await vi.waitFor(() => expect(answered.mock.calls).toEqual([['yes'], [''], ['']]));
  expect(box).toBeInstanceOf(MessageBox);
});

test('a box that is shut fades where it stood', () => {
  const box = showAlert('Saved', 'All of it');
  const { offsetTop } = box.element;
  box.close('ok');
  expect([box.isOpen, box.element.offsetTop]).toEqual([false, offsetTop]);
});

test('a box that fades out is closed: the next back key is for the one beneath, and a field can take the focus', () => {
  const field = viewport.add(create(TextField, {}));
  showAlert('First', 'below', () => field.focus());
  showAlert('Second', 'in front');
  openBoxes().at(-1)!.close('');
  // Called while the second box may still fade: `openBoxes` must have dropped it already, or this
  // would close it again and the first box would never run its callback.
  openBoxes().at(-1)!.close('');
  expect(openBoxes()).toEqual([]);
  expect(document.activeElement).toBe(field.query('input'));
});

test('opening and closing a sheet a thousand times leaves nothing behind', async () => {
  stopClock();
  // Counted at the start, so whatever is on the screen already doesn't matter.
  const [living, elements] = [livingCount(), document.querySelectorAll('*').length];
  for (let i = 0; i < 1000; i++) {
    const sheet = viewport.add({
      type: 'sheet',
      items: [{ type: 'button', text: 'Close' }],
      listeners: { painted() {} },
    });
    sheet.hide();
    moveClock(250);
    sheet.destroy();
    // Adding to a destroyed container must leave no living component either, or the count would
    // grow with every round.
    (sheet as Container).add({ content: 'came late' });
  }
  expect(livingCount()).toBe(living);
  // Their places are kept until they could be seen to go.
  await vi.waitFor(() => expect(document.querySelectorAll('*').length).toBe(elements));
});

test('of the items in a card layout one is shown; a change hides it with its events and may slide', () => {
  stopClock();
  const [show, hide] = [vi.fn(), vi.fn()];
  const stack = viewport.add({
    type: 'container',
    layout: 'card',
    items: ['one', 'two', 'three'].map(id => ({ id, listeners: { show, hide } })),
  }) as Container;
  const shown = () => ['one', 'two', 'three'].filter(id => find(id)?.isHidden === false);
  expect([shown(), hide.mock.calls.length]).toEqual([['one'], 0]);
  stack.next(false);
  // One `show` in all: the item shown from the start fired none.
  expect([shown(), show.mock.calls.length, hide.mock.calls.length]).toEqual([['two'], 1, 1]);
  stack.setActive(0);
  // The change slides by default, so the item that leaves still counts as shown until its motion
  // ends.
  expect(shown()).toEqual(['one', 'two']);
  moveClock(350);
  expect(shown()).toEqual(['one']);
  find('one')!.destroy();
  // The active item is gone, the next one takes over, and its index drops from 1 to 0.
  expect([shown(), stack.activeIndex]).toEqual([['two'], 0]);
});

test('a component that must be there and is missing is reported once, and nothing stops', () => {
  // Mocked so that the report raises no real error event.
  const report = vi.spyOn(window, 'reportError').mockReturnValue();
  // Two lookups with a class and one without share a name and give one report, yet each result
  // must still offer what is used on it.
  for (const title of ['One', 'Two']) the('no_such_title', TextField).setValue(title);
  the('no_such_title').element.style.color = 'red';
  expect(report.mock.calls).toEqual([[Error('The component "no_such_title" is missing')]]);
  report.mockRestore();
});
