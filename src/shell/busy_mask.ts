import { markup } from '../platform/markup';
import { type Component, Container, find, isMasked, mask, unmask, viewport } from '../platform/screen';
import { after, type Task } from '../platform/tasks';
import { loading_indicator } from './constants';

const longest_wait = 10_000;
const busy = markup`<div class="busy_mask">${loading_indicator}</div>`;

let loading_timeout: Task | undefined;

/** The carousel of which a source means all pages but the first: "training_carousel_all". */
function pagesBehindFirst(source: string): Component[] {
  const carousel = source.endsWith('_carousel_all') && find(source.slice(0, -'_all'.length), Container);
  return carousel ? carousel.items.slice(1) : [];
}

/** Covers a component, all but the first page of a carousel, or the "viewport", while something takes its time. */
export function loading(source = ''): void {
  const z = source === 'main_view' ? 5 : source === 'viewport' ? 1000 : 30;
  const pages = pagesBehindFirst(source);
  const target = find(source);
  if (pages.length > 0) for (const page of pages) mask(page, busy, z);
  else if (target) mask(target, busy, z);
  loading_timeout = after(longest_wait, () => loadingStopped(source));
}

/** Uncovers what `loading` covered, and in any case the main view and the whole screen. */
export function loadingStopped(source = ''): void {
  loading_timeout?.cancel();
  const main_view = find('main_view');
  if (main_view && isMasked(main_view)) unmask(main_view);
  unmask(viewport);
  const [carousel_id] = /^(training|nutrition)_carousel/.exec(source) ?? [];
  const target = find(carousel_id ?? source);
  if (!target) return;
  if (carousel_id && target instanceof Container) for (const page of target.items) unmask(page);
  unmask(target);
}
