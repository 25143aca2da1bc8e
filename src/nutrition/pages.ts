import { QVApp } from '../app';
import { nutritionOfDay, titleOfDay } from '../common/days/day_title';
import { app_horizontal_version, current_lang } from '../common/device';
import { flags } from '../common/device/flags';
import * as stored from '../common/stored';
import type { UsageFeature } from '../net';
import { primary_languages_supported, secondary_languages_supported } from '../platform/languages';
import { type Markup, richText } from '../platform/markup';
import { Container, type Description, find, List, later } from '../platform/screen';
import type { TextKey } from '../res';
import type { MenuPicture } from '../res/picture.generated';
import { dashboardPage, recommendedFoodsPage } from './dashboard_page';
import { foodLogPage } from './foods/food_log_page';
import { downloadRecommendedFoods, showStoredRecommendations } from './list_downloads';
import { nameDayInSheet } from './nutrition_sheet';
import { customFoodsPage } from './own_foods/custom_foods_page';
import { openFoodExplorer, openFoodHistory } from './server_pages';
import { customTargetsPage, foodPreferencesPage } from './settings_pages';
import { parkPanel, returnPanel } from './targets/panel_place';

interface NutritionPage {
  /** As it is stored and reported. */
  name: UsageFeature;
  /** Its name in the catalogue. */
  title: TextKey;
  /** Its picture in the menu. */
  icon: MenuPicture;
  works_offline?: true;
  /** It shows the viewed day, or what to eat on it. */
  is_of_day?: true;
  /** The languages that have it: all, unless stated. */
  languages?: ReadonlySet<string>;
  /** The edition for nutrition alone has it in its settings. */
  is_setting?: true;
  /** Only where foods are logged meal by meal. */
  by_meals?: true;
  /** The id of its component, which all others know it by. */
  id?: string;
  make?: () => Description;
  /** Opens it over the screen; such a page isn't one to come back to. */
  open?: () => void;
}

const pages: readonly NutritionPage[] = [
  {
    name: 'NutritionDashboard',
    title: 'nutrition_menu_today',
    icon: 'today',
    works_offline: true,
    is_of_day: true,
    id: 'nutrition_dashboard_carousel_item',
    make: dashboardPage,
  },
  {
    name: 'FoodLog',
    title: 'nutrition_menu_foodlog',
    icon: 'food_log',
    works_offline: true,
    is_of_day: true,
    id: 'nutrition_food_log_carousel_item',
    make: foodLogPage,
  },
  {
    name: 'RecommendedFoods',
    title: 'nutrition_recommended_foods',
    icon: 'recommended_meals',
    works_offline: true,
    is_of_day: true,
    by_meals: true,
    id: 'recommended_foods_carousel_item',
    make: recommendedFoodsPage,
  },
  {
    name: 'RecommendedMeals',
    title: 'nutrition_recommended_meals',
    icon: 'recommended_meals',
    is_of_day: true,
    languages: primary_languages_supported,
    id: 'recommended_meals_carousel_item',
    make: () => later(() => import('./meals/meals_page').then(page => page.mealsPage())),
  },
  {
    name: 'NutritionSettings',
    title: 'nutrition_menu_settings',
    icon: 'preferences',
    is_setting: true,
    id: 'nutrition_settings_carousel_item',
    make: foodPreferencesPage,
  },
  {
    name: 'CustomTargets',
    title: 'nutrition_custom_targets',
    icon: 'goal',
    languages: primary_languages_supported,
    is_setting: true,
    id: 'nutrition_custom_targets_carousel_item',
    make: customTargetsPage,
  },
  {
    name: 'FoodExplorer',
    title: 'nutrition_menu_food_explorer',
    icon: 'food_globe',
    languages: primary_languages_supported,
    open: openFoodExplorer,
  },
  {
    name: 'LongitudinalNutrition',
    title: 'nutrition_longitudinal',
    icon: 'stats',
    languages: primary_languages_supported,
    open: openFoodHistory,
  },
  {
    name: 'CustomFoodList',
    title: 'nutrition_custom_foods',
    icon: 'pencil',
    languages: secondary_languages_supported,
    id: 'custom_food_list_carousel_item',
    make: customFoodsPage,
  },
];

const [day_page, log_page] = pages as [NutritionPage, NutritionPage];

/** The pages that this language and edition have, in the order of the menu. */
export function offeredPages(): NutritionPage[] {
  const is_edition = app_horizontal_version === 'nutrition';
  const is_by_meals = flags.nutrition_meal_based_logging && !is_edition;
  return pages.filter(
    ({ languages, is_setting, by_meals }) =>
      (languages?.has(current_lang) ?? true) && !(is_setting && is_edition) && (is_by_meals || !by_meals),
  );
}

export function pageNamed(name: string | undefined): NutritionPage | undefined {
  return pages.find(page => page.name === name);
}

export const titleOf = (page: NutritionPage): Markup =>
  page === day_page ? nutritionOfDay() : richText(page.title);

/** The page that was opened last, to which the nutrition comes back. */
export function lastPage(): NutritionPage {
  const page = pageNamed(stored.nutrition_content_location.get());
  return page?.make ? page : day_page;
}

export function describePage({ id, make }: NutritionPage): Description {
  const page = make!();
  return { ...page, id, cls: `nutrition_page ${page.cls ?? ''}` };
}

/** Puts a page in the place of the one that is open, or opens it over the screen. */
export function openPage(page: NutritionPage): void {
  const screen = find('nutrition_carousel', Container);
  if (!screen) return;
  if (!page.make) return page.open?.();
  stored.nutrition_content_location.set(page.name);
  const before = screen.items.find(item => pages.some(({ id }) => id === item.id));
  parkPanel();
  if (before) screen.exchange(before, describePage(page));
  else screen.add(describePage(page));
  returnPanel();
  markInMenu(page);
  if (find('recommended_foods')) {
    showStoredRecommendations();
    void downloadRecommendedFoods();
  }
}

/** Makes the open page anew. */
export function renewPage(): void {
  openPage(lastPage());
}

/** Opens the page of the viewed day. */
export function openDayPage(): void {
  openPage(day_page);
  showBarOfPage();
}

/** Opens what was eaten on the viewed day. */
export function openFoodLog(): void {
  openPage(log_page);
  showBarOfPage();
}

/** Marks the menu's row of a page. */
export function markInMenu({ name }: NutritionPage): void {
  const menu = find('nutrition_menu', List);
  const place = offeredPages().findIndex(page => page.name === name);
  if (place >= 0) menu?.select(place);
  else menu?.deselect();
}

/** Gives the floating bar the title and the buttons of what a phone shows. */
export function showBarOfPage(): void {
  const pages = find('nutrition_carousel', Container);
  // The bar belongs to the training by now.
  if (!pages) return;
  const is_menu = pages.activeItem?.id === 'nutrition_menu_carousel_item';
  const page = lastPage();
  const title = is_menu ? richText('basic_words_nutrition') : titleOf(page);
  QVApp.ui.changeFloatingBar({
    hidden: QVApp.onboarding.isGuideOpen(),
    is_dark: true,
    title: is_menu || page.is_of_day ? titleOfDay(title) : title,
    is_back_hidden: is_menu,
    right_button: !is_menu && page === day_page ? 'stats' : undefined,
  });
}

/** The viewed day is another one, or not today any more: the titles follow. */
export function nameOtherDay(): void {
  find('nutrition_menu', List)?.refresh();
  find('nutrition_day_title')?.setContent(titleOfDay(nutritionOfDay()));
  nameDayInSheet();
  showBarOfPage();
}
