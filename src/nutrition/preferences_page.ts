import './preferences_page.css';
import type { AnswerGroups } from '../../protocol';
import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { foodsQuestion, questionHeading } from '../common/screen/questions';
import { switches } from '../common/screen/switches';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { foodPicture } from './foods/food_pictures';
import { pageHeader } from './page_header';

/** What the user may not eat, each with a food or a group that shows it. */
const foods = {
  dairy: { NDB_no: 1009, food_group: 100 },
  egg: { NDB_no: 1123, food_group: 100 },
  fish: { NDB_no: 15236, food_group: 1500 },
  shellfish: { NDB_no: 15151, food_group: 1500 },
  grains: { NDB_no: 18075, food_group: 1800 },
  legumes: { NDB_no: 0, food_group: 1600 },
  meat: { NDB_no: 0, food_group: 1300 },
  nuts: { NDB_no: 0, food_group: 1200 },
  peanuts: { NDB_no: 16090, food_group: 1600 },
} satisfies Record<AnswerGroups['restricted_food_group'][0], object>;

/** What the user doesn't eat, for recommendations to leave out. */
export function preferencesPage(): Description {
  const rows = Object.entries(foods).map(([food, example]) => ({
    id: `restricted_food_${food}`,
    label: markup`${foodPicture(example)}<span class="capital_first">${richText(`basic_words_nutrition_${food as keyof typeof foods}`)}</span>`,
    is_on: QVApp.preferences.preferenceText(food) === '1',
    change(is_refused: boolean) {
      const text = Number(is_refused);
      QVApp.preferences.giveAnswer({ type: food, kind: 'restricted_food_group', text });
    },
  }));
  // In the edition for nutrition alone the settings and the questionnaire ask it above the page.
  const is_asked = app_horizontal_version === 'nutrition';
  return {
    cls: 'answers',
    scroll: 'vertical',
    items: [
      !is_asked && pageHeader('nutrition_menu_settings'),
      !is_asked && questionHeading(foodsQuestion()),
      switches('nutrition_settings_fieldset', rows),
    ],
  };
}
