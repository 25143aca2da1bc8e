import DOMPurify from 'dompurify';
import { media_server } from '../../common/server/media';
import { type Markup, markup, trusted } from '../../platform/markup';

const tags = 'b i em strong br p div span ul ol li sup sub h1 h2 h3 h4 h5 h6 a img'.split(' ');
const attributes = ['class', 'id', 'href', 'src', 'alt', 'width', 'height'];
const known_classes = new Set(['footnote', 'subtext']);

const purifier = DOMPurify(window);
purifier.setConfig({ ALLOWED_TAGS: tags, ALLOWED_ATTR: attributes });
purifier.addHook('afterSanitizeAttributes', element => {
  const classes = [...element.classList].filter(name => known_classes.has(name));
  if (element.id.startsWith('footnote')) classes.push('footnote');
  element.removeAttribute('id');
  element.removeAttribute('class');
  if (classes.length > 0) element.className = classes.join(' ');
  if (element.localName === 'a') leadOutside(element);
  const picture = element.getAttribute('src');
  if (element.localName !== 'img') return;
  if (!isOwnPicture(picture ?? '')) element.remove();
  else if (element.parentNode?.childNodes.length === 1) element.parentElement?.classList.add('picture_alone');
});

/** Links open beside the app. One that leads nowhere on the web is text. */
function leadOutside(link: Element): void {
  if (!/^https?:\/\//i.test(link.getAttribute('href') ?? '')) link.removeAttribute('href');
  link.setAttribute('target', '_blank');
  link.setAttribute('rel', 'noopener noreferrer');
}

function isOwnPicture(address: string): boolean {
  const is_ours = address.startsWith('resources/') || address.startsWith(`${media_server}/Images/`);
  return is_ours && !address.includes('..');
}

/**
 * A longer text of the server's with its headings, lists, links, footnotes and the app's own pictures. All else is
 * taken out.
 */
export function articleMarkup(text: string): Markup {
  // Most titles are plain, and a list has many.
  const has_markup = /[<&]/.test(text);
  return has_markup ? trusted(purifier.sanitize(text)) : markup`${text}`;
}
