/** For lists whose rows are options to choose. */

import './option_row.css';
import { type Content, type Markup, markup } from '../../platform/markup';

/** A row with an icon or picture in a circle, which is filled once the row is chosen. */
export function optionRow(icon: Markup, name: Content): Markup {
  return markup`<div class="in_row option_row"><span class="disc sign_disc option_row_icon">${icon}</span><span class="option_row_name capital_first">${name}</span></div>`;
}

/** A row that heads those after it. */
export function headingRow(words: Content): Markup {
  return markup`<div class="heading_row">${words}</div>`;
}
