import './nutrition_screen.css';
import { QVApp } from '../app';
import { device_type } from '../common/device';
import * as stored from '../common/stored';
import type { Container, Description } from '../platform/screen';
import { after, now, RestartableTask, today } from '../platform/tasks';
import { checkBodyDataRecorded } from './body_check';
import { fillNutrition, showAndFetchDay } from './day_loading';
import { isDayHere, startStores } from './day_state';
import { isNutritionOpen } from './index';
import { moveOldFilters } from './meals/meal_filters';
import { menuPage } from './menu';
import { describePage, lastPage, markInMenu, nameOtherDay, showBarOfPage } from './pages';
import { returnPanel } from './targets/panel_place';

/** The screen with empty stores, which are filled as the connection allows. */
export function newNutrition(): Description {
  startStores();
  moveOldFilters();
  const day = { download: showAndFetchDay, fillOffline: showAndFetchDay };
  return nutritionScreen(() => QVApp.ui.fillWithViewedDay(day));
}

/** The screen with what the stores hold already, unless that is of another day. */
export function knownNutrition(): Description {
  return isDayHere() ? nutritionScreen(fillNutrition) : newNutrition();
}

/** The menu and the page that was opened last: one behind the other on a phone, side by side on a tablet. */
function nutritionScreen(fill: () => void): Description {
  const items: Description[] = [
    menuPage(),
    describePage(lastPage()),
    // Where the panel of targets waits while no page shows it.
    { id: 'nutrition_targets_placeholder', laid_over: true, hidden: true, items: [] },
  ];
  const listeners = {
    initialize(screen: Container): void {
      openScreen(screen);
      fill();
    },
  };
  if (device_type !== 'Tablet') return { type: 'carousel.fullscreen', items, listeners };
  return { cls: 'nutrition_side_by_side', layout: 'horizontal', items, listeners };
}

/** Left open overnight, the screen still shows the day before, and logs for it. */
const day_ends = new RestartableTask(() => {
  if (!isNutritionOpen()) return;
  nameOtherDay();
  waitForMidnight();
});

function waitForMidnight(): void {
  const midnight = today().setHours(24, 0, 0, 0);
  day_ends.start(midnight - now());
}

function openScreen(screen: Container): void {
  screen.setActive(stored.nutrition_active_index.get() === 0 ? 0 : 1, false);
  screen.on('activechange', () => {
    QVApp.notifications.closeInsights();
    showBarOfPage();
  });
  returnPanel();
  markInMenu(lastPage());
  showBarOfPage();
  waitForMidnight();
  // Takes long for the first number format of a page.
  after(1000, () => QVApp.ui.prepareKeypad());
  if (!stored.body_measurement_prompted.isOn()) void checkBodyDataRecorded();
}
