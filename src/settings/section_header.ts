import type { TextKey } from '../res';
import './section_header.css';
import { type Content, markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';

/** The question that begins another part of a page; the texts are catalogue keys. */
export function sectionHeader(id: string, question: TextKey, subhead?: TextKey): Description {
  return {
    type: 'component',
    id,
    cls: 'question_container settings_section_separation',
    content: withSubhead(richText(question), subhead),
  };
}

export function withSubhead(question: Content, subhead: TextKey | undefined): Content {
  if (!subhead) return question;
  return markup`${question}<div class="question_container_subhead">${richText(subhead)}</div>`;
}
