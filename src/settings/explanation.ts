import type { TextKey } from '../res';
import './explanation.css';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { questionHeader } from './section_header';

/** What a choice is about, above its question: an icon, some words, then the question. The texts are catalogue keys. */
export function explanation(icon: string, words: TextKey, question: TextKey): Description[] {
  return [
    { type: 'component', cls: 'explanation_icon', content: markup`<span class="${icon}"></span>` },
    { type: 'component', cls: 'section_header_text', content: richText(words) },
    questionHeader(question),
  ];
}
