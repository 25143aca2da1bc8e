import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { loadingStopped } from '../common/busy_mask';
import { app_horizontal_version } from '../common/device';
import { phone } from '../platform/phone';
import { find } from '../platform/screen';

/** Shows the nutrition experience in place of training: until it is built, a page that says so. */
export function loadNutrition(_loadtype?: string): void {
  QVApp.ui.loadCommonElements();
  QVApp.workout.closeTraining();
  QVApp.ui.showExperience({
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

/** Whether the main view shows the nutrition. */
export function isNutritionOpen(): boolean {
  return find('nutrition_carousel') !== undefined;
}

/** Ends the nutrition with all that belongs to it, for the training to take its place. */
export function closeNutrition(): void {
  const nutrition = find('nutrition_carousel');
  if (!nutrition) return;
  nutrition.clearListeners();
  for (const id of ['nutrition_targets', 'nutrition_sheet', 'create_food_sheet']) find(id)?.destroy();
  nutrition.destroy();
  find('nutrition_targets_placeholder')?.destroy();
}

/** Whether a food lies open over the list that it was chosen from. */
export function isFoodOpen(): boolean {
  return find('food_item') !== undefined;
}
