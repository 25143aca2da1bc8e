import { type TextKey, text } from '../res';
import './explanation.css';
import { questionHeading } from '../common/screen/questions';
import { markup, richText, trusted } from '../platform/markup';
import type { Description } from '../platform/screen';

/** What a choice is about, above its question: an icon, some words, then the question. The texts are catalogue keys. */
export function explanation(icon: string, words: TextKey, question: TextKey): Description[] {
  // Each of its lines tells of another thing.
  const paragraphs = text(words)
    .split(/<br *\/?>/)
    .filter(Boolean)
    .map(line => markup`<p>${trusted(line)}</p>`);
  return [
    {
      cls: 'explanation',
      content: markup`<span class="disc explanation_icon ${icon}"></span>${paragraphs}`,
    },
    questionHeading(richText(question)),
  ];
}
