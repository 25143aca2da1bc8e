import { contentText, type Markup, trusted } from './markup';

/** A server text of which the line breaks alone are kept; all else of its markup is taken out. */
export function plainLines(text: string): Markup {
  const lines = text
    .split(/<br\s*\/?>/i)
    .map(line => new DOMParser().parseFromString(line, 'text/html').body.textContent);
  return trusted(lines.map(contentText).join('<br>'));
}
