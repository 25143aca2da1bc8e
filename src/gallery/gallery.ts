/*
 * Shows the app's components in their various states, for looking at them in a browser. The same
 * address plays two parts: without a section in its query it is a menu of frames, and each frame
 * loads it again with a section, which starts the app's screen and renders that section's states.
 * The menu keeps its choice in the hash.
 */
import '../platform/screen/screen.css';
import '../shell/shell.css';
import '../start_page/placeholders.css';
import './gallery.css';
import { QVApp } from '../app';
import { readDevice } from '../common/device';
import { nameConstants } from '../common/screen/constants';
import { type Markup, markup } from '../platform/markup';
import { type Description, defineBaseClasses, loadBeforeLater, startScreen } from '../platform/screen';
import { bindSubsystems, makeWritesKnown } from '../shell/bindings';
import { training } from '../shell/training';
import { defineOwnClasses } from '../ui';
import type { Section } from './section';

/**
 * Maps each path to a function that loads the module, so a section's code is fetched when it is
 * asked for.
 */
const sections = import.meta.glob<{ section: Section }>('./sections/*.ts');
/**
 * "./sections/some_fields.ts" becomes "some_fields", the form used in the hash and in the query.
 */
const names = Object.keys(sections).map(path => path.replace(/^.*\/|\.ts$/g, ''));
const titleOf = (name: string) => name.replaceAll('_', ' ');

/** It loads when it comes near: all at once would ask for more files than a browser fetches at a time. */
function frame(name: string, device: 'phone' | 'tablet'): Markup {
  // An address of just a query keeps the path and drops the hash, so the frame opens this page as
  // a section, not as another menu.
  return markup`<iframe loading="lazy" class="${device}" title="${titleOf(name)} on a ${device}" src="?section=${name}"></iframe>`;
}

/** Every section at a glance, small and on phones; or the chosen one on a phone and on a tablet. */
function showMenu(): void {
  // Without a hash this is the empty string, which is also the name of the "everything" link and
  // so marks that one as current.
  const chosen = location.hash.slice(1);
  const link = (name: string, title: string) =>
    markup`<a href="#${name}" ${name === chosen && markup`aria-current="page"`}>${title}</a>`;
  const overview = () =>
    names.map(
      name =>
        markup`<figure><figcaption>${link(name, titleOf(name))}</figcaption>${frame(name, 'phone')}</figure>`,
    );
  const page = markup`
    <nav>${link('', 'everything')}${names.map(name => link(name, titleOf(name)))}</nav>
    <main class="${chosen ? 'devices' : 'overview'}">${chosen ? [frame(chosen, 'phone'), frame(chosen, 'tablet')] : overview()}</main>`;
  // Replaces the whole body, so the frames are created anew at each change of the hash.
  document.body.innerHTML = page.text;
}

function asItem([name, state]: [string, Section[string]]): Description {
  // A state given as a function, such as one that opens a dialog, cannot be placed as an item; it
  // becomes a button that runs it.
  const subject: Section[string] | Description =
    typeof state === 'function' ? { type: 'button', text: 'Open', cls: 'opener', handler: state } : state;
  return { cls: 'state', items: [{ cls: 'state_name', content: name }, subject] };
}

/**
 * The subsystems are bound and the classes defined before the section's module is loaded, so its
 * code can already use them when it runs. The name must match a file in sections, as there is no
 * loader for another.
 */
async function showSection(name: string): Promise<void> {
  await training.bring();
  bindSubsystems();
  defineBaseClasses();
  defineOwnClasses();
  readDevice();
  nameConstants();
  loadBeforeLater(QVApp.bodymaps.loadMaps);
  // A page may keep an answer as soon as it shows.
  makeWritesKnown();
  const { section } = await sections[`./sections/${name}.ts`]!();
  startScreen().add({
    id: 'gallery',
    scroll: 'vertical',
    items: Object.entries(section).map(asItem),
  });
}

const name = new URLSearchParams(location.search).get('section');
if (name) void showSection(name);
else {
  document.body.className = 'gallery';
  addEventListener('hashchange', showMenu);
  // The browser reports changes of the hash, not the one it starts with, so the first menu is
  // drawn by hand.
  showMenu();
}
