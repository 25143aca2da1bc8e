/*
 * Opens sheets and turns pages in a real browser, and checks which buttons stay in reach and where
 * the focus goes. Most tests begin with `showPage`, which leaves the focus on the opener, the
 * place to come back to. Layers are arranged a frame and a timer after a change, so results are
 * polled for and not read at once.
 */
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { ContainerSettings } from './container';
import { TextField } from './fields/text_field';
import { Carousel, type Container, type Description, find, later, viewport } from './index';

const button = (id: string): Description => ({ type: 'button', id, text: id });
/**
 * Without motions a sheet needs no time to slide. `more` comes last, so `items` given there
 * replace the toolbar and the button altogether.
 */
const sheet = (id: string, more: ContainerSettings = {}): Description => ({
  type: 'sheet',
  id,
  full_screen: true,
  show_motion: false,
  hide_motion: false,
  items: [{ type: 'toolbar', docked: 'top', title: `Title of ${id}` }, button(`in_${id}`)],
  ...more,
});

/** A page with a bar at its foot, and a list beside it. */
function showPage(): void {
  viewport.add({
    layout: 'horizontal',
    items: [
      { id: 'list', width: 100, items: [button('row')] },
      { id: 'page', flex: 1, items: [button('opener')] },
      { docked: 'bottom', height: 50, items: [button('tab')] },
    ],
  });
  find('opener')!.element.focus();
}

/** The buttons that the tab key comes to. */
const reachable = () =>
  [...viewport.element.querySelectorAll('button')]
    .filter(element => element.checkVisibility() && !element.closest('[inert]'))
    .map(({ id }) => id);
/**
 * What has no id is known by its text, such as the title in a sheet's toolbar.
 */
const focused = () => document.activeElement!.id || document.activeElement!.textContent;

test('a sheet takes what it hides out of reach, begins at its title, and leads back to its opener', async () => {
  showPage();
  // The sheet ends 50 px above the foot, where the bar stands, so 'tab' stays in reach. The second
  // sheet has the full height and takes that away too.
  viewport.add(sheet('one', { height: innerHeight - 50 }));
  await expect.poll(focused).toBe('Title of one');
  expect(reachable()).toEqual(['tab', 'in_one']);
  find('in_one')!.element.focus();
  viewport.add(sheet('two'));
  await expect.poll(focused).toBe('Title of two');
  expect(reachable()).toEqual(['in_two']);
  find('two')!.hide();
  await expect.poll(focused).toBe('in_one');
  // The tab key has led through the bar and back.
  for (const id of ['tab', 'in_one']) find(id)!.element.focus();
  find('one')!.hide();
  await expect.poll(focused).toBe('opener');
  expect(reachable()).toEqual(['row', 'opener', 'tab']);
  // The sheet left the list of open layers when it was hidden, so it counts as a new one and
  // begins at its title again.
  find('one')!.show();
  await expect.poll(focused).toBe('Title of one');
});

// Only the tab key counts as going by keys: letters typed into a field leave the user one who goes
// by finger.
test.each([
  ['a finger, though something was typed', 'curl', false],
  ['keys', '{Tab}', true],
])('the opener is marked for a user who comes back by %s: %s, %s', async (_, keys, is_marked) => {
  showPage();
  viewport.add(sheet('one', { items: [{ type: TextField, id: 'search' }, button('in_one')] }));
  await userEvent.click(find('search')!.element.querySelector('input')!);
  await userEvent.keyboard(keys);
  find('one')!.hide();
  await expect.poll(focused).toBe('opener');
  // The mark is a shadow around the button, so its computed style tells whether it is there.
  expect(getComputedStyle(document.activeElement!).boxShadow !== 'none').toBe(is_marked);
});

test('what lies beside a sheet stays in reach, and a user who types elsewhere goes on', async () => {
  showPage();
  const list = find('list') as Container;
  list.add({ type: TextField, id: 'search' });
  const field = list.element.querySelector('input')!;
  field.focus();
  // Added to the page and not to the viewport, the sheet covers that column alone.
  (find('page') as Container).add(sheet('one', { hidden: false }));
  await expect.poll(reachable).toEqual(['row', 'in_one', 'tab']);
  // No polling is needed: the focus is dealt with in the same run that puts buttons out of reach,
  // and that has been seen to happen.
  expect(document.activeElement).toBe(field);
});

test('a sheet whose contents are late has the focus until its title is there', async () => {
  showPage();
  // Does nothing until the place calls its `load`, which puts the real function here. The poll for
  // 'one' gives that time to happen.
  let bring = (_: Description) => {};
  const contents = later(() => new Promise(resolve => (bring = resolve)), { id: 'contents' });
  viewport.add(sheet('one', { items: [contents] }));
  await expect.poll(focused).toBe('one');
  // The heading takes the id of its place, so the focus is expected at 'contents' and not at the
  // text.
  bring({ role: 'heading', content: 'Late title' });
  await expect.poll(focused).toBe('contents');
});

test('a user who pressed what is drawn anew by that stays on it, and goes on at the title around it once it has gone', async () => {
  const part = (name: string): Description => ({
    items: [{ id: `title_of_${name}`, role: 'heading', content: name }, button(name)],
  });
  const page = viewport.add({ items: [part('one'), part('two')] }) as Container;
  find('two')!.element.focus();
  // The new parts have the same ids but new elements: the button that had the focus is gone, and
  // its successor must get it.
  page.replaceItems([part('one'), part('two')]);
  await expect.poll(focused).toBe('two');
  // The title of the same part is expected, though that of 'one' comes first on the page.
  find('two')!.destroy();
  await expect.poll(focused).toBe('title_of_two');
});

test('the focus comes along to a page that the way on leads to, and to no notice', async () => {
  const pages = (id: string, ...names: string[]): Description => ({
    type: 'carousel',
    id,
    height: 200,
    items: names.map(name => ({ items: [{ id: name, role: 'heading', content: name }] })),
  });
  viewport.add({
    items: [
      pages('questions', 'one', 'two'),
      { ...pages('banner', 'away', 'notice'), role: 'status' },
      { cls: 'way_on', items: [button('next')] },
    ],
  });
  find('next')!.element.focus();
  find('questions', Carousel)!.next();
  await expect.poll(focused).toBe('two');
  const moves: unknown[] = [];
  // Listens only now, so that the move to 'two' isn't counted.
  addEventListener('focusin', ({ target }) => moves.push(target));
  find('banner', Carousel)!.next();
  // That nothing happens can't be polled for, so this waits well beyond the frame and timer after
  // which the focus would move.
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(moves).toEqual([]);
});
