import { withSubhead } from '../common/questions';
import { richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import type { TextKey } from '../res';

/** The question that begins another part of a page; the texts are catalogue keys. */
export function sectionHeader(id: string, question: TextKey, subhead?: TextKey): Description {
  return {
    id,
    cls: 'question_container',
    role: 'heading',
    content: withSubhead(richText(question), subhead),
  };
}

/** The question that begins a page, or a part of one. */
export function questionHeader(question: TextKey, id?: string): Description {
  return { id, cls: 'question_container', role: 'heading', content: richText(question) };
}
