import './missing_page.css';
import { markup } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import type { Description } from '../platform/screen';

/** Stands in for a screen that isn't built yet, and says so. */
export function missingPage(name: string): Description {
  notBuilt(name);
  return { cls: 'missing_page', content: markup`The ${name} screen isn't built yet.` };
}
