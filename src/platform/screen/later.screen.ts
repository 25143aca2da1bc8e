/*
 * Puts `later` descriptions into a real viewport and checks what stands in the place before,
 * during and after the arrival of its content. Most tests hand the `load` of a `pending` file to
 * `later`, do something to the place, then call `resolve` and await `settled` before they look.
 * Place and content go by the same id in turn, so `find` gives whichever stands there now.
 */
import { expect, test, vi } from 'vitest';
import type { Items } from './description';
import { Carousel, Container, create, type Description, find, later, viewport } from './index';

/** A file that comes when the test says so. */
function pending() {
  // A promise runs its executor at once, so `resolve` is set before `pending` returns.
  let resolve!: (content: Description | Items) => void;
  const arrival = new Promise<Description | Items>(done => {
    resolve = done;
  });
  return { load: () => arrival, resolve };
}

/**
 * A timer fires only after the queued promise callbacks, so the chain of awaits in `Later` has run
 * to its end by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

test('the place is kept under its id until the content takes it over, with what was given for both', async () => {
  const file = pending();
  const initialize = vi.fn();
  const page = viewport.add({ items: [{ id: 'before' }, { id: 'after' }] }) as Container;
  const settings = {
    id: 'gym',
    cls: 'pane',
    min_height: 300,
    own: { card_number: 2 },
    listeners: { initialize },
  };
  // Position 1 lies between the two neighbours, and the content must come to stand there too.
  const holder = page.add(later(file.load, settings), 1);
  expect(find('gym')).toBe(holder);
  expect(holder.bounds().height).toBe(300);
  // The place is built without the given listeners: they are kept for the content, which calls
  // `initialize` once.
  expect(initialize).not.toHaveBeenCalled();

  // No id is given here, so the content takes over 'gym' from its place. `cls` and `own` are
  // joined with those of the settings and don't replace them.
  file.resolve({ cls: 'gym', content: 'Bars', own: { ex_ord: 3 } });
  await settled();
  const gym = find('gym')!;
  expect(holder.isDestroyed).toBe(true);
  expect(page.items.map(item => item.id)).toEqual(['before', 'gym', 'after']);
  expect([gym.element.textContent, gym.classes, gym.own]).toEqual([
    'Bars',
    ['gym', 'pane'],
    { card_number: 2, ex_ord: 3 },
  ]);
  // `min_height` held 300 px free for the place alone. Had it been passed on, one line of text
  // would still be 300 px high.
  expect(gym.bounds().height).toBeLessThan(100);
  expect(initialize).toHaveBeenCalledOnce();
});

test('several items come in one container', async () => {
  // A list is wrapped as the `items` of one container, which gets the id 'both'; the `false` in it
  // makes no item.
  viewport.add(later(async () => [{ id: 'one' }, false, { id: 'two' }], { id: 'both' }));
  await settled();
  expect(find('both', Container)!.items.map(item => item.id)).toEqual(['one', 'two']);
});

test.each(['carousel', 'card'] as const)(
  'the page shown in a %s stays the active one, silently',
  async kind => {
    const file = pending();
    const activechange = vi.fn();
    const layout: Description = kind === 'card' ? { layout: 'card' } : { type: 'carousel', height: 200 };
    const pages = viewport.add({
      ...layout,
      items: [{ id: 'a' }, later(file.load, { id: 'b' }), later(async () => ({ id: 'c' }))],
      listeners: { activechange },
    }) as Container;
    pages.setActive(1);
    // Forgets whatever `setActive` itself has told, so that only calls caused by the arrival
    // count.
    activechange.mockClear();
    file.resolve({ content: 'Here' });
    await settled();
    expect(pages.activeItem).toBe(find('b'));
    expect(pages.pages.map(page => page.id)).toEqual(['a', 'b', 'c']);
    expect(find('b')!.isHidden).toBe(false);
    // A card layout hides the pages that aren't active, and `giveWay` passes that state on to what
    // comes. A carousel doesn't hide them.
    expect(find('c')!.isHidden).toBe(kind === 'card');
    expect(activechange).not.toHaveBeenCalled();
    expect(pages instanceof Carousel).toBe(kind === 'carousel');
  },
);

// Each row gives the settings, what is done while waiting, whether the content ends up hidden, and
// how often it tells `show`. In the last row the content is made hidden, as its settings say, and
// then shown by `giveWay`: that is the one call, since the place itself has no listeners.
test.each([
  ['hidden from the start', { hidden: true }, () => {}, true, 0],
  ['hidden meanwhile', {}, () => find('pane')!.hide({ kind: 'fade' }), true, 0],
  ['shown meanwhile', { hidden: true }, () => find('pane')!.show(), false, 1],
])('%s: the content stands as its place does', async (_, settings, act, is_hidden, shows) => {
  const file = pending();
  const show = vi.fn();
  viewport.add(later(file.load, { id: 'pane', ...settings, listeners: { show } }));
  act();
  file.resolve({ content: 'Here' });
  await settled();
  expect(find('pane')!.isHidden).toBe(is_hidden);
  expect(show).toHaveBeenCalledTimes(shows);
});

test('a sheet that was closed before it came stays closed, and can be opened again', async () => {
  const over = { id: 'sheet', laid_over: true };
  const [late, next] = [pending(), pending()];
  viewport.add(later(late.load, over));
  // Hiding a place that is laid over the screen destroys it, which frees the id for the second
  // one.
  find('sheet')!.hide();
  expect(find('sheet')).toBeUndefined();
  viewport.add(later(next.load, over));
  // The first file arrives while the second place holds the id, and must not get into it.
  late.resolve({ content: 'Too late' });
  next.resolve({ content: 'Here' });
  await settled();
  expect(find('sheet')!.element.textContent).toBe('Here');
  find('sheet')!.destroy();
});

test('nothing comes into a screen that has gone', async () => {
  const gone = pending();
  const page = viewport.add({ items: [later(gone.load, { id: 'gone' })] });
  find('gone')!.destroy();
  gone.resolve({ id: 'gone', content: 'Too late' });
  await settled();
  expect([find('gone'), page.element.textContent]).toEqual([undefined, '']);
});

test('a file that fails can be asked for again', async () => {
  vi.stubGlobal('s', {
    dialogs_body_text_basic_error: 'An error',
    buttons_reload: 'reload',
    dialogs_error_title_dialog: 'Oh',
  });
  const report = vi.spyOn(window, 'reportError').mockReturnValue();
  const load = vi
    .fn()
    .mockRejectedValueOnce(new Error('no such file'))
    .mockResolvedValue({ content: 'Here' });
  viewport.add(create(later(load, { id: 'pane' })));
  await settled();
  expect(find('pane')!.query('[role=alert]')).not.toBeNull();
  expect(report).toHaveBeenCalledOnce();
  // The note in a pane has only the button for another try. Over a whole screen there is one for
  // leaving as well, so that one is sought by its class below.
  find('pane')!.query('button')!.click();
  await settled();
  expect(find('pane')!.element.textContent).toBe('Here');

  // Nobody is left beneath a screen that doesn't come.
  const over = { id: 'sheet', laid_over: true, full_screen: true };
  viewport.add(later(() => Promise.reject(new Error('no such file')), over));
  await settled();
  expect(find('sheet')!.query('[role=alert]')).not.toBeNull();
  find('sheet')!.query('.q-leave')!.click();
  expect(find('sheet')).toBeUndefined();
  report.mockRestore();
  vi.unstubAllGlobals();
});
