import '../platform/screen/screen.css';
import './gallery.css';
import { markup } from '../platform/markup';
import { type Description, defineBaseClasses, startScreen } from '../platform/screen';
import { bindSubsystems } from '../shell/bindings';
import { nameConstants } from '../shell/constants';
import { readDevice } from '../shell/device';
import { defineOwnClasses, nameSharedTexts } from '../ui';
import type { Section } from './section';

const sections = import.meta.glob<{ section: Section }>('./sections/*.ts');
const names = Object.keys(sections).map(path => path.replace(/^.*\/|\.ts$/g, ''));

/** All sections in a menu; the chosen one on a phone and on a tablet. */
function showMenu(): void {
  const shown = () => location.hash.slice(1) || names[0]!;
  const draw = () => {
    const links = names.map(
      name => markup`<a href="#${name}" ${name === shown() ? markup`aria-current="page"` : ''}>${name}</a>`,
    );
    const frame = (device: string) =>
      markup`<iframe class="${device}" title="${device}" src="?section=${shown()}"></iframe>`;
    document.body.innerHTML = `${markup`<nav>${links}</nav>${['phone', 'tablet'].map(frame)}`}`;
  };
  document.body.className = 'gallery';
  addEventListener('hashchange', draw);
  draw();
}

function asItem([name, state]: [string, Section[string]]): Description {
  const subject =
    typeof state === 'function' ? { type: 'button', text: 'Open', cls: 'opener', handler: state } : state;
  return { cls: 'state', items: [{ cls: 'state_name', content: name }, subject] };
}

async function showSection(name: string): Promise<void> {
  bindSubsystems();
  defineBaseClasses();
  defineOwnClasses();
  nameSharedTexts();
  readDevice();
  nameConstants();
  const { section } = await sections[`./sections/${name}.ts`]!();
  startScreen().add({
    id: 'gallery',
    scroll: 'vertical',
    items: Object.entries(section).map(asItem),
  });
}

const name = new URLSearchParams(location.search).get('section');
if (name) void showSection(name);
else showMenu();
