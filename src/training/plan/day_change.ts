import { QVApp } from '../../app';
import { addDays, formatYmd } from '../../platform/dates';
import { Container, find, withClass } from '../../platform/screen';
import { removeStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import { downloadTrainingData } from './day_download';
import { isDayStored } from './day_storage';
import { addFloatingDate } from './floating_date';
import { fillTrainingCardOffline } from './offline_fill';

/** How many days the viewed day lies ahead of today. */
let date_offset = 0;

/** Goes on to the next day or back to the one before, in training and nutrition alike. */
export function changeDay(type: 'forward' | 'backward'): void {
  const offset = date_offset + (type === 'forward' ? 1 : -1);
  const day = addDays(formatYmd(today()), offset);
  const is_online = QVApp.net.connectionIsOnline();
  if (is_online || (find('training_carousel') && isDayStored(day))) {
    date_offset = offset;
    viewDay(day);
    showDay(is_online);
  } else QVApp.shell.noInternetConnectionDialog();
  QVApp.net.storeSQMData('change_day', type);
}

function viewDay(day: string): void {
  QVApp.shell.setViewedDay(day);
  writeStored('training_location_exercise', '0');
  writeStored('training_location_date', day);
  writeStored('training_active_index', '0');
  const training = find('training_carousel');
  if (training) {
    training.toggleClass('before_today', date_offset < 0);
    if (date_offset !== 0) find('workout_intro')?.destroy();
    if (date_offset !== 0 && QVApp.shell.device_type !== 'Tablet') dressForOtherDay();
    else dressForToday();
  }
  writeDateHeaders();
}

function showDay(is_online: boolean): void {
  if (find('training_carousel')) {
    for (const view of ['preworkout', 'adaptive_testing_holder', 'postworkout'])
      removeStored(`viewing_${view}`);
    if (is_online) downloadTrainingData('change_day');
    else fillTrainingCardOffline('offlinehandling', 'experience_switch');
  } else if (find('nutrition_carousel')) {
    find('recommended_foods', Container)?.removeAll();
    QVApp.nutrition.downloadNutritionData();
  }
}

function dressForOtherDay(): void {
  addFloatingDate();
  find('get_started_button')?.destroy();
  find('workout_greeting_text')?.destroy();
  find('date_header_floating')?.show();
  const header = find('training_menu_header');
  header?.addClass('not_today');
  QVApp.timers.setPreWorkoutView('exercise', false);
  if (find('completed_workout_panel')) header?.removeClass('block_blue_background');
}

function dressForToday(): void {
  find('date_header_floating')?.hide();
  const header = find('training_menu_header');
  header?.removeClass('not_today');
  const completed = find('completed_workout_panel');
  completed?.show();
  if (completed) header?.addClass('block_blue_background');
}

function writeDateHeaders(): void {
  const [floating, standing] = [QVApp.ui.loadDateHeaderFloating(), QVApp.ui.loadDateHeaderTextObject()];
  for (const header of withClass('date_header_object')) {
    header.setContent((header.id === floating.id ? floating : standing).content ?? '');
  }
}
