import './page_title.css';
import type { Content } from '../../platform/markup';
import type { Description } from '../../platform/screen';

/** The name of a page that stands beside its menu. */
export function pageTitle(title: Content, cls = ''): Description {
  return { cls: `page_title ${cls}`, role: 'heading', content: title };
}
