import { device_height } from '../common/device';
import { find } from '../platform/screen';

/** How much of the screen the navigation bar takes, in px. */
export function navigationBarHeight(): number {
  return find('main_navbar')?.place().height ?? 0;
}

/** Where a sheet stands that covers the screen but leaves the navigation bar in sight, in px. */
export function getHeightSheetWithNav(): { height: number; top: number } {
  // Until the bar is built, the start page shows a drawing of it.
  const drawn = document.getElementById('main_navbar_loadingcontainer')?.offsetHeight;
  const bar = drawn || navigationBarHeight();
  return { height: device_height - bar, top: 0 };
}
