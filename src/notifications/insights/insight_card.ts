import './insight_card.css';
import { type Markup, markup } from '../../platform/markup';
import { insightIcon } from '../notice_markup';
import type { Insight } from '../records';
import { articleMarkup } from './article';

type Look = Pick<Insight, 'icon' | 'icon_array' | 'group_title'> & { group: string };

/** One of the 18 colours in which insights stand. */
export function drawColours(): string {
  return `color_scheme_variety_${1 + Math.floor(Math.random() * 18)}`;
}

/** An insight or notice with its picture and title, as the list and the whole page show it. */
export function insightCard(insight: Look, text: Markup, classes: string): Markup {
  return markup`<article class="insight_card notification_group_${insight.group} ${classes}">
      ${insightIcon(insight)}
      <h2 class="group_title">${articleMarkup(insight.group_title)}</h2>
      <div class="insight_text">${text}</div>
    </article>`;
}
