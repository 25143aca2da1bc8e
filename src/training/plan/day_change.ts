/*
 * Moves the viewed day one step forward or back and makes the open list page, training or
 * nutrition, follow it. The position is kept as an offset from today, and a step is taken only
 * when a connection or a stored workout can supply the new day. The day is recorded and the page
 * reset before anything is fetched or loaded, because the download asks for whatever day is viewed
 * at that moment.
 */
import { QVApp } from '../../app';
import { addDays, formatYmd } from '../../platform/dates';
import { Container, find, withClass } from '../../platform/screen';
import { removeStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';
import { downloadTrainingData } from './day_download';
import { isDayStored } from './day_storage';
import { addFloatingDate } from './floating_date';
import { fillTrainingCardOffline } from './offline_fill';
import { noteStoredDayShown } from './plan_state';

/** How many days the viewed day lies ahead of today. */
let date_offset = 0;

/** What the list page says of one day only. The next fill makes what the new day needs. */
const parts_of_a_day = [
  'workout_intro',
  'get_started_button',
  'workout_greeting_text',
  'completed_workout',
  'completed_workout_panel',
];

/** Goes on to the next day or back to the one before, in training and nutrition alike. */
export function changeDay(type: 'forward' | 'backward'): void {
  // Stays local until the step is granted, so a refused one leaves date_offset where it was.
  const offset = date_offset + (type === 'forward' ? 1 : -1);
  const day = addDays(formatYmd(today()), offset);
  const is_online = QVApp.net.connectionIsOnline();
  // Offline, only the training page can go on, and only to a day whose workout is on the phone;
  // nutrition always needs the connection here.
  if (is_online || (find('training_carousel') && isDayStored(day))) {
    date_offset = offset;
    viewDay(day);
    showDay(is_online);
  } else QVApp.shell.noInternetConnectionDialog();
  QVApp.net.storeSQMData('change_day', type);
}

function viewDay(day: string): void {
  QVApp.shell.setViewedDay(day);
  noteStoredDayShown(false);
  writeStored('training_location_exercise', '0');
  writeStored('training_location_date', day);
  writeStored('training_active_index', '0');
  find('training_carousel')?.toggleClass('before_today', date_offset < 0);
  find('training_menu_header')?.toggleClass('not_today', date_offset !== 0);
  find('training_menu_header')?.removeClass('block_blue_background');
  // Not every part is on the page each time, hence the optional call.
  for (const id of parts_of_a_day) find(id)?.destroy();
  if (date_offset === 0) find('date_header_floating')?.hide();
  else if (find('training_carousel')) showOtherDay();
  writeDateHeaders();
}

function showOtherDay(): void {
  addFloatingDate();
  find('date_header_floating')?.show();
  QVApp.timers.setPreWorkoutView('exercise', false);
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

/**
 * The header whose id is that of the floating one gets the floating text, all others the standing
 * text; missing content becomes an empty string.
 */
function writeDateHeaders(): void {
  const [floating, standing] = [QVApp.ui.loadDateHeaderFloating(), QVApp.ui.loadDateHeaderTextObject()];
  for (const header of withClass('date_header_object')) {
    header.setContent((header.id === floating.id ? floating : standing).content ?? '');
  }
}
