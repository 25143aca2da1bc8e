import { type Markup, markup, richText, trusted } from '../platform/markup';

export interface TrimOptions {
  /** Visible characters to keep; the word that the limit falls in stays whole. 100 unless given. */
  limit?: number;
  /** Stands after the cut; "Read More" with an arrow unless given. */
  suffix?: Markup;
}

function readMore(): Markup {
  const words = richText('basic_phrases_read_more');
  return markup`... <a>&nbsp;${words} <span class="x-button-icon x-shown ion-android-arrow-forward"></span></a>`;
}

/** Tags and the texts between them, each a row of its own. */
function splitRows(html: string): string[] {
  return html
    .replace(/</g, '\n<')
    .replace(/>/g, '>\n')
    .replace(/\n\n/g, '\n')
    .replace(/^\n|\n$/g, '')
    .split('\n');
}

/** The place to cut a text at: after the word that holds it, or before the blanks that it follows. */
function cutPlace(row: string, place: number): number {
  if (row[place - 1] === ' ') return row.slice(0, place).trimEnd().length;
  const blank = row.indexOf(' ', place);
  return blank < 0 ? row.length : blank;
}

/** Cuts marked-up text after so many visible characters and keeps its elements closed; `more` tells of a cut. */
export function trimHtml(html: Markup, { limit, suffix }: TrimOptions = {}): { html: Markup; more: boolean } {
  const most = limit || 100;
  const dropped: string[] = [];
  let seen = 0;
  let more = false;

  const trimText = (row: string): string => {
    if (seen >= most) return '';
    const length = row.replace(/ +/g, ' ').length;
    if (seen + length < most) {
      seen += length;
      return row;
    }
    const kept = row.slice(0, cutPlace(row, most - seen));
    seen = most;
    more = true;
    return kept + (suffix ?? readMore()).text;
  };

  // Behind the cut a tag goes together with its partner; what was opened before it still gets closed.
  const trimTag = (row: string): string => {
    const name = /[a-z]+/i.exec(row)?.[0];
    if (seen < most) return row;
    if (!name) return '';
    if (!row.startsWith('</')) {
      dropped.push(name);
      return '';
    }
    while (dropped.length > 0 && dropped.at(-1) !== name) dropped.pop();
    return dropped.pop() === undefined ? row : '';
  };

  const rows = splitRows(html.text).map(row => (row.startsWith('<') ? trimTag(row) : trimText(row)));
  return { html: trusted(rows.join('')), more };
}
