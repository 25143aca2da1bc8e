import { type Markup, markup, richText, trusted } from '../../platform/markup';

interface TrimOptions {
  /** Visible characters to keep; the word that the limit falls in stays whole. 100 unless given. */
  limit?: number;
  /** Stands after the cut; "Read More" with an arrow unless given. */
  suffix?: Markup;
}

function readMore(text: string): Markup {
  const words = richText('basic_phrases_read_more');
  const dots = /[.!?]$/.test(text) ? '' : '...';
  return markup`${dots} <button type="button" class="read_more">${words} <span class="ion-android-arrow-forward"></span></button>`;
}

/**
 * Cuts marked-up text after so many visible characters and keeps its elements closed; `more` tells of a cut. A chapter
 * that begins in the second half is left out with its heading.
 */
export function trimHtml(html: Markup, { limit, suffix }: TrimOptions = {}): { html: Markup; more: boolean } {
  const page = parse(html);
  const texts = document.createTreeWalker(page.content, NodeFilter.SHOW_TEXT);
  const room = limit || 100;
  let left = room;
  let previous: Text | undefined;
  let chapter_end: Text | undefined;
  while (texts.nextNode()) {
    const text = texts.currentNode as Text;
    const length = text.data.replace(/ +/g, ' ').length;
    if (left < room / 2 && text.parentElement?.closest('h1, h2, h3')) chapter_end ??= previous;
    if (length < left) {
      left -= length;
      if (text.data.trim()) previous = text;
      continue;
    }
    const last = chapter_end ?? text;
    last.data = chapter_end?.data.trimEnd() ?? text.data.slice(0, cutPlace(text.data, left));
    removeAllBehind(last);
    last.after(parse(suffix ?? readMore(last.data)).content);
    return { html: trusted(page.innerHTML), more: true };
  }
  return { html, more: false };
}

function parse(html: Markup): HTMLTemplateElement {
  const page = document.createElement('template');
  page.innerHTML = html.text;
  return page;
}

/** The place to cut a text at: after the word that holds it, or before the blanks that it follows. */
function cutPlace(text: string, place: number): number {
  if (text[place - 1] === ' ') return text.slice(0, place).trimEnd().length;
  const blank = text.indexOf(' ', place);
  return blank < 0 ? text.length : blank;
}

function removeAllBehind(node: ChildNode): void {
  for (let at: ChildNode | null = node; at; at = at.parentElement) {
    while (at.nextSibling) at.nextSibling.remove();
  }
}
