import { QVApp } from '../app';
import { loadingStopped } from '../common/busy_mask';
import { Container, find } from '../platform/screen';

/** Shows the nutrition experience in place of training: until it is built, a page that says so. */
export function loadNutrition(_loadtype?: string): void {
  QVApp.ui.loadCommonElements('nutrition');
  find('training_carousel')?.destroy();
  find('main_view', Container)?.add({
    id: 'nutrition_carousel',
    layout: 'vertical',
    items: [QVApp.ui.missingPage('nutrition')],
  });
  QVApp.ui.modifyFloatingBackButton(true);
  loadingStopped('main_view');
}
