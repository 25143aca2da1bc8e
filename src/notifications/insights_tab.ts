/*
 * Opens, builds and hides the insights, which are found by the id `contextmenu`. Opening only
 * hides the banner and calls the dashboard; the screen is added to a panel by a separate call.
 */
import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { type Container, find } from '../platform/screen';

/** Opens the insights over the current experience. */
export function clickMoreContextButton(): void {
  // Whatever isn't an open training counts as nutrition.
  const type = QVApp.workout.isTrainingOpen() ? 'training' : 'nutrition';
  find('notification_banner')?.hide();
  QVApp.dashboard.loadDashboard(type);
  QVApp.net.storeSQMData('context_menu', 'show', undefined, true);
}

/** Shows the insights in the dashboard's panel. */
export function create_contextmenu(panel: Container): void {
  // A second screen with this id would make `find` ambiguous, so one that exists is shown again.
  const screen = find('contextmenu');
  if (screen) {
    screen.show();
    return;
  }
  panel.add({
    id: 'contextmenu',
    flex: 1,
    layout: 'vertical',
    back: { rank: back_rank.insights, go: () => QVApp.ui.goToTopLevel() },
    items: [QVApp.ui.missingPage('insights')],
  });
}

/** Closes the insights. */
export function hideContextMenu(): void {
  find('contextmenu')?.hide();
}
