/** Questions that several screens ask, each with a line in smaller type. */

import { type Markup, markup, richText } from '../platform/markup';
import type { TextKey } from '../res';

export function healthQuestion(): Markup {
  return withSubhead(richText('settings_health_data'), 'settings_heath_data_subhead');
}

export function foodsQuestion(): Markup {
  return withSubhead(
    richText('nutrition_settings_foodrestriction_header'),
    'nutrition_settings_foodrestriction_subheader',
  );
}

/**
 * Without a subhead the question comes back untouched, so that no empty block takes up room below
 * it. The subhead is a catalogue key, whereas the question is finished markup.
 */
export function withSubhead(question: Markup, subhead?: TextKey): Markup {
  if (!subhead) return question;
  return markup`${question}<div class="question_container_subhead">${richText(subhead)}</div>`;
}
