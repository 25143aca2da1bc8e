import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { phone } from '../platform/phone';
import { find, openBoxes, theKeypad, type WayBack, waysBack } from '../platform/screen';

/** One press goes one step back: it closes what lies on top, turns a page back, or leaves the app at the bottom. */
export function onBackKeyDown(): void {
  const has_closed_boxes = closeBoxes();
  // The bar hides while the phone's keyboard is up.
  QVApp.ui.showNavigationBar(true);
  if (has_closed_boxes) return;
  const ways = [keypad, ...waysBack()].sort((one, other) => one.rank - other.rank);
  const is_taken = ways.some(({ go }) => go(undefined) !== false);
  // The page's own first pane has no components yet.
  if (!is_taken && document.body.classList.contains('show_wizard_hardcoded')) phone.app.exit();
}

/** Closes every message box, but for those with a way back of their own. */
function closeBoxes(): boolean {
  const boxes = openBoxes().filter(box => !box.settings.back);
  for (const box of boxes) box.close('');
  return boxes.length > 0;
}

const keypad: WayBack = {
  rank: back_rank.keypad,
  go: () => (find('numfielditem')?.isHidden === false ? theKeypad().dismiss() : false),
};
