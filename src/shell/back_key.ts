import { QVApp } from '../app';
import { back_rank } from '../common/screen/back_rank';
import { phone } from '../platform/phone';
import { find, theKeypad, type WayBack, waysBack } from '../platform/screen';

/** One press goes one step back: it closes what lies on top, turns a page back, or leaves the app at the bottom. */
export function onBackKeyDown(): void {
  const has_closed_boxes = QVApp.ui.closeBoxes();
  // The bar hides while the phone's keyboard is up.
  QVApp.ui.showNavigationBar(true);
  if (has_closed_boxes) return;
  const ways = [keypad, ...waysBack()].sort((one, other) => one.rank - other.rank);
  const is_taken = ways.some(({ go }) => go(undefined) !== false);
  // The page's own first pane has no components yet.
  if (!is_taken && document.body.classList.contains('show_wizard_hardcoded')) phone.app.exit();
}

const keypad: WayBack = {
  rank: back_rank.keypad,
  go: () => (find('numfielditem')?.isHidden === false ? theKeypad().dismiss() : false),
};
