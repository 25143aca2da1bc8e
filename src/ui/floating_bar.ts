import { current_lang, device_type } from '../common/device';
import { remove_icon } from '../common/screen/constants';
import { primary_languages_supported } from '../platform/languages';
import { is_check_shown, session } from '../training/session/session';
import './floating_bar.css';
import type { Content, Markup } from '../platform/markup';
import { Button, type Description, find, Toolbar, the } from '../platform/screen';
import { text } from '../res';
import { currentPages } from './experience';
import { screens } from './tab_screens';
import { backIcon, circleIcon } from './toolbars';

const bar_id = 'floating_backbutton_navbar';

/** The bar over the pages of training and nutrition: the way back, a title, and a button that each page chooses. */
export function floatingBar(): Description {
  return {
    type: 'toolbar',
    id: bar_id,
    cls: 'context_toolbar',
    laid_over: true,
    read: 'first',
    hidden: true,
    top: 0,
    left: 0,
    right: 0,
    items: [
      {
        type: 'button.ripple',
        id: `${bar_id}_back`,
        docked: 'left',
        cls: 'plaintext_button menu_button menu_button_icon_font',
        content: backIcon(),
        handler: () => screens.floating_buttons.goBack(),
      },
      {
        type: 'button.ripple',
        id: `${bar_id}_rightbutton`,
        docked: 'right',
        cls: 'menu_button',
        handler: () => screens.floating_buttons.pressRight(),
      },
    ],
  };
}

interface FloatingBar {
  hidden: boolean;
  title: Content;
  /** The dark background makes room for white signs. */
  is_dark: boolean;
  right_button: 'stats' | 'remove' | undefined;
  /** The way back can't be seen, but keeps its place. */
  is_back_hidden: boolean;
}

/** Changes the bar; what isn't named stays as it is. Only the way back returns: no page may inherit its absence. */
export function changeFloatingBar(changes: Partial<FloatingBar>): void {
  const bar = find(bar_id, Toolbar);
  if (!bar) return;
  const { hidden, title, is_dark, is_back_hidden } = changes;
  if (title !== undefined) bar.setTitle(title);
  if (is_dark !== undefined) bar.toggleClass('toolbar_dark_background', is_dark);
  if ('right_button' in changes) {
    dressRightButton(changes.right_button);
    bar.toggleClass('over_named_page', changes.right_button === 'remove');
  }
  the(`${bar_id}_back`).setOpacity(is_back_hidden ? 0 : 1);
  if (hidden === undefined) return;
  if (isDrawn(hidden || device_type === 'Tablet')) bar.show();
  else bar.hide();
  find('date_header_floating')?.setDrawn(!bar.isHidden);
}

function isDrawn(hidden: boolean): boolean {
  if (hidden) return session.is_more_asked;
  return !screens.floating_buttons.isInWay() || is_check_shown || currentPages()?.activeIndex !== 1;
}

function dressRightButton(kind: FloatingBar['right_button']): void {
  const button = find(`${bar_id}_rightbutton`, Button);
  if (!button) return;
  const icon = rightIcon(kind);
  button.setContent(icon ?? '');
  button.classes = icon ? ['menu_button', 'menu_button_icon_font'] : ['menu_button', 'empty_button'];
  // Empty it still answers a finger. All others find what it does then under its name elsewhere.
  button.element.ariaHidden = String(!icon);
  button.element.tabIndex = icon ? 0 : -1;
}

function rightIcon(kind: FloatingBar['right_button']): Markup | undefined {
  if (kind === 'remove') return circleIcon(remove_icon, text('workout_remove_exercise'));
  const has_stats = kind === 'stats' && primary_languages_supported.has(current_lang);
  return has_stats ? circleIcon('ion-stats-bars', text('nutrition_longitudinal')) : undefined;
}
