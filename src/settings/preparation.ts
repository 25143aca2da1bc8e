/** What the settings fetch before anybody opens them. */

import { QVApp } from '../app';
import { downloadWhenIdle, loadWhenIdle } from '../platform/idle';
import { LateCode, loadOnce } from '../platform/late_code';

export const sheet = new LateCode(() => import('./sheet'));

/** Fetches the menu with its pictures, so that it then opens in one step. */
export const prepareSettings = loadOnce(() => sheet.load().then(code => code.loadMenuPictures()));

export const downloads = new LateCode(() => import('./download'));

/** Fetches what the settings show, once the day stands. Nothing waits for it. */
export function downloadSettings(): void {
  const { downloadEquipment, downloadPreferences, downloadScheduledMuscles } = downloads.whenThere;
  downloadWhenIdle(downloadPreferences);
  downloadWhenIdle(() => QVApp.fitness_tests.downloadTests());
  downloadWhenIdle(downloadScheduledMuscles);
  downloadWhenIdle(downloadEquipment);
  downloadWhenIdle(() => QVApp.exercises.downloadExclusions());
  downloadWhenIdle(() => QVApp.health.noteAuthorization());
  loadWhenIdle(prepareSettings);
}
