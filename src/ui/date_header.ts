import { viewed_day } from '../common/days';
import { shortDayName } from '../common/days/weekday_text';
import { device_type } from '../common/device';
import './date_header.css';
import { parseYmd, weekdayOf } from '../platform/dates';
import { type Markup, markup } from '../platform/markup';
import { type Description, find, viewport } from '../platform/screen';
import { text } from '../res';
import { currentPages } from './experience';
import { screens } from './tab_screens';

function partsOf(ymd: string): { weekday: string; day: number } {
  return { weekday: shortDayName(weekdayOf(ymd)), day: parseYmd(ymd).getDate() };
}

/** The name of a day, and its number. */
export function dayWords(ymd: string): Markup {
  const { weekday, day } = partsOf(ymd);
  return markup`<div class="exclamation_secondary">${weekday}</div><div>${day}</div>`;
}

/** The viewed day, as text of a header. */
export function viewedDayText(type: 'training' | 'nutrition_dashboard' | '' = ''): Description {
  const own_class = type && `date_header_text_${type}`;
  return {
    id: `date_header_main${type}`,
    role: 'heading',
    cls: `date_header_object date_header_text ${own_class}`,
    content: dayWords(viewed_day),
  };
}

type Header = 'training_menu' | 'nutrition_dashboard';

/** Leads to the next day, or to the one before. */
export function dayButton(way: 'forward' | 'backward', type?: Header): Description {
  const dark = type === 'nutrition_dashboard' ? 'button_dark_background' : '';
  const name = `${way === 'forward' ? '+1' : '\u22121'} ${text('basic_words_day')}`;
  return {
    type: 'button.ripple',
    ...(type === 'training_menu' && { id: `date_header_${way}_button` }),
    cls: `button_nostyle change_day_button change_day_button_${way} ${dark}`,
    content: markup`<span class="ion-chevron-${way === 'forward' ? 'right' : 'left'}" role="img" aria-label="${name}"></span>`,
    handler: () => screens.changeDay(way),
  };
}

/** Shows on every page which day is viewed while that isn't today; a tap leads to the first page. */
export function floatingDate(): Description {
  const { weekday, day } = partsOf(viewed_day);
  return {
    id: 'date_header_floating',
    cls: 'primary_header primary_header_floating date_header_text date_header_object animation_transition_twofiftyms',
    laid_over: true,
    read: 'first',
    // Beside the way back.
    left: 68,
    z: 2,
    content: markup`<div>${weekday}</div><div class="exclamation_secondary">${day}</div>`,
    listeners: { tap: () => currentPages()?.setActive(0) },
  };
}

/**
 * Keeps the viewed day in sight on a phone's pages behind the first one, which has it in its own header: beside the
 * floating bar, as long as that is there.
 */
export function showFloatingDate(): void {
  if (device_type === 'Tablet' || find('date_header_floating')) return;
  viewport.add(floatingDate()).setDrawn(find('floating_backbutton_navbar')?.isHidden === false);
}

export function hideFloatingDate(): void {
  find('date_header_floating')?.destroy();
}
