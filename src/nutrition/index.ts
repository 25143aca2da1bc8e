import { QVApp } from '../app';
import { app_horizontal_version, device_type, isSignedOut } from '../common/device';
import { back_rank } from '../common/screen/back_rank';
import { endBusy } from '../common/screen/busy_mask';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';
import { loadWhenIdle } from '../platform/idle';
import { LateCode, loadOnce } from '../platform/late_code';
import { moment } from '../platform/moment';
import { phone } from '../platform/phone';
import { Container, type Description, find, later } from '../platform/screen';
import { areFoodPreferencesOpen } from './settings_pages';

export { defineLogWrites, defineNutritionWrites } from './nutrition_writes';
export {
  customTargetsPage,
  foodPreferencesPage,
} from './settings_pages';

/*
 * Screens and downloads come with the first tap on the tab, and are fetched ahead. A call of one of the functions below
 * before that starts the fetching.
 */
const screen = new LateCode(() => import('./nutrition_screen'));
const day = new LateCode(() => import('./day_loading'));
const pages = new LateCode(() => import('./pages'));
const lists = new LateCode(() => import('./list_downloads'));
const loadMenuPictures = loadOnce(() => import('./menu').then(menu => menu.loadMenuPictures()));

/** Fetches what the screen needs, so that it then opens in one step. */
export const prepareScreen = (): Promise<unknown> =>
  Promise.all([screen.load(), day.load(), loadMenuPictures(), QVApp.bodymaps.loadMaps()]);

/** The page on which the nutrition opens next: 0 for the menu. */
export function keepPage(page: number): void {
  // What stands there alone for want of a connection is no menu.
  if (find('nutrition_menu')) stored.nutrition_active_index.set(page);
}

/** The nutrition opens with the viewed day next, wherever the user left it. */
export function returnToDay(): void {
  stored.nutrition_content_location.set('NutritionDashboard');
}

/** No page and no burned energy is taken over from an earlier run. */
export function startAfresh(): void {
  stored.nutrition_active_index.set(1);
  for (const energy of [stored.glycogen_burned, stored.calories_burned, stored.calories_burned_healthapp]) {
    energy.forget();
  }
}

/** Shows the nutrition in place of training, and fills it as the connection allows. */
export function openNutrition(): void {
  show(() => screen.load().then(code => code.newNutrition()));
}

/** Shows the nutrition with the day that it holds already. */
export function reopenNutrition(): void {
  show(() => screen.load().then(code => code.knownNutrition()));
}

function show(load: () => Promise<Description>): void {
  QVApp.ui.prepareMainView();
  // The one that had nothing to show, for want of a connection.
  closeNutrition();
  const id = 'nutrition_carousel';
  QVApp.ui.showExperience(later(load, { id, back: { rank: back_rank.nutrition, go: goBack } }));
  endBusy('main_view');
}

/** From the menu to the page, from another page to that of the day, and from there out of the nutrition. */
function goBack(): void {
  const carousel = find('nutrition_carousel', Container);
  const is_on_menu = device_type !== 'Tablet' && carousel?.activeIndex === 0 && carousel.pages.length > 1;
  if (is_on_menu) carousel.next();
  else if (carousel && stored.nutrition_content_location.get() !== 'NutritionDashboard') {
    pages.whenThere.openDayPage();
  } else if (app_horizontal_version === 'nutrition') phone.app.exit();
  else QVApp.ui.openMainTab();
}

export const { openFoodLog } = pages.whenThere;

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

/** Whether the user is about to add a food or meal to the day, or is making a food of their own. */
export function isEnteringFood(): boolean {
  return ['food_item_add', 'custom_food_sheet'].some(id => find(id)?.isLeaving === false);
}

export const { closeFood } = new LateCode(() => import('./foods/food_frame')).whenThere;

const pictures = new LateCode(() => import('../../protocol/food_pictures.json'));

/** The numbers of the recipes that have a picture. */
export const picturedMeals = (): Promise<readonly number[]> => pictures.bring().then(({ meals }) => meals);

/** What tells where the picture of a food lies, by its number. */
export function foodPictures(): Promise<(NDB_no: number) => string | undefined> {
  return import('./foods/food_pictures').then(pictures => pictures.foodPictureAddress);
}

/** Opens what the user has eaten of late. */
export function openFoodHistory(): void {
  QVApp.ui.openLate(
    () => import('./server_pages'),
    pages => pages.openFoodHistory(),
  );
}

export const { downloadAfterMeal, downloadAhead, downloadDay, refreshDay, showOtherDay } = day.whenThere;

/** Fetches the targets of the viewed day: at every start, and with them the screen that may be opened next. */
export function downloadTargets(): void {
  loadWhenIdle(prepareScreen);
  day.whenThere.downloadTargets();
}

/** The user has changed their targets. */
export function renewTargets(): void {
  day.whenThere.downloadTargets(true);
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
  if (isNutritionOpen() && areFoodPreferencesOpen()) pages.whenThere.renewPage();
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
  void lists.whenThere.downloadRecommendedFoods();
  void lists.whenThere.downloadRecommendedMeals();
}
