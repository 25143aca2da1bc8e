import { type Markup, markup } from '../../platform/markup';

const entities: Record<string, string> = { lt: '<', gt: '>', quot: '"', '#39': "'", apos: "'", amp: '&' };

/** The words of a markup text, as plain text. */
function wordsOf(html: string): string {
  const words = html.replace(/<[^>]*>/g, '');
  return words.replace(/&(lt|gt|quot|#39|apos|amp);/g, (_, name: string) => entities[name]!);
}

/**
 * A phase's header as the server sends it, built anew from its header classes and its title: nothing else of
 * it gets into the page. The text still begins with the class, by which the phases are ordered.
 */
export function phaseHeader(ex_phase: string): Markup {
  const classes = /^\s*<span\s+class=(['"])(.*?)\1/.exec(ex_phase)?.[2] ?? '';
  const header_classes = classes.split(/\s+/).filter(name => /^[\w-]+_header$/.test(name));
  return markup`<span class='${header_classes.join(' ')}'>${wordsOf(ex_phase)}</span>`;
}
