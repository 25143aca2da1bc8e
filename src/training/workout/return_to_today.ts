import { QVApp } from '../../app';
import { isTodayViewed, todays_date } from '../../common/days';
import { formatYmd } from '../../platform/dates';
import { today } from '../../platform/tasks';
import { isLeftOpen } from '../session/kept';
import { whenSession } from '../session/session';
import { goToDay } from './day_change';
import { showExerciseList } from './screen_parts';

/**
 * Who comes back after a long time means today, and no longer the day that they had looked at: what they log would be lost
 * on that. A workout that they are in the middle of stays.
 */
export function returnToToday(): void {
  // A rest that is long over ends first.
  whenSession(
    ({ set }) => !set,
    () => {
      if (isTodayViewed() || isLeftOpen(todays_date)) return;
      closeLayersOfDay();
      goToDay(formatYmd(today()));
      // The exercise in front was the other day's.
      showExerciseList(false);
    },
  );
}

/** What lies over the screen is about the day that is left, but for a food that is still being entered. */
function closeLayersOfDay(): void {
  const { nutrition, ui } = QVApp;
  if (nutrition.isFoodToAddOpen() || ui.opened().over.includes('custom_food')) return;
  if (nutrition.isFoodOpen()) nutrition.closeFood();
  else ui.closeAllLayers();
}
