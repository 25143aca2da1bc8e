import './notice_picture.css';
import { allowedMarkup } from '../platform/allowed_markup';
import { type Markup, markup } from '../platform/markup';
import type { Insight } from './records';

const picture = (path: string) =>
  markup`<div class="disc notice_picture list_image_container"><img class="list_image" src="resources/${path}" alt=""></div>`;

/** The icon of an insight or notice: a picture, two of them, or a glyph. */
export function insightIcon({ icon, icon_array }: Pick<Insight, 'icon' | 'icon_array'>): Markup {
  if (!icon) return markup``;
  if (icon.includes(',')) {
    const paths = Array.isArray(icon_array) ? icon_array : icon.split(',');
    return markup`<div class="list_image_multiple_container">${paths.slice(0, 2).map(picture)}</div>`;
  }
  if (/\.(jpg|png)/.test(icon)) return picture(icon);
  return markup`<div class="disc list_image_container"><div class="list_image icon-font-div ${icon}"></div></div>`;
}

/** An insight or notice as the banner shows it, in these words. What the server wrote keeps simple markup alone. */
export function insightContent(insight: Insight, text: string): Markup {
  const { color, group, group_title } = insight;
  const words = allowedMarkup(text);
  const style = CSS.supports('color', color) && markup` style="color:${color}"`;
  return markup`<div class="notification_list_item notification_group_${group}"${style}>
      <div class="in_row notification_short_text">${insightIcon(insight)}<div class="notification_content_text">
        <div class="group_title">${allowedMarkup(group_title)}</div>
        <div class="name">${words}</div>
        <div class="name_long">${words}</div>
      </div></div>
    </div>`;
}

/** A text cut to the banner's room, with a sign that there is more. */
export function bannerText(text: string, limit: number): string {
  if (text.length <= limit) return text;
  // Half a pair would show as a broken sign.
  const cut = text.slice(0, limit).replace(/[\uD800-\uDBFF]$/, '');
  return `${cut}...\u00a0<span class="ion-android-arrow-forward"></span>`;
}
