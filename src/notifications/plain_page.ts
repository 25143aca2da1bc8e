import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { find, viewport } from '../platform/screen';

/** Opens the insights over the current experience: until they are built, a page that says so. */
export function clickMoreContextButton(): void {
  viewport.add({
    type: 'sheet.fullscreen',
    id: 'contextmenu',
    back: { rank: back_rank.insights, go: () => QVApp.ui.goToTopLevel() },
    ...QVApp.ui.getHeightSheetWithNav(),
    show_motion: false,
    hide_motion: false,
    items: [QVApp.ui.missingPage('insights')],
  });
}

/** Closes the insights. */
export function hideContextMenu(_type?: string): void {
  find('contextmenu')?.hide();
}
