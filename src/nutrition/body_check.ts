import { QVApp } from '../app';
import * as stored from '../common/stored';
import { richText } from '../platform/markup';
import { openNutritionSheet } from './nutrition_sheet';

/** Asks for height, age and weight when the server has none, once: the targets follow from them. */
export async function checkBodyDataRecorded(): Promise<void> {
  const reply = await QVApp.net.postWithRetry('body_data_recorded_check', QVApp.net.commonFields, {
    counter: 'check_body_data_recorded',
    timeout: 4000,
  });
  if (!reply.ok) return;
  stored.body_measurement_prompted.set();
  if (reply.text === 'false') QVApp.ui.whenUserIsFree(['nutrition'], askForBodyData);
}

function askForBodyData(): void {
  const pane = QVApp.preferences.bodyPane('nutrition', 'us_customary');
  openNutritionSheet(richText('buttons_get_started'), pane, { z: 2 });
}
