/** For the menus that lead to the pages of a tab. */

import './settings_rows.css';
import './menu_row.css';
import { type Content, type Markup, markup } from '../../platform/markup';
import { atMost } from '../../platform/patience';
import { loadPictures } from '../../platform/pictures';

const menu_pictures = 'system_icons/menu';
/** So long, in ms, a menu waits for its pictures: then it opens, and they take their places in it. */
const picture_patience = 500;

const pictureOf = (icon: string, folder: string): string => `resources/images/${folder}/${icon}.png`;
const chosen = (icon: string): string => `selected/${icon}`;

/** Fetches ahead what stands beside the rows. Pictures of chosen rows come with the menu. */
export const loadRowPictures = (icons: readonly string[], folder = menu_pictures): Promise<void> =>
  atMost(picture_patience, loadPictures(icons.map(icon => pictureOf(icon, folder))));

/** A row of a `menu_list`, with the sign of its page, which is another one once the row is chosen. */
export function menuRow(icon: string, name: Content, folder = menu_pictures): Markup {
  const picture = (file: string, cls: string) =>
    markup`<img class="${cls}" src="${pictureOf(file, folder)}" width="22" height="22" alt="">`;
  return markup`<div class="in_row menu_row"><span class="disc sign_disc row_sign menu_row_picture">${picture(icon, 'menu_plain')}${picture(chosen(icon), 'menu_selected')}</span><span class="in_row menu_row_name leads_on"><span>${name}</span></span></div>`;
}
