import { insights_long_text_only } from '../../common/constants';
import { type Markup, markup } from '../../platform/markup';
import type { Notification } from '../records';
import { articleMarkup } from './article';
import { trimHtml } from './trim_html';

/** So many characters the list shows of an insight. */
const list_limit = 650;

type Texts = Pick<Notification, 'short_text' | 'long_text' | 'template_id'>;

/** All that an insight says. Some templates begin with their long text. */
export function wholeInsight({ short_text, long_text, template_id }: Texts): Markup {
  if (!long_text) return articleMarkup(short_text);
  const has_lead = short_text && !insights_long_text_only.has(Number(template_id));
  return markup`${has_lead && markup`<p class="insight_lead">${articleMarkup(short_text)}</p>`}${articleMarkup(long_text)}`;
}

/** What the list shows of an insight, and whether there is more. */
export function getInsightsListText(insight: Texts): { html: Markup; more: boolean } {
  return trimHtml(wholeInsight(insight), { limit: list_limit });
}
