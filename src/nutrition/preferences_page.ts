import './preferences_page.css';
import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { settingsQuestion } from '../common/questions';
import { switches } from '../common/switches';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';

/** What somebody may not eat, each with a picture of it. */
const foods = {
  dairy: 'foods/1009',
  egg: 'foods/1123',
  fish: 'foods/15236',
  shellfish: 'foods/15151',
  grains: 'foods/18075',
  legumes: 'food_groups/1600',
  meat: 'food_groups/1300',
  nuts: 'food_groups/1200',
  peanuts: 'foods/16090',
};

/** What the user doesn't eat, for recommendations to leave out. */
export function preferencesPage(): Description {
  const rows = Object.entries(foods).map(([food, picture]) => ({
    id: `restricted_food_${food}`,
    label: markup`<img src="resources/images/nutrition/${picture}.jpg" width="40" height="40" alt=""><span>${richText(`basic_words_nutrition_${food as keyof typeof foods}`)}</span>`,
    is_on: QVApp.preferences.preferenceText(food) === '1',
    change: (is_refused: boolean) =>
      QVApp.preferences.preferenceToggleUpdate(food, Number(is_refused), undefined, 'restricted_food_group'),
  }));
  // In the edition for nutrition alone the settings and the questionnaire ask it above the page.
  const is_asked = app_horizontal_version === 'nutrition';
  return {
    cls: 'answers',
    scroll: 'vertical',
    items: [
      !is_asked && { cls: 'question_container', content: settingsQuestion('recommended_meals') },
      switches('nutrition_settings_fieldset', rows),
    ],
  };
}
