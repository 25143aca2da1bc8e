import { expect, test, vi } from 'vitest';
import { moveClock, stopClock } from '../tasks';
import {
  type Container,
  create,
  find,
  type Listener,
  livingCount,
  MessageBox,
  Sheet,
  showConfirm,
  viewport,
} from './index';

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

  sheet.show();
  sheet.hide({ kind: 'fade' });
  sheet.show();
  moveClock(1000);
  expect(sheet.isHidden).toBe(false);
  expect(hide).toHaveBeenCalledTimes(1);
});

test('a newer component takes an id over, and the late end of the older one does not free it', () => {
  const older = viewport.add({ id: 'page' });
  const newer = viewport.add({ id: 'page' });
  expect(document.getElementById('page')).toBe(newer.element);
  older.destroy();
  expect(find('page')).toBe(newer);
});

test('the listener of a description replaces that of its class; later ones are added; one that throws stops none', () => {
  const ran: string[] = [];
  const note =
    (text: string): Listener =>
    () =>
      void ran.push(text);
  class Noisy extends Sheet {
    static override defaults = { listeners: { hide: note('class hide'), show: note('class show') } };
  }
  const reported = vi.fn((event: Event) => event.preventDefault());
  window.addEventListener('error', reported, { once: true });
  const sheet = create(Noisy, { listeners: { hide: note('own hide') } });
  viewport.add(sheet);
  sheet.on('hide', () => {
    throw new Error('broken listener');
  });
  sheet.on('hide', note('added hide'));
  sheet.hide(false);
  expect(ran).toEqual(['class show', 'own hide', 'added hide']);
  expect(reported).toHaveBeenCalledTimes(1);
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
  const { bottom } = page.place();
  expect(find('lowest')!.place().bottom).toBe(bottom);
  expect(find('above_it')!.place().bottom).toBe(bottom - 20);
  expect(find('flow')!.place().top).toBe(10);
});

test('painted fires each time a component begins to be laid out with a size', async () => {
  const painted = vi.fn();
  const page = viewport.add({ hidden: true, items: [{ height: 10, listeners: { painted } }] });
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(painted).not.toHaveBeenCalled();
  page.show();
  await vi.waitFor(() => expect(painted).toHaveBeenCalledTimes(1));
  page.hide();
  await new Promise(resolve => setTimeout(resolve, 50));
  page.show();
  await vi.waitFor(() => expect(painted).toHaveBeenCalledTimes(2));
});

test('a disabled button runs no handler, but who listens on its element hears the tap', () => {
  const [handler, heard] = [vi.fn(), vi.fn()];
  const button = viewport.add({ type: 'button', text: 'Go', handler, disabled: true });
  button.element.addEventListener('click', heard);
  button.element.click();
  expect([handler.mock.calls.length, heard.mock.calls.length]).toEqual([0, 1]);
  button.setDisabled(false);
  button.element.click();
  expect(handler).toHaveBeenCalledTimes(1);
});

test('a message box tells its callback once which button was pressed, or that the back key closed it', () => {
  const answered = vi.fn();
  const box = showConfirm('Sure?', 'Really', answered);
  box.query('.action')!.click();
  box.query('.action')!.click();
  showConfirm('Sure?', 'Really', answered).close('');
  expect(answered.mock.calls).toEqual([['yes'], ['']]);
  expect(box).toBeInstanceOf(MessageBox);
});

test('opening and closing a sheet a thousand times leaves nothing behind', () => {
  stopClock();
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
  }
  expect(livingCount()).toBe(living);
  expect(document.querySelectorAll('*').length).toBe(elements);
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
  expect([shown(), show.mock.calls.length, hide.mock.calls.length]).toEqual([['two'], 1, 1]);
  stack.setActive(0);
  expect(shown()).toEqual(['one', 'two']);
  moveClock(250);
  expect(shown()).toEqual(['one']);
  find('one')!.destroy();
  expect([shown(), stack.activeIndex]).toEqual([['two'], 0]);
});
