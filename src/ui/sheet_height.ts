import { areaHeight } from '../common/device';
import { find, viewport } from '../platform/screen';

/** How much of the screen the navigation bar takes, in px. */
export function navigationBarHeight(): number {
  return find('main_navbar')?.bounds().height ?? 0;
}

/** Where a sheet stands that covers the screen but leaves the navigation bar in sight, in px. */
export function roomAboveTabs(): { height: number; top: number } {
  // Until the bar is built, the start page shows a drawing of it.
  const drawn = document.getElementById('main_navbar_loadingcontainer')?.offsetHeight;
  return { height: areaHeight() - (drawn || navigationBarHeight()), top: 0 };
}

/** Gives the sheets that stand above the navigation bar their place again, after the tablet was turned. */
export function fitSheets(height_before: number): void {
  const before = `${height_before - navigationBarHeight()}px`;
  for (const sheet of viewport.items) {
    if (sheet.element.style.height === before) sheet.setSizes(roomAboveTabs());
  }
}
