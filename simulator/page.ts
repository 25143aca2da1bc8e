/** A whole page that the app shows in a frame or a browser window of its own. */
export class Page {
  /**
   * The whole document as one string, from doctype to closing tag. It is put together once, in the
   * constructor, and is readonly, so a page that should show something else is a new `Page`.
   * Nothing in it refers to another file for its look or its script: both stand inside the string,
   * and only what the body itself links to, such as pictures, is loaded separately.
   */
  readonly html: string;

  /**
   * Title and language go through `escaped`, but the body is put in as it is, since it is markup:
   * whoever builds it must escape each text inside it. A title "Salt & oil" becomes "Salt &#38;
   * oil", while the same words in the body stay unchanged. The doctype has to come first, or
   * browsers fall back to their quirks mode. The script stands before the body so that it listens
   * before the first picture can fail; it listens in the capture phase because error events of
   * pictures don't bubble.
   */
  constructor(title: string, body: string, language = 'en') {
    this.html = `<!doctype html>
<html lang="${escaped(language)}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escaped(title)}</title>
<style>${style}</style>
<script>${hiding_missing_pictures}</script>
${body}
</html>`;
  }
}

/** A text that may stand in a page as it is. */
export function escaped(text: string): string {
  // Each of the five signs becomes its decimal character reference: "<" has the code 60 and turns
  // into "&#60;". One pass handles them all, so the "&" of a new reference isn't replaced again. A
  // second call would do that: "&" gives "&#38;", then "&#38;#38;", and the reader sees "&#38;".
  // So escape a text once, where it enters the markup. Quotes are included because texts also
  // stand in attributes, as the language does. An empty text stays empty. It doesn't suit the
  // inside of a script or style element, where browsers don't decode references.
  return text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);
}

/** Of a picture that can't be had only the ground is seen, not the browser's sign for it. */
const hiding_missing_pictures = `
  const hide = ({ target }) => { if (target.localName === 'img') target.style.contentVisibility = 'hidden'; };
  addEventListener('error', hide, true);
`;

/** The look of the app, as far as these pages need it. */
const style = `
  body { font: 1rem/1.4 system-ui, sans-serif; max-width: 528px; margin: 0 auto; padding: 16px 16px 32px; color: #004276; overflow-wrap: break-word; font-variant-numeric: tabular-nums; -webkit-tap-highlight-color: transparent }
  h1 { font-size: 1.5rem; line-height: 1.15 }
  h2 { margin: 0; padding: 16px 0 12px; font-size: 1.1875rem; font-weight: 600 }
  header { position: sticky; top: 0; z-index: 1; margin: -16px -16px 0; border-bottom: 1px solid; border-image: linear-gradient(#d8e1e9, #d8e1e9) 1 / 0 0 1px / 0 100vw; background: #fff }
  nav { display: flex; gap: 8px; padding: 12px 16px; overflow-x: auto; scrollbar-width: none; mask-image: linear-gradient(to right, transparent, #000 16px calc(100% - 16px), transparent) }
  nav > a { flex: 1 0 auto; padding: 0 14px; border-radius: 999px; background: #e3f0f9; color: inherit; font-weight: 600; line-height: 44px; text-align: center; text-decoration: none }
  nav > [aria-current=true] { background: #004276; color: #fff }
  section { scroll-margin-top: 69px }
  a { color: #2978ae }
  b { font-weight: 600 }
  img { flex: none; border-radius: 12px; background: #f1f7fc; object-fit: cover }
  small { color: #4d6579; font-size: .875rem; font-weight: 400 }
  .shelf { display: grid; padding-bottom: 12px; grid-template-columns: repeat(auto-fill, minmax(6.25rem, 1fr)); gap: 20px 12px }
  .tile { display: flex; flex-direction: column; min-width: 0; color: inherit; font-size: .875rem; line-height: 1.3; text-decoration: none }
  .tile:active { opacity: .7 }
  .tile > img { width: 100%; aspect-ratio: 1; margin-bottom: 8px; border-radius: 20px }
  .tile > span { margin-top: 2px }
  .tile > span > small { font-size: .75rem }
  .food { display: flex; align-items: center; gap: 16px; margin-bottom: 20px }
  .food > img { width: 96px; height: 96px; border-radius: 20px }
  .food > div { min-width: 0 }
  .food h1 { margin: 0 0 4px }
  .food small { display: block }
  .card { padding: 16px; border: 1px solid #d8e1e9; border-radius: 20px }
  :is(.card, .figures > div) > small:first-child { display: block }
  .card > b { font-size: 2.25rem; font-weight: 700; line-height: 1.2 }
  .figures { display: flex; flex-wrap: wrap; gap: 8px 12px; margin-top: 12px }
  .figures > div { flex: 1 0 0; min-width: max-content; white-space: nowrap }
  .figures b { font-size: 1.1875rem }
  .figures i { display: inline-block; width: 8px; height: 8px; margin-right: 4px; border-radius: 50% }
  .shares { display: flex; gap: min(2px, 1%); min-width: 6px; height: 12px; margin-top: 8px; overflow: hidden; border-radius: 6px }
  .n203 { background: #4f97c8 }
  .n205 { background: #2fa391 }
  .n204 { background: #c98420 }
  .n208 { background: #74899c }
  .columns, .ends { padding-right: 2.25rem }
  .columns { display: flex; align-items: end; gap: 1%; height: 120px; margin: 12px 0 4px; position: relative }
  .columns > :is(i, .shares) { flex: 1; flex-direction: column-reverse; gap: min(1px, 1%); min-width: 0; min-height: 4px; margin: 0; border-radius: 3px }
  .columns > i { background: #d8e1e9 }
  .columns > small { position: absolute; inset-inline: 0 2.1rem; border-top: 1px dashed #004276; color: inherit; font-size: .75rem; font-weight: 600 }
  .columns span { position: absolute; left: 100%; margin-left: 4px; translate: 0 -50%; white-space: nowrap }
  .ends { display: flex; justify-content: space-between; margin-bottom: 16px }
  .ends > small { font-size: .75rem }
  dl { margin: 8px 0 0 }
  dl > div { display: flex; justify-content: space-between; gap: 16px; padding: 12px 0 }
  dl > div + div { border-top: 1px solid #d8e1e9 }
  dd { margin: 0; white-space: nowrap }
  dd > small { font-size: .75rem }
  .day { display: grid; grid-template-columns: 1fr auto; gap: 0 16px }
  .day > .shares { grid-column: 1 / -1; height: 6px; margin-top: 6px }
  .nothing { margin: 28vh 0 0; font-size: 1.5rem; font-weight: 600; line-height: 1.15; text-align: center }
  .nothing > img { display: block; width: 96px; height: 96px; margin: 0 auto 16px; border-radius: 20px }
  @media (prefers-reduced-motion: no-preference) { nav { scroll-behavior: smooth } }
  @media (min-width: 47.5em) { body:has(.shelf) { max-width: 960px; padding-inline: 32px } nav > a { padding: 0 8px; font-size: clamp(.875rem, 1.6vw, 1rem) } .shelf { grid-template-columns: repeat(6, 1fr); gap: 24px 16px } .columns { height: 200px } }
  .choices a { display: block; margin: 12px 0; padding: 14px; border-radius: 999px; background: #e3f0f9; color: #1f6291; font-weight: 600; text-align: center; text-decoration: none }
`;
