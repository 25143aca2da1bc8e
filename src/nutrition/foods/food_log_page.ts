import { isTodayViewed, todays_date } from '../../common/days';
import { dayName, weekdayOf } from '../../platform/dates';
import { type Markup, markup, richText, trusted } from '../../platform/markup';
import type { Component, Description, RowTouch } from '../../platform/screen';
import { text } from '../../res';
import { pageHeader } from '../page_header';
import { foodLog } from '../records';
import { energyText, loggedFood, noFoods } from './food_row';
import { showFood } from './food_sheet';
import { foodSearchBar } from './search_bar';

/** What was eaten on the viewed day. */
export function foodLogPage(): Description {
  return {
    layout: 'vertical',
    items: [
      pageHeader('nutrition_menu_foodlog'),
      sumOfDay(),
      {
        type: 'list',
        id: 'food_log_list',
        spoken_name: text('nutrition_menu_foodlog'),
        cls: 'food_list',
        flex: 1,
        store: 'food_log',
        keep_scroll: true,
        empty_text: nothingLogged,
        template: food => loggedFood(food.data()),
        listeners: {
          rowtap: (_, { record }: RowTouch) => showFood('edit', record),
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
  const end = words.search(/[.!。]/) + 1 || words.length;
  return noFoods(
    markup`${trusted(words.slice(0, end))}<div class="empty_remedy">${trusted(words.slice(end))}</div>`,
  );
}

/** The viewed day, and what it has brought so far. */
function sumOfDay(): Description {
  let unfollow: ((() => void) | undefined)[] = [];
  return {
    id: 'food_log_sum',
    cls: 'heading',
    listeners: {
      initialize(line: Component): void {
        const update = () => {
          const foods = (foodLog()?.records() ?? []).map(record => record.data());
          const sum = markup`<span>${dayName(weekdayOf(todays_date))}</span>${energyText(foods)}`;
          line.setContent(foods.length > 0 ? sum : '');
        };
        update();
        unfollow = [foodLog()?.on('refresh', update), foodLog()?.on('before_save', update)];
      },
      destroy(): void {
        for (const stop of unfollow) stop?.();
      },
    },
  };
}
