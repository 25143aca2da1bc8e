import { text } from '../res';

/** Text that may be put into the page as it stands. Plain text never is: it is escaped first. */
export class Markup {
  constructor(readonly text: string) {}

  toString(): string {
    return this.text;
  }
}

/** What components take as content: markup, or plain text that is shown as text. */
export type Content = Markup | string | number;

type Value = Content | false | null | undefined | readonly Value[];

const entities: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

// For element content and quoted attributes.
function escapeText(text: string): string {
  return text.replace(/[&<>"']/g, character => entities[character]!);
}

/** The markup text of any content; lists are joined, and empty values vanish. */
export function contentText(value: Value): string {
  if (value === undefined || value === null || value === false) return '';
  if (value instanceof Markup) return value.text;
  if (typeof value === 'object') return value.map(contentText).join('');
  return escapeText(String(value));
}

/** A template whose values are escaped unless they are markup. */
export function markup(parts: TemplateStringsArray, ...values: Value[]): Markup {
  return new Markup(parts.reduce((text, part, place) => text + contentText(values[place - 1]) + part));
}

/** A text of the catalogue with the markup that it may carry. A dash may end a line, and begins none. */
export function richText(key: Parameters<typeof text>[0]): Markup {
  return new Markup(text(key).replace(/ (?=[-–—] )/g, '\u00a0'));
}

/** Markup of the app's own making that no template gives. */
export function trusted(text: string): Markup {
  return new Markup(text);
}
