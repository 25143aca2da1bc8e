import { QVApp } from '../app';
import { findStore } from '../platform/data';
import {
  downloadTargets,
  isAmongFoods,
  renewRecommendations,
  renewTargets,
  withdrawRecommendations,
} from './index';

/** Before the nutrition was opened there are no targets to renew. */
const asks_other_targets = {
  arrived() {
    if (findStore('nutrition_targets')) downloadTargets();
  },
};

/** What the nutrition does with the user's answers. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    goal: asks_other_targets,
    gender: asks_other_targets,
    age: asks_other_targets,
    weight: asks_other_targets,
    height: asks_other_targets,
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
  void QVApp.preferences.followAnswers({
    arrived() {
      if (isAmongFoods()) renewRecommendations();
    },
  });
}
