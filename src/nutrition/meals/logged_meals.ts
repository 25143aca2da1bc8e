import { QVApp } from '../../app';
import type { Notification } from '../../notifications';
import { findStore } from '../../platform/data';
import type { Reply } from '../../platform/http';
import { text } from '../../res';
import { downloadFoodLog, downloadNutritionTargets } from '../day_loading';
import { downloadRecommendedMeals } from '../list_downloads';

interface Served {
  quantity_in_grams: number;
}

/** Shows what a meal has added to the day, and what would fit now. The list of recipes alone wouldn't tell. */
export function showLoggedMeal(title: string): void {
  findStore<Notification>('notification_single')?.replaceAll([
    { type: 'eat', icon: 'ion-checkmark', group_title: text('nutrition_menu_foodlog'), short_text: title },
  ]);
  QVApp.notifications.showNotificationBanner();
  downloadFoodLog();
  downloadNutritionTargets();
  void downloadRecommendedMeals();
}

/**
 * Asks the server whether a meal is in its food log although the reply was lost: each ingredient's amount under an id
 * of its own that wasn't known before. The text of the reply is empty when it isn't.
 */
export async function askForMeal(
  date_holder: string,
  ingredients: Record<string, Served>,
  known_ids: readonly number[],
): Promise<Reply> {
  const { net } = QVApp;
  const reply = await net.post('stringtest_nutrition_food_log.php', { ...net.commonFields(), date_holder });
  const rows = reply.ok && net.decodeReply(reply.text);
  // Without a list nobody knows whether it is there.
  if (!Array.isArray(rows)) return { ...reply, ok: false };
  const unknown = rows.filter(
    row => row?.nutrition_record_id && !known_ids.includes(Number(row.nutrition_record_id)),
  );
  const is_logged = Object.values(ingredients).every(({ quantity_in_grams }) => {
    const place = unknown.findIndex(
      row => Math.abs(Number(row.quantity_in_grams) - quantity_in_grams) < 0.01,
    );
    if (place >= 0) unknown.splice(place, 1);
    return place >= 0;
  });
  return { ...reply, text: is_logged ? 'logged' : '' };
}
