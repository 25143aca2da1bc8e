import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { app_horizontal_version, user_id } from '../../common/device';
import { inTurn } from '../../platform/in_turn';
import { RestartableTask } from '../../platform/tasks';
import { areFiguresShown, showFigures } from './workout_figures';

/** Asks for the calories that the viewed day's workout burned, and shows them with the completed workout. */
export function downloadCalories(): void {
  request.start();
}

const request = new RestartableTask(() => {
  if (!areFiguresShown()) return;
  // The server counts the sets that it has: without a connection, it is asked later.
  if (!QVApp.net.isOnline() || QVApp.net.hasUnsentWrites()) request.start();
  else void showCalories();
}, 500);

const askInTurn = inTurn();

async function showCalories(): Promise<void> {
  const isNews = askInTurn();
  const day = viewed_day;
  const form = () => ({
    user_id,
    date_holder: day,
    mobileSite: true,
    app_horizontal_version,
    page_source: 'training',
  });
  const options = { counter: 'download_calorie_data' } as const;
  const reply = await QVApp.net.postWithRetry('general_calculate_calories_burned', form, options);
  const calories = reply.text.trim();
  if (!reply.ok || !calories || !Number.isFinite(Number(calories)) || day !== viewed_day) return;
  if (isNews()) showFigures({ day, calories: Number(calories) });
}
