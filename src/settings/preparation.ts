/** What the settings fetch before anybody opens them. */

import { QVApp } from '../app';
import { whenIdle } from '../platform/idle';
import { loadOnce } from '../platform/load_once';
import { untilThere } from '../platform/missing_files';

export const menuCode = loadOnce(() => import('./menu'));
const menuPictures = loadOnce(() => menuCode().then(menu => menu.loadMenuPictures()));

/** Fetches the menu with its pictures, so that it then opens in one step. */
export const prepareMenu = (): Promise<unknown> => Promise.all([menuPictures(), QVApp.bodymaps.loadMaps()]);

/** A write that waits for an answer waits for the file as well. */
export const downloads = () => untilThere(() => import('./download'));

/** Fetches what the settings show, once the day stands. Nothing waits for it. */
export function downloadSettings(): void {
  const { downloadLater } = QVApp.net;
  downloadLater(() => downloads().then(each => each.downloadPreferences()));
  downloadLater(() => QVApp.fitness_tests.downloadTests());
  downloadLater(() => downloads().then(each => each.downloadScheduledMuscles()));
  downloadLater(() => downloads().then(each => each.downloadEquipment()));
  downloadLater(() => QVApp.exercises.downloadExclusions());
  downloadLater(() => QVApp.health.noteAuthorization());
  whenIdle(prepareMenu);
}
