import { Container, find } from '../../platform/screen';
import { isDayHere } from '../day_state';
import { showTargetBars, targetsPanel } from './target_bars';

/** What the panel has left behind: it looks as that did, so that nothing moves there until it is back. */
let left_behind: Element | undefined;

/** Puts the panel of targets on top of a page or sheet: the one that there is, with its bars. */
export function movePanelTo(holder: Container): void {
  const panel = find('nutrition_targets');
  if (panel?.parent === holder) return;
  left_behind?.remove();
  if (panel) {
    // Out of sight nothing moves.
    if (!panel.parent?.isHidden) {
      left_behind = panel.element.cloneNode(true) as Element;
      for (const part of [left_behind, ...left_behind.querySelectorAll('[id]')]) part.removeAttribute('id');
      left_behind.toggleAttribute('inert', true);
      panel.element.before(left_behind);
    }
    return void holder.add(panel, 0);
  }
  holder.add(targetsPanel(), 0);
  if (isDayHere()) showTargetBars();
}

/** Puts the panel where it belongs while no food is open: on the page of the day, else out of sight. */
export function returnPanel(): void {
  const home = find('nutrition_dashboard_carousel_item', Container);
  if (home) movePanelTo(home);
  else parkPanel();
}

/** Takes the panel out of sight, before the page that it stands on ends. */
export function parkPanel(): void {
  const hidden_holder = find('nutrition_targets_placeholder', Container);
  if (hidden_holder) movePanelTo(hidden_holder);
}
