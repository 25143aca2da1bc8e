import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { endBusy } from '../common/busy_mask';
import { app_horizontal_version, device_type, isSignedOut } from '../common/device';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { whenIdle } from '../platform/idle';
import { loadOnce, withCode } from '../platform/load_once';
import { untilThere } from '../platform/missing_files';
import { moment } from '../platform/moment';
import { phone } from '../platform/phone';
import { Container, type Description, find, later } from '../platform/screen';
import { areFoodPreferencesOpen } from './settings_pages';

export { defineNutritionWrites } from './nutrition_writes';
export {
  areFoodPreferencesOpen,
  customTargetsPage,
  foodPreferencesPage,
} from './settings_pages';

/*
 * Screens and downloads come with the first tap on the tab, and are fetched ahead. Who calls one of the functions
 * below before that starts the fetching.
 */
const loadScreen = loadOnce(() => import('./nutrition_screen'));
const loadDay = loadOnce(() => import('./day_loading'));
const loadMenuPictures = loadOnce(() => import('./menu').then(menu => menu.loadMenuPictures()));

/** Fetches what the screen needs, so that it then opens in one step. */
export const prepareScreen = (): Promise<unknown> =>
  Promise.all([loadScreen(), loadDay(), loadMenuPictures(), QVApp.bodymaps.loadMaps()]);

/** The page on which the nutrition opens next: 0 for the menu. */
export function keepPage(page: number): void {
  stored.nutrition_active_index.set(page);
}

/** The nutrition opens with the viewed day next, wherever the user left it. */
export function returnToDay(): void {
  stored.nutrition_content_location.set('NutritionDashboard');
}

/** No page and no burned energy is taken over from an earlier run. */
export function startAfresh(): void {
  keepPage(1);
  for (const energy of [stored.glycogen_burned, stored.calories_burned, stored.calories_burned_healthapp]) {
    energy.forget();
  }
}

/** Shows the nutrition in place of training, and fills it as the connection allows. */
export function openNutrition(): void {
  show(() => loadScreen().then(screen => screen.newNutrition()));
}

/** Shows the nutrition with the day that it holds already. */
export function reopenNutrition(): void {
  show(() => loadScreen().then(screen => screen.knownNutrition()));
}

function show(load: () => Promise<Description>): void {
  QVApp.ui.prepareMainView();
  const id = 'nutrition_carousel';
  QVApp.ui.showExperience(later(load, { id, back: { rank: back_rank.nutrition, go: goBack } }));
  endBusy('main_view');
}

/** From the menu to the page, from another page to that of the day, and from there out of the nutrition. */
function goBack(): void {
  const pages = find('nutrition_carousel', Container);
  const is_on_menu = device_type !== 'Tablet' && pages?.activeIndex === 0 && pages.pages.length > 1;
  if (is_on_menu) pages.next();
  else if (pages && stored.nutrition_content_location.get() !== 'NutritionDashboard') openDayPage();
  else if (app_horizontal_version === 'nutrition') phone.app.exit();
  else QVApp.ui.openMainTab();
}

/** Whether the main view shows the nutrition. */
export function isNutritionOpen(): boolean {
  return find('nutrition_carousel') !== undefined;
}

/** Ends the nutrition with all that belongs to it, for the training to take its place. */
export function closeNutrition(): void {
  const nutrition = find('nutrition_carousel');
  if (!nutrition) return;
  nutrition.clearListeners();
  for (const id of ['nutrition_sheet', 'custom_food_sheet']) find(id)?.destroy();
  nutrition.destroy();
}

/** Whether a food lies open over the list that it was chosen from. */
export function isFoodOpen(): boolean {
  return find('food_item') !== undefined;
}

export function closeFood(): void {
  withCode(
    () => import('./foods/food_frame'),
    frame => frame.closeFood(),
  );
}

/** The numbers of the recipes that have a picture. */
export function picturedMeals(): Promise<readonly number[]> {
  return untilThere(() => import('./foods/shipped_pictures.json')).then(pictures => pictures.meals);
}

/** What tells where the picture of a food lies, by its number. */
export function foodPictures(): Promise<(NDB_no: number) => string | undefined> {
  return import('./foods/food_pictures').then(pictures => pictures.foodPictureAddress);
}

/** Opens the page of the viewed day. */
function openDayPage(): void {
  withCode(
    () => import('./pages'),
    pages => pages.openDayPage(),
  );
}

/** Opens what the user has eaten of late. */
export function openFoodHistory(): void {
  QVApp.ui.openLate(
    () => import('./server_pages'),
    pages => pages.openFoodHistory(),
  );
}

/** The server has a meal that was logged: shows what it has added to the day, and what would fit now. */
export function showLoggedMeal(title: string): void {
  withCode(
    () => import('./meals/logged_meals'),
    meals => meals.showLoggedMeal(title),
  );
}

/** Fetches everything about the viewed day. */
export function downloadDay(): void {
  withCode(loadDay, day => day.downloadDay());
}

/** Shows the nutrition of the day that is viewed now in place of another day's. */
export function showOtherDay(): void {
  withCode(loadDay, day => day.showOtherDay());
}

/** Shows the viewed day from what is already here. */
export function fillNutrition(): void {
  withCode(loadDay, day => day.fillNutrition());
}

/** Shows the viewed day from the phone, or a page that asks for a connection. */
export function fillNutritionOffline(loadtype: string): void {
  withCode(loadDay, day => day.fillNutritionOffline(loadtype));
}

/** Fetches the targets of the viewed day: at every start, and with them the screen that may be opened next. */
export function downloadTargets(): void {
  whenIdle(prepareScreen);
  withCode(loadDay, day => day.downloadTargets());
}

/** The user has changed their targets: the bars are made anew. */
export function renewTargets(): void {
  find('nutrition_targets_contents')?.destroy();
  withCode(loadDay, day => day.downloadTargets(true));
}

const recommendations = ['food_recommendations_store', 'recommended_meals_store'];

/** What is recommended may hold what the user doesn't eat any more: it goes from the screen and the phone at once. */
export function withdrawRecommendations(): void {
  stored.stored_recommendations_date.forget();
  for (const id of recommendations) findStore(id)?.replaceAll();
  find('recommended_foods', Container)?.removeAll();
}

/** Another phone has said what the user doesn't eat: the open page of it and all recommendations follow. */
export function followRefusedFoods(): void {
  withdrawRecommendations();
  renewRecommendations();
  if (!isNutritionOpen() || !areFoodPreferencesOpen()) return;
  withCode(
    () => import('./pages'),
    pages => pages.openPage(pages.lastPage()),
  );
}

/** Whether the user is asked what they eat, and not how they train. */
export function isAmongFoods(): boolean {
  const is_nutrition = app_horizontal_version === 'nutrition' || !QVApp.ui.isAt('settings');
  return is_nutrition && areFoodPreferencesOpen() && !isSignedOut();
}

/** The user eats other things now: other foods and meals are recommended. */
export function renewRecommendations(): void {
  const has_been_open = recommendations.some(id => findStore(id));
  // The last of several answers brings them.
  const is_known = !QVApp.net.newerThan(moment())('restricted_food_group');
  if (!has_been_open || !is_known) return;
  find('recommended_foods', Container)?.removeAll();
  withCode(
    () => import('./list_downloads'),
    lists => {
      void lists.downloadRecommendedFoods();
      void lists.downloadRecommendedMeals();
    },
  );
}
