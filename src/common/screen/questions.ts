import { type Content, type Markup, markup, richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import type { TextKey } from '../../res';

/** The question that begins a page, or a part of one. */
export function questionHeading(content: Content, id?: string): Description {
  return { id, cls: 'question_container', role: 'heading', content };
}

// Questions that several screens ask, each with a line in smaller type.

export function healthQuestion(): Markup {
  return withSubhead(richText('settings_health_data'), 'settings_heath_data_subhead');
}

export function foodsQuestion(): Markup {
  return withSubhead(
    richText('nutrition_settings_foodrestriction_header'),
    'nutrition_settings_foodrestriction_subheader',
  );
}

export function withSubhead(question: Markup, subhead: TextKey): Markup {
  return markup`${question}<div class="sub_text question_container_subhead">${richText(subhead)}</div>`;
}
