import { QVApp } from '../app';
import { device_type } from '../common/device';
import { standard_ripple_delay, toolbar_background_color } from '../common/screen/constants';
import { type Content, type Markup, markup } from '../platform/markup';
import {
  type ButtonDescription,
  type ButtonSettings,
  type Component,
  type Description,
  find,
  type ToolbarSettings,
} from '../platform/screen';
import { after } from '../platform/tasks';
import { text } from '../res';
import { currentPages } from './experience';

/** An icon in a circle, as all buttons of toolbars have it; the name is for who can't see it. */
export function circleIcon(icon: string, name: string): Markup {
  return markup`<span class="disc circle_content ${icon}" role="img" aria-label="${name}"></span>`;
}

/** The arrow that leads back. */
export function backIcon(): Markup {
  return circleIcon('ion-android-arrow-back', text('buttons_back'));
}

/** The bar of a sheet or page, with the way back on its left. */
export function contextBar({ cls = '', ...bar }: ToolbarSettings, back: ButtonSettings = {}): Description {
  return {
    type: 'toolbar',
    docked: 'top',
    cls: `context_toolbar ${cls}`,
    items: [{ ...contextBackButton(), ...back }, emptyButtonRight()],
    ...bar,
  };
}

/** A bar with a title, and a way back that hides the sheet of that id. */
export function sheetBar(container: `${string}_sheet`, header: Content): Description {
  const leave = () =>
    after(standard_ripple_delay, () => {
      find(container)?.hide();
      QVApp.net.reportUsage(container, 'dismiss');
    });
  return contextBar(
    { id: `${container}_toolbar`, title: header, cls: toolbar_background_color },
    { id: `${container}_toolbar_button`, handler: leave },
  );
}

/** Leads out of the sheet that holds the bar. */
export function contextBackButton(): ButtonDescription {
  return {
    type: 'button.ripple',
    docked: 'left',
    cls: 'menu_button menu_button_icon_font',
    content: backIcon(),
    handler(button: Component): void {
      button.parent?.parent?.hide();
    },
  };
}

/** An unseen button on the left, on tablets on the right. */
export function emptyButtonLeft(source = ''): Description {
  const id = `empty_button_left${source}`;
  const docked = device_type === 'Tablet' ? 'right' : 'left';
  return { ...unnamedEmptyButton(), id, docked, hidden: source === 'main_nav' };
}

/** An unseen button on the right. Several toolbars have one; each is found through its own toolbar. */
export function emptyButtonRight(): Description {
  return { ...unnamedEmptyButton(), id: 'empty_button_right' };
}

/** The same without an id. It takes the room of a button, so that a title between two sides stays in the middle. */
export function unnamedEmptyButton(): Description {
  return { cls: 'empty_button menu_button menu_button_icon_font', z: 1, docked: 'right' };
}

/** Leads from the page of an experience back to its menu. */
export function menuButton(): Description {
  return {
    type: 'button',
    id: 'menu_button',
    docked: 'left',
    cls: 'menu_button',
    content: markup`<img class="context_icon_menu menu_icon_button" src="resources/images/system_icons/menu.png" alt="${text('basic_words_view_list')}">`,
    handler: () => currentPages()?.previous(),
  };
}
