import type { FramedPage } from '../../protocol';
import { QVApp } from '../app';
import { user_id } from '../common/device';
import { PageFrame } from '../platform/screen/page_frame';
import { text } from '../res';
import { openNutritionSheet } from './nutrition_sheet';

/** From so many letters on, a title takes two lines on a phone. */
const long_title = 28;

/** Opens the server's page about a food, or about all of them. */
export function openFoodExplorer(food?: { NDB_no: number; food_name: string }): void {
  const page = '/Food_Explorer_iphone_https.html';
  if (food)
    openServerPage(page, `${text('basic_words_explore')} - ${food.food_name}`, {
      food_id: `${food.NDB_no}`,
    });
  else openServerPage(page, text('nutrition_menu_food_explorer'));
}

/** Opens the server's page about what the user has eaten of late. */
export function openFoodHistory(): void {
  const title = `${text('basic_words_nutrition')} - ${text('basic_phrases_last_30_days')}`;
  openServerPage('/Nutrition_Over_Time_wenlotest.html', title);
}

/** Shows a page at the server's root over the screen. */
function openServerPage(page: FramedPage, title: string, details: Record<string, string> = {}): void {
  const query = new URLSearchParams({ user_id: String(user_id), source: 'android', ...details });
  const address = QVApp.net.serverAddress(`${page}?${query}`);
  openNutritionSheet(
    title,
    { type: PageFrame, cls: 'iframe_panel', address, title },
    { cls: title.length > long_title ? 'has_long_title' : '' },
  );
}
