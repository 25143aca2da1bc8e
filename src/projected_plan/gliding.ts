import type { List } from '../platform/screen';

const duration = 200;

/** Makes a change to a list; the groups that it moves up or down glide to their new places. */
export function glide(list: List, change: () => void): void {
  const groups = () => [...list.element.querySelectorAll<HTMLElement>('.q-group')];
  const placeOf = (group: HTMLElement) => group.offsetTop - list.scrollOffset.top;
  const before = groups().map(placeOf);
  change();
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const after = groups().map(group => ({ group, top: placeOf(group) }));
  for (const [place, { group, top }] of after.entries()) {
    const way = (before[place] ?? top) - top;
    // Added to a glide that is still under way
    if (way)
      group.animate({ translate: [`0 ${way}px`, '0 0'] }, { duration, easing: 'ease-out', composite: 'add' });
  }
}
