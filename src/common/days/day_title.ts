import { parseYmd } from '../../platform/dates';
import { type Content, type Markup, markup, richText } from '../../platform/markup';
import { current_lang } from '../device';
import { isTodayViewed, viewed_day } from '.';

/** The title of what shows the viewed day or adds to it: another day than today has its name below. */
export function titleOfDay(title: Content): Content {
  return isTodayViewed() ? title : markup`${title}<br><small>${dayInWords(viewed_day)}</small>`;
}

/** What the nutrition of the viewed day is called. */
export function nutritionOfDay(): Markup {
  return richText(isTodayViewed() ? 'nutrition_menu_today' : 'basic_words_nutrition');
}

/** "Wednesday, December 30", as the user's language has it. */
export function dayInWords(day: string): string {
  const parts = { weekday: 'long', month: 'long', day: 'numeric' } as const;
  return new Intl.DateTimeFormat(current_lang, parts).format(parseYmd(day));
}
