import { areaHeight } from '../common/device';
import { find, viewport } from '../platform/screen';

/** How much of the screen the navigation bar takes, in px. */
export function navigationBarHeight(): number {
  return find('main_navbar')?.bounds().height ?? 0;
}

/** The height that the open sheets have got. */
let given = 0;

/** Where a sheet stands that covers the screen but leaves the navigation bar in sight, in px. */
export function roomAboveTabs(): { height: number; top: number } {
  // Until the bar is built, the start page shows a drawing of it.
  const drawn = document.getElementById('main_navbar_loadingcontainer')?.offsetHeight;
  given = areaHeight() - (drawn || navigationBarHeight());
  return { height: given, top: 0 };
}

/** Gives the sheets that stand above the navigation bar their place again, after the phone was turned. */
export function fitSheets(): void {
  const before = given;
  for (const sheet of viewport.items) {
    const height = Number.parseFloat(sheet.element.style.height);
    // The style has fewer digits.
    if (Math.abs(height - before) < 0.01) sheet.setSizes(roomAboveTabs());
  }
}
