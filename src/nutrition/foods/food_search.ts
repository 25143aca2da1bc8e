import './food_search.css';
import type { Food } from '../../../protocol';
import { QVApp } from '../../app';
import { current_lang, languageFields } from '../../common/device';
import { tellOffline } from '../../common/screen/dialogs';
import { emptyMessage } from '../../common/screen/empty_message';
import { sayFound } from '../../common/screen/found_words';
import * as stored from '../../common/stored';
import { inTurn } from '../../platform/in_turn';
import { secondary_languages_supported } from '../../platform/languages';
import { type Content, type Markup, markup, richText } from '../../platform/markup';
import { type Description, find, List, type RowTouch, setShown } from '../../platform/screen';
import { SearchField } from '../../platform/screen/fields/search_field';
import type { TextField } from '../../platform/screen/fields/text_field';
import { after, RestartableTask } from '../../platform/tasks';
import { text } from '../../res';
import { openSheetOfDay } from '../nutrition_sheet';
import { showCustomFood } from '../own_foods/custom_food_form';
import { withUnsentChanges } from '../own_foods/custom_food_sending';
import { createFoodRow } from '../own_foods/custom_foods_page';
import { servingOf } from '../own_foods/own_amounts';
import { create_food_row, type FoodItem, foundFoods } from '../records';
import { foodPicture } from './food_pictures';
import { foodRow, noFoods } from './food_row';
import { openFoodToAdd } from './food_sheet';

/** So long, in ms, the phone's keyboard has to go before the next sheet comes. */
const tap_delay = 250;
const closing_delay = 1000;

/**
 * Opens the search for a food to log, for a certain meal if one is given; or says that it takes a connection. It begins
 * with what the user often eats or, after a search, with that one.
 */
export function openFoodSearch(meal?: number, title: Content = richText('nutrition_header_search')): void {
  if (!QVApp.net.isOnline()) return void tellOffline();
  openSheetOfDay(title, {
    id: 'food_search_sheet',
    layout: 'vertical',
    items: [searchBar(), noConnection(), foodList(meal)],
  });
  // The first touch marks the last search, so that typing replaces it.
  const field = find('food_search_input', SearchField);
  if (found_for) field?.on('focus', () => field.selectText(), { once: true });
  void search(found_for);
  QVApp.net.reportUsage('search', 'show');
}

function searchBar(): Description {
  return {
    id: 'food_search_contents',
    cls: 'search_bar',
    items: [
      {
        type: SearchField,
        id: 'food_search_input',
        placeholder: text('basic_words_search'),
        value: found_for,
        listeners: {
          // The button that empties it has no key.
          change(_: unknown, value: string) {
            if (!value) void search(value);
          },
          keyup: (field: TextField) => void search(field.getValue()),
          action: (field: TextField) => field.blur(),
        },
      },
    ],
  };
}

function noConnection(): Description {
  return {
    id: 'food_search_offline',
    hidden: true,
    content: markup`<span class="qv-icon-no-wifi" aria-hidden="true"></span> ${richText('dialogs_no_internet_connection')}`,
  };
}

/** What was found for an earlier text gives the newest so long, in ms: else the list changes with each letter. */
const time_for_newest = 400;
/** In ms, before a search that was lost goes again. Each further loss doubles it. */
const time_after_loss = 2000;
let losses = 0;

const askInTurn = inTurn();
/** What is being searched for, and what the list is an answer to. */
let sought = '';
let found_for = '';

/** Shows what the server finds, unless it has found something for a later text already. */
async function search(food_find: string): Promise<void> {
  const { net } = QVApp;
  const isNews = askInTurn();
  const isNewest = () => sought === food_find;
  if (food_find !== sought) losses = 0;
  sought = food_find;
  search_again.cancel();
  showProgress(true);
  const reply = await net.post('stringtest_nutrition_food_search_main', {
    ...net.commonFields(),
    searching: 'yes',
    food_find,
    page_number: 1,
    ...languageFields(),
  });
  if (isNewest()) showProgress(false);
  else await new Promise<void>(resolve => after(time_for_newest, resolve));
  if (!isNews()) return;
  if (reply.status === 0) void repeatLost(food_find);
  else losses = 0;
  const foods = reply.ok && net.decodeRows<Food>(reply.text, food => food.food_name);
  setShown('food_search_offline', !foods);
  const list = find('food_search_list', List);
  if (list) {
    list.settings.empty_text = foods ? nothingFound(food_find) : emptyMessage('qv-icon-no-wifi', '');
    // A user who has scrolled through what was found before stays there when it comes once more.
    list.settings.keep_scroll = !foods || food_find === found_for;
  }
  if (!foods) return list?.refresh();
  found_for = food_find;
  const is_offered = secondary_languages_supported.has(current_lang);
  const rows = withUnsentChanges(foods, servingOf);
  foundFoods()?.replaceAll(is_offered ? [...rows, { NDB_no: create_food_row }] : rows);
  list?.letNewRowsBeSeen();
  if (food_find) sayFound('food_search_list', foods.length, 'nutrition_search_none');
  showProgress(!isNewest());
}

/**
 * A user who types "milk" and taps wants no banana that was found before, also while the answer fails to come; hits for
 * "mil" will do.
 */
function showProgress(is_searching: boolean): void {
  const is_close = found_for !== '' && (sought.startsWith(found_for) || found_for.startsWith(sought));
  find('food_search_contents')?.toggleClass('is_searching', is_searching);
  find('food_search_list')?.toggleClass('is_outdated', !is_close && found_for !== sought);
}

/** A search may be lost although the server answers all else. A user who types on has begun another one. */
async function repeatLost(food_find: string): Promise<void> {
  const { net } = QVApp;
  if (!(await net.serverAnswers())) return net.whenServerIsBack(searchAgain);
  if (sought === food_find) search_again.start(time_after_loss * 2 ** losses++);
}

const search_again = new RestartableTask(searchAgain);

function searchAgain(): void {
  const field = find('food_search_input', SearchField);
  if (field) void search(field.getValue());
}

function foodList(meal: number | undefined): Description {
  return {
    type: 'list',
    opens: true,
    id: 'food_search_list',
    spoken_name: text('nutrition_header_add_food'),
    cls: 'food_list',
    flex: 1,
    store: 'food_search_store',
    empty_text: noFoods(richText('nutrition_add_food_button')),
    template: food =>
      food.get('NDB_no') === create_food_row
        ? createFoodRow(foundFoods()?.count() === 1 && nothingFound())
        : foundFood(food.data()),
    listeners: { rowtap: (_, touch: RowTouch) => choose(touch, meal) },
  };
}

const nothingFound = (food_find = found_for): Markup =>
  food_find
    ? emptyMessage('ion-android-search', richText('nutrition_search_none'))
    : noFoods(richText('nutrition_add_food_button'));

function foundFood(food: FoodItem): Markup {
  const badge = food.table_source === 'USDA' && markup`<span class="food_source qv-icon-verified"></span>`;
  return foodRow(markup`${foodPicture(food)}${badge}`, food.food_name);
}

function choose({ record, place }: RowTouch, meal: number | undefined): void {
  const field = find('food_search_input', SearchField);
  field?.blur();
  const searched = field?.getValue() ?? '';
  stored.nutrition_search_term.set(searched);
  stored.nutrition_search_position.set(place);
  after(tap_delay, () => {
    // A user who has gone back at once wants to see neither.
    if (find('food_search_sheet')?.isLeaving ?? true) return;
    if (record.get('NDB_no') === create_food_row) createFood(searched);
    else openFoodToAdd(record, meal);
  });
}

/** What the user has eaten of a food is no part of its name. */
const weight_before = /^\d+([.,]\d+)? ?(g|ml|oz) /i;

function createFood(searched: string): void {
  const sheet = find('nutrition_sheet');
  showCustomFood(undefined, searched.trim().replace(weight_before, ''));
  after(closing_delay, () => sheet?.hide());
}
