import './tab_outline.css';
import { formatYmd } from '../platform/dates';
import { type Content, type Markup, markup } from '../platform/markup';
import { today } from '../platform/tasks';
import { dayWords } from './date_header';

/**
 * What is known of a tab's screen before its code is there: a row of tabs, or else its title over today, to which it leads,
 * and the button at its foot.
 */
export function tabOutline(title?: Content): Markup {
  if (!title) return markup`<div class="outline_head"></div>`;
  const day = markup`<div class="date_header_text date_header_object">${dayWords(formatYmd(today()))}</div>`;
  return markup`<div class="outline_head"><div class="context_toolbar toolbar_dark_background outline_title"><div>${title}</div></div><div class="outline_day"><span class="ion-chevron-left"></span>${day}<span class="ion-chevron-right"></span></div></div><div class="outline_foot"></div>`;
}
