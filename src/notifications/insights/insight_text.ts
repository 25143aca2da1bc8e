import { findStore } from '../../platform/data';
import { loadWhenIdle } from '../../platform/idle';
import { type Markup, markup } from '../../platform/markup';
import { loadPictures } from '../../platform/pictures';
import type { AnyRecord } from '../../platform/screen';
import type { Insight } from '../records';
import { articleMarkup } from './article';
import { trimHtml } from './trim_html';

/** Insights whose entry in the list shows the long text alone. */
const insights_long_text_only = new Set([
  1, 2, 5, 6, 8, 9, 15, 16, 17, 18, 19, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35, 41, 42,
  88, 181, 184, 185, 186, 187, 188, 189, 190, 191, 192, 193,
]);

/** So many characters the list shows of an insight. */
const list_limit = 650;

/** So many cards fill the first screen. */
export const first_cards = 3;

type Texts = Pick<Insight, 'short_text' | 'long_text' | 'template_id'>;

/** All that an insight says. Some templates begin with their long text. */
export function wholeInsight({ short_text, long_text, template_id }: Texts): Markup {
  if (!long_text) return articleMarkup(short_text);
  const has_lead = short_text && !insights_long_text_only.has(Number(template_id));
  return markup`${has_lead && markup`<p class="insight_lead">${articleMarkup(short_text)}</p>`}${articleMarkup(long_text)}`;
}

/** Cleaned and cut once for each record, and gone with it. */
const list_texts = new WeakMap<AnyRecord, ReturnType<typeof trimHtml>>();

/** What the list shows of an insight; `more` says that it is cut. */
export function textOnCard(record: AnyRecord): ReturnType<typeof trimHtml> {
  const known = list_texts.get(record);
  if (known) return known;
  const text = trimHtml(wholeInsight(record.data()), { limit: list_limit });
  list_texts.set(record, text);
  return text;
}

/**
 * Has the first cards ready before the user looks: cleaning their texts is long work for a phone, and there may be no
 * reception for their pictures then.
 */
export function prepareFirstCards(): void {
  const first = findStore<Insight>('notifications_list')?.records().slice(0, first_cards) ?? [];
  for (const record of first) {
    loadWhenIdle(async () => textOnCard(record));
    loadWhenIdle(() => loadPictures(picturesIn(record.get('icon'))));
  }
}

function picturesIn(icon = ''): string[] {
  return icon.includes('images/') ? icon.split(',').map(path => `resources/${path}`) : [];
}
