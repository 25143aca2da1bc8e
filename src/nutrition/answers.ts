import { QVApp } from '../app';
import { isAmongFoods, renewRecommendations, renewTargets, withdrawRecommendations } from './index';

/** What the nutrition does with the user's answers. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    nutrition_custom_targets: { arrived: renewTargets },
    nutrient_target: { arrived: renewTargets },
    restricted_food_group: {
      // An allergy can't wait for the server.
      follow({ text }) {
        if (text === '1') withdrawRecommendations();
      },
      arrived: renewRecommendations,
    },
  });
  QVApp.preferences.followAnswers({
    arrived() {
      if (isAmongFoods()) renewRecommendations();
    },
  });
}
