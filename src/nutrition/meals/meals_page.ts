/*
 * Lists the recommended recipes and narrows them by cooking time and cuisine. Opening waits for
 * the recipes if there are none, then applies the stored preferences. Changes of the filters are
 * collected in a map and, after a pause, saved as preferences, from which the list is filtered
 * again. So the preferences are the one source for both the fields and the list, and saving must
 * come before filtering.
 */
import './meals_page.css';
import type { MealFilters } from '../../../protocol';
import { QVApp } from '../../app';
import { emptyMessage } from '../../common/screen/empty_message';
import { takeInBackground } from '../../common/screen/typed_entry';
import { listComma, withinSentence } from '../../common/screen/within_sentence';
import { type Markup, markup, richText } from '../../platform/markup';
import { withPoint } from '../../platform/numbers';
import { type Description, find, KeypadField, List, NoReply, type RowTouch } from '../../platform/screen';
import { ToggleField } from '../../platform/screen/fields/check_box';
import { after, RestartableTask } from '../../platform/tasks';
import { text } from '../../res';
import { mealPicture } from '../foods/food_pictures';
import { bringMissingMeals, whenMealsArrived } from '../list_downloads';
import { pageHeader } from '../page_header';
import { type MealItem, recommendedMeals } from '../records';
import { type Cuisine, cuisineFilter, cuisines, saveNutritionPreference, time_filter } from './meal_filters';
import { showMeal } from './meal_sheet';

/**
 * All three are in milliseconds. Typing gets the longer pause, since a number may take several
 * keys.
 */
const typing_pause = 1500;
const tap_pause = 250;
const rest_after_tap = 1000;

/** Recipes that fit the targets, of the cuisines and within the time that the user likes. */
export async function mealsPage(): Promise<Description> {
  // Takes off the filter of an earlier visit, so that the count below is of all recipes. Otherwise
  // strict filters could look like recipes that never came.
  recommendedMeals()?.filter();
  if (!recommendedMeals()?.count()) {
    // When the user opens the page or taps "Reload", what the recipes wait for is tried at once.
    QVApp.net.replayWrites();
    // The retry is registered before the throw, so the recipes are fetched later even though this
    // page isn't built now.
    if (!(await whenMealsArrived())) {
      QVApp.net.whenServerIsWell(bringMissingMeals);
      throw new NoReply();
    }
  }
  showWanted();
  // Holds the last value of each filter, so two cuisines tapped within one pause are both saved.
  // Entries stay in it after saving, which is harmless: saving an unchanged value does nothing.
  const changed = new Map<keyof MealFilters, string | number>();
  const update = new RestartableTask(() => {
    for (const [filter, value] of changed) saveNutritionPreference(filter, value);
    showWanted();
  });
  // With "4" and then "45" typed in quick succession, the 4 is overwritten in the map and only 45
  // gets saved.
  const change = (filter: keyof MealFilters, value: string | number, pause: number) => {
    changed.set(filter, value);
    update.start(pause);
  };
  // Shared by two ways of ending early: leaving the page, and the app going to the background
  // while a time is being typed.
  const finish = () => update.finish();
  return {
    layout: 'vertical',
    items: [
      pageHeader('nutrition_recommended_meals'),
      {
        id: 'recommended_meals_filters',
        items: [
          timeField(minutes => {
            // The change must be recorded first, or there would be nothing for an early finish to
            // save.
            change(time_filter, minutes, typing_pause);
            takeInBackground(finish);
          }),
          cuisineChoices((cuisine, is_wanted) => change(cuisineFilter(cuisine), is_wanted, tap_pause)),
        ],
        // A user who leaves the page at once has set them all the same.
        listeners: { destroy: finish },
      },
      {
        flex: 1,
        scroll: 'vertical',
        listeners: { painted: drawPictures, scroll: drawPictures },
        items: [
          {
            cls: 'sub_text recommended_meals_explanation',
            content: richText('nutrition_recommended_meals_explanation'),
          },
          {
            type: 'list',
            opens: true,
            id: 'recommended_meals',
            spoken_name: text('nutrition_recommended_meals'),
            scroll: false,
            store: 'recommended_meals_store',
            empty_text: emptyMessage('ion-pizza'),
            template: meal => mealRow(meal.data()),
            listeners: { rowtap: openMeal, redraw: drawPictures },
          },
        ],
      },
    ],
  };
}

/**
 * The stored time is both value and placeholder, so it stays readable while the field is empty.
 */
function timeField(change: (minutes: number) => void): Description {
  const minutes = preferredTime();
  return {
    type: KeypadField,
    id: time_filter,
    label: richText('nutrition_meal_prep_time'),
    value: minutes,
    placeholder: minutes,
    listeners: { change: (_: unknown, typed: string) => change(Number(withPoint(typed))) },
  };
}

function cuisineChoices(change: (cuisine: Cuisine, is_wanted: 0 | 1) => void): Description {
  return {
    cls: 'cuisine_filters',
    scroll: 'horizontal',
    items: cuisines.map(cuisine => ({
      type: ToggleField,
      id: cuisineFilter(cuisine),
      label: markup`<span class="ion-checkmark" aria-hidden="true"></span>${richText(`nutrition_cuisine_${cuisine}`)}`,
      value: Number(isWanted(cuisine)),
      listeners: { change: (_: unknown, is_wanted: 0 | 1) => change(cuisine, is_wanted) },
    })),
  };
}

/**
 * Without a stored choice, recipes of up to 30 minutes are shown.
 */
const preferredTime = (): string => QVApp.preferences.preferenceText(time_filter) ?? '30';

/**
 * A cuisine that was never set counts as wanted. The toggles save 0 or 1, which the preferences
 * hold as text.
 */
const isWanted = (cuisine: Cuisine): boolean =>
  (QVApp.preferences.preferenceText(cuisineFilter(cuisine)) ?? '1') === '1';

/** Leaves the recipes in the list that pass the filters. */
function showWanted(): void {
  const wanted = new Set<string>(cuisines.filter(isWanted));
  const longest = Number(preferredTime());
  // Both conditions must hold, and the limit is included: at 30, a recipe of 30 minutes stays. The
  // cuisine is lowercased to match the names in the set.
  recommendedMeals()?.filter(meals =>
    meals.filter(meal => wanted.has(meal.get('cuisine').toLowerCase()) && meal.get('prep_time') <= longest),
  );
}

/**
 * A nutrient that the recipe lacks is shown as 0.
 */
function mealRow({ meal_id, title, nutrients }: MealItem): Markup {
  const amount = (id: number) => nutrients?.[id] ?? 0;
  const gram = text('measurements_gram_short');
  const parts = [
    `${amount(208)} ${text('basic_words_calories_short')}`,
    `${amount(203)}${gram} ${withinSentence(text('nutrients_protein'))}`,
    `${amount(205)}${gram} ${text('basic_words_carbohydrates_short')}`,
    `${amount(204)}${gram} ${withinSentence(text('nutrients_fat'))}`,
  ];
  // The comma stands in front of each part but the first, so none trails at the end.
  return markup`<div class="recommended_meal"><div class="disc meal_picture" meal_id="${meal_id}"></div><div><div class="name">${title}</div><div class="sub_text meal_nutrients">${parts.map((part, place) => markup`${place > 0 && markup`<i>${listComma()}</i>`}<span>${part}</span>`)}</div></div></div>`;
}

/**
 * A dish gets its picture when it comes near the screen: a hundred at once would hold up the page. Left to the browser
 * (`loading="lazy"`), they would come only once their rows are in sight.
 */
function drawPictures(): void {
  // Only places that are still empty are taken, so frequent scroll events don't draw a picture
  // twice.
  const places = [...document.querySelectorAll('#recommended_meals .meal_picture:empty')];
  // On a screen 800 pixels high this takes rows whose top lies less than 2400 pixels above or
  // below the screen's top edge.
  for (const place of places.filter(each => Math.abs(each.getBoundingClientRect().top) < 3 * innerHeight))
    place.innerHTML = mealPicture(Number(place.getAttribute('meal_id'))).text;
}

function openMeal(_: unknown, { record }: RowTouch): void {
  showMeal(record.data());
  // The list is looked up when the time is over, as the page may be gone by then.
  after(rest_after_tap, () => find('recommended_meals', List)?.deselect());
}
