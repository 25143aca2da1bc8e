/*
 * Builds the food log page from the `food_log` store: a heading with the day's sum, the list and
 * the search bar. Rows and heading both take their energy from `energyByFood`, so the numbers in
 * the list add up to the one above it. The stores have to exist before the page is built, as the
 * heading subscribes to the log as soon as it is initialized.
 */
import { wholeParts } from '../../common/amounts/whole_parts';
import { isTodayViewed, viewed_day } from '../../common/days';
import { withinSentence } from '../../common/screen/within_sentence';
import { dayName, weekdayOf } from '../../platform/dates';
import { type Markup, markup, richText, trusted } from '../../platform/markup';
import { type Component, type Description, List, type RowTouch } from '../../platform/screen';
import { text } from '../../res';
import { pageHeader } from '../page_header';
import { foodLog } from '../records';
import { energyText, loggedFood, noFoods } from './food_row';
import { openLoggedFood } from './food_sheet';
import { foodSearchBar } from './search_bar';

/** Another amount of one food may change how the energy of others is rounded. */
class FoodLogList extends List {
  /**
   * With 71.5 and 100.6 the rows show 71 and 101, for a sum of 172. Refilling just the changed row
   * could leave numbers that no longer add up.
   */
  protected override redrawRow(): void {
    for (const [place, row] of this.rows.entries()) this.fillRow(row, place);
  }
}

/** What was eaten on the viewed day. */
export function foodLogPage(): Description {
  return {
    layout: 'vertical',
    items: [
      pageHeader('nutrition_menu_foodlog'),
      sumOfDay(),
      {
        type: FoodLogList,
        opens: true,
        id: 'food_log_list',
        spoken_name: text('nutrition_menu_foodlog'),
        cls: 'food_list',
        flex: 1,
        store: 'food_log',
        keep_scroll: true,
        empty_text: nothingLogged,
        template: (food, place) => loggedFood(food.data(), energyByFood()[place]!),
        listeners: {
          rowtap: (_, { record }: RowTouch) => openLoggedFood(record),
        },
      },
      foodSearchBar(),
    ],
  };
}

/** The first sentence as a headline, the advice below it. */
function nothingLogged(): Markup {
  if (!isTodayViewed()) return noFoods(richText('nutrition_add_food_button'));
  const words = text('nutrition_foodlog_no_foods');
  // Without an end mark `search` gives -1, which makes 0 here, and the whole text becomes the
  // headline.
  const end = words.search(/[.!。]/) + 1 || words.length;
  return noFoods(
    markup`${trusted(words.slice(0, end))}<div class="empty_remedy">${trusted(words.slice(end))}</div>`,
  );
}

/** In whole kilocalories, which add up to those of the day. */
function energyByFood(): number[] {
  const foods = foodLog()?.records() ?? [];
  // A food without energy counts as 0 and keeps its place, since the rows look up their number by
  // index.
  return wholeParts(foods.map(food => Number(food.get('nutrients')?.[208]) || 0));
}

function proteinOfDay(): Markup {
  const foods = foodLog()?.records() ?? [];
  // Rounded once, after adding: three foods of 0.4 g make 1, not 0.
  const protein = foods.reduce((sum, food) => sum + (Number(food.get('nutrients')?.[203]) || 0), 0);
  const unit = richText('measurements_gram_short');
  return markup`<small>${Math.round(protein)} ${unit} ${withinSentence(text('nutrient_203'))}</small>`;
}

/** The viewed day, and what it has brought so far. */
function sumOfDay(): Description {
  return {
    id: 'food_log_sum',
    cls: 'heading',
    listeners: {
      initialize(line: Component): void {
        const update = () => {
          const energy = energyByFood();
          const total = energy.reduce((sum, each) => sum + each, 0);
          const sum = markup`<span>${dayName(weekdayOf(viewed_day))}</span><span class="sum_of_foods">${proteinOfDay()}${energyText(total)}</span>`;
          line.setContent(energy.length > 0 ? sum : '');
        };
        update();
        // What `on` returns ends the subscription when the heading is destroyed, so a closed page
        // isn't updated any more.
        for (const event of ['refresh', 'before_save'] as const)
          line.on('destroy', foodLog()!.on(event, update));
      },
    },
  };
}
