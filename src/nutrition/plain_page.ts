import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { loadingStopped } from '../common/busy_mask';
import { app_horizontal_version } from '../common/device';
import { phone } from '../platform/phone';
import { Container, find } from '../platform/screen';

/** Shows the nutrition experience in place of training: until it is built, a page that says so. */
export function loadNutrition(_loadtype?: string): void {
  QVApp.ui.loadCommonElements('nutrition');
  find('training_carousel')?.destroy();
  find('main_view', Container)?.add({
    id: 'nutrition_carousel',
    back: { rank: back_rank.nutrition, go: leaveNutrition },
    layout: 'vertical',
    items: [QVApp.ui.missingPage('nutrition')],
  });
  QVApp.ui.modifyFloatingBackButton({ hidden: true });
  loadingStopped('main_view');
}

/** To the training, or out of the app that is for nutrition alone. */
function leaveNutrition(): void {
  if (app_horizontal_version === 'nutrition') phone.app.exit();
  else QVApp.ui.goToTopLevel();
}
