/** Keeps the app usable on very tall screens, beside the keyboard and under a notch. */

import { QVApp } from '../app';
import { areaHeight, device_height, device_width, isSignedOut, setKnown, tallest } from '../common/device';
import * as stored from '../common/stored';
import { LateCode } from '../platform/late_code';
import { phone } from '../platform/phone';
import { viewport } from '../platform/screen';
import { after } from '../platform/tasks';

const bands = new LateCode(() => import('./bands'));

/** On a very tall screen the app takes less than the whole height and stands in the middle. */
export function setViewportHeight(): void {
  const { width, height } = phone.device;
  const area = areaHeight();
  // The keyboard covers what stands there.
  if (height < area) return;
  const is_tall = area === width * tallest;
  const band = (height - area) / 2;
  viewport.setSizes({ height: is_tall ? area : 'auto', margin: `${band}px 0` });
  if (band > 0) bands.whenThere.colourBands();
}

/** True while the keyboard takes away a part of the window. */
export function isKeyboardOpen(): boolean {
  const { width, height } = phone.device;
  // The status bar may shift by up to 40 px.
  return device_height - 40 > height && width * tallest !== device_height && device_width === width;
}

/** Marks the page of a phone with a notch. */
export function markHardwareModel(): void {
  if (stored.is_iphonex.get() === 'YES') document.documentElement.classList.add('iphonex');
}

function checkDomFocus(): void {
  if (isSignedOut()) return;
  after(1, () => {
    if (viewport.hasFocusedInput) return document.documentElement.classList.remove('iphonex');
    markHardwareModel();
    // At a desk no keyboard takes height away: the window was made lower meanwhile.
    const is_desk = matchMedia('(hover: hover) and (pointer: fine)').matches;
    if (is_desk && phone.device.height < areaHeight()) followResize();
  });
}

function noteEnlargement(this: VisualViewport): void {
  document.documentElement.classList.toggle('q-enlarged', this.scale > 1.01);
}

let last_height = 0;

function followResize(): void {
  followWindow();
  setViewportHeight();
  // Sheets leave room for the bar, also while a keyboard hides it.
  QVApp.ui.showNavigationBar(true);
  followTurn();
  QVApp.ui.showNavigationBar(!isKeyboardOpen());
  QVApp.net.reportUsage('shell_change', 'window_resize');
}

/** A keyboard opens for a field that has the focus, and takes height away: all else is the window's own new height. */
function followWindow(): void {
  const { width, height } = phone.device;
  if (width !== device_width) return;
  setKnown({ device_height: viewport.hasFocusedInput ? areaHeight() : Math.min(height, width * tallest) });
}

function followTurn(): void {
  const height = areaHeight();
  if (height === last_height) return;
  last_height = height;
  QVApp.ui.fitSheets();
}

/** Follows the window's size, that of what two fingers make larger, and every change of focus. */
export function watchGeometry(): void {
  last_height = areaHeight();
  window.visualViewport?.addEventListener('resize', noteEnlargement);
  window.addEventListener('resize', followResize);
  window.addEventListener('focus', checkDomFocus, true);
  window.addEventListener('blur', checkDomFocus, true);
}
