import './recommended_foods.css';
import { QVApp } from '../../app';
import { current_lang } from '../../common/device';
import { tellOffline } from '../../common/screen/dialogs';
import { rowOpener } from '../../common/screen/row_opener';
import { withinSentence } from '../../common/screen/within_sentence';
import { createStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { Container, type Description, find, type RowTouch } from '../../platform/screen';
import { type FoodItem, recommendedFoods } from '../records';
import { openFoodExplorer } from '../server_pages';
import { nutrientName } from '../targets/nutrient_names';
import { foodPicture, targetPicture } from './food_pictures';
import { foodName, foodRow } from './food_row';
import { openFoodToAdd } from './food_sheet';

const foods_of_group = 3;

const coming_id = 'coming_foods';

/** Keeps the place of the recommended foods until they are there. */
export function comingFoods(): Description {
  const row = foodRow(markup``, '');
  const group = markup`<div class="framed_card food_recommendations"><div class="coming_title"></div>${Array(foods_of_group).fill(row)}</div>`;
  return { id: coming_id, content: markup`<div aria-hidden="true">${Array(3).fill(group)}</div>` };
}

/** Others are asked for: where none are shown, their place is kept. */
export function keepRoomForFoods(): void {
  const holder = find('recommended_foods', Container);
  if (holder?.items.length === 0) holder.add(comingFoods());
}

/** None come. */
export function giveUpComingFoods(): void {
  find(coming_id)?.destroy();
}

/**
 * Shows in `recommended_foods`, on the page of the day, the foods that help with what is missing. A group that is
 * there already stays as it is.
 */
export function showRecommendedFoods(): void {
  const holder = find('recommended_foods', Container);
  if (!holder) return;
  find(coming_id)?.destroy();
  const foods = recommendedFoods()?.records() ?? [];
  const targets = new Set(foods.map(food => food.get('recommendation_target')));
  for (const target of targets) {
    if (!target || find(groupId(target))) continue;
    const helpful = foods.filter(food => food.get('recommendation_target') === target);
    holder.add(
      foodGroup(
        target,
        helpful.slice(0, foods_of_group).map(food => food.data()),
      ),
    );
  }
}

/** Shows them anew where one of the groups helps no more. */
export function showOtherFoods(): void {
  const holder = find('recommended_foods', Container);
  const ids = recommendedFoods()
    ?.records()
    .map(food => groupId(food.get('recommendation_target') ?? ''));
  if (holder?.items.some(({ id }) => !ids?.includes(id))) holder.removeAll();
  showRecommendedFoods();
}

const groupId = (target: string): string => `food_recommendations_${target}`;

/** The foods are copies, which stay when others are recommended. */
function foodGroup(target: string, records: FoodItem[]): Description {
  return {
    id: groupId(target),
    cls: 'framed_card food_recommendations',
    items: [
      { cls: 'food_recommendations_image', content: targetPicture(target) },
      { cls: 'food_recommendations_title', content: groupTitle(target) },
      {
        type: 'dataview',
        cls: 'food_list',
        scroll: false,
        selection: 'none',
        store: createStore<FoodItem>({ record: 'Food_Item', records }),
        template: food => recommendedFood(food.data()),
        listeners: { rowtap: tapFood },
      },
    ],
  };
}

function groupTitle(target: string): Markup {
  const [blank, stop] = current_lang === 'zh' ? ['', '。'] : [' ', '.'];
  if (target === 'multiple')
    return markup`${richText('nutrition_food_recommendation_1')}<b>${richText('nutrition_food_recommendation_multiple_targets')}${stop}</b>`;
  return markup`${richText('nutrition_food_recommendation_2')}<b>${withinSentence(nutrientName(target))}${blank}${richText('nutrition_food_recommendation_target')}${stop}</b>`;
}

/** Its right end leads to the page about the food, in every language. */
function recommendedFood(food: FoodItem): Markup {
  const sign = current_lang === 'en' && markup`<span class="ion-information" aria-hidden="true"></span>`;
  const explorer = markup`<button type="button" class="food_explorer_zone" aria-label="${richText('basic_words_explore')}: ${food.food_name}">${sign}</button>`;
  return foodRow(foodPicture(food), rowOpener(foodName(food.food_name)), explorer);
}

function tapFood(_: unknown, { record, target }: RowTouch): void {
  if (!QVApp.net.isOnline()) tellOffline();
  else if (target.closest('.food_explorer_zone')) openFoodExplorer(record.data());
  else openFoodToAdd(record);
}
