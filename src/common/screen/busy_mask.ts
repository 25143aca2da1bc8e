import { markup } from '../../platform/markup';
import { type Component, Container, find, isMasked, mask, unmask, viewport } from '../../platform/screen';
import { after, type Task } from '../../platform/tasks';
import { loading_indicator } from './constants';

/** What can be covered: "…_all" is every page of that carousel but the first. */
export type Area =
  | 'viewport'
  | 'main_view'
  | 'register_tab'
  | 'login_sheet'
  | 'training_menu'
  | 'no_workout'
  | 'custom_food_sheet'
  | `${'training' | 'nutrition'}_carousel${'' | '_all'}`;

const longest_wait = 10_000;
const busy = markup`<div class="busy_mask">${loading_indicator}</div>`;

/** What is covered, each with the timer that uncovers it when nobody else does. */
const covered = new Map<Component, Task>();

function componentsOf(source: Area): Component[] {
  const carousel = source.endsWith('_carousel_all') && find(source.slice(0, -'_all'.length), Container);
  if (carousel) return carousel.items.slice(1);
  const target = find(source);
  return target ? [target] : [];
}

/** Covers a component, all but the first page of a carousel, or the "viewport", while something takes its time. */
export function showBusy(source: Area): void {
  const z = source === 'main_view' ? 5 : source === 'viewport' ? 1000 : 30;
  for (const each of componentsOf(source)) {
    // One that is covered already keeps its mask, so that the spinner turns on evenly.
    if (!isMasked(each)) mask(each, busy, z);
    covered.get(each)?.cancel();
    covered.set(
      each,
      after(longest_wait, () => uncover(each)),
    );
  }
}

/** Whether that is covered at the moment. */
export function isBusy(source: Area): boolean {
  return componentsOf(source).some(isMasked);
}

/** Covers the whole screen for as long as the page lives, whatever stops meanwhile. */
export function stayBusy(): void {
  covered.get(viewport)?.cancel();
  covered.delete(viewport);
  mask(viewport, busy, 1000);
}

/** Uncovers what is covered in a component, itself too, and in any case the main view and the whole screen. */
export function endBusy(source: Area = 'main_view'): void {
  const [carousel_id] = /^(training|nutrition)_carousel/.exec(source) ?? [];
  const area = find(carousel_id ?? source)?.element;
  for (const each of covered.keys()) {
    const is_meant = each === viewport || each.id === 'main_view' || area?.contains(each.element);
    if (is_meant || each.isDestroyed) uncover(each);
  }
}

function uncover(component: Component): void {
  covered.get(component)?.cancel();
  covered.delete(component);
  unmask(component);
}
