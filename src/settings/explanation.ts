import type { TextKey } from '../res';
import './explanation.css';
import { type Markup, markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { questionHeader } from './section_header';

/** What a choice is about, above its question: an icon, some words, then the question. The texts are catalogue keys. */
export function explanation(icon: string, words: TextKey, question: TextKey): Description[] {
  return [
    { type: 'component', cls: 'explanation_icon', content: iconOf(icon) },
    { type: 'component', cls: 'section_header_text', content: richText(words) },
    questionHeader(question),
  ];
}

function iconOf(icon: string): Markup {
  return markup`<span class="${icon}"></span>`;
}
