import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import { device_type } from '../common/device';
import * as stored from '../common/stored';
import * as kept from '../training/session/kept';
import { session } from '../training/session/session';

type Experience = 'training' | 'nutrition';

/** Whether nutrition was opened since the page loaded; training always is the first. */
let nutrition_opened = false;

/** Puts the other experience into the main view, in place of the one that is left, and shows today there. */
export function switchExperience(destination: Experience, source: Experience): void {
  QVApp.net.reportUsage('switch_experience', `to_${destination}`, `from_${source}`, true);
  QVApp.ui.closeAllLayers();
  if (device_type !== 'Tablet') keepPage(source);
  QVApp.workout.viewToday();
  QVApp.ui.noteExperience(destination);
  if (destination === 'nutrition') openNutrition();
  else openTraining();
}

/** An experience opens again on the page that was left. */
function keepPage(experience: Experience): void {
  const page = QVApp.ui.currentPages()?.activeIndex;
  if (page === undefined) return;
  if (experience === 'training') kept.keepPage(page);
  else QVApp.nutrition.keepPage(page);
}

function openNutrition(): void {
  QVApp.workout.closeTraining();
  if (nutrition_opened && stored.downloaded_nutrition_date.isOf(viewed_day)) {
    return QVApp.nutrition.reopenNutrition();
  }
  nutrition_opened = true;
  QVApp.nutrition.openNutrition();
}

function openTraining(): void {
  if (!session.was_day_shown) QVApp.workout.openTraining('hard');
  else if (!stored.downloaded_exercise_date.isOf(viewed_day)) QVApp.workout.openTraining('experience_switch');
  else {
    QVApp.workout.buildTrainingScreen();
    QVApp.workout.fillTraining();
    QVApp.workout.returnToPlace();
  }
}
