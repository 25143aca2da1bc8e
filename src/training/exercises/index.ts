import { QVApp } from '../../app';
import { back_rank } from '../../common/screen/back_rank';
import { LateCode } from '../../platform/late_code';
import type { Markup } from '../../platform/markup';
import { type Component, find, later } from '../../platform/screen';
import type { ExerciseInfo } from '../session/exercises';

export { addPictureNames } from './exercise_pictures';
export { isHiitToday, markHiit } from './hiit';
export { clearInformation, showInformation, stopVideo } from './information/exercise_information';
export { removeExercise } from './information/remove_exercise';
export { createLibraryStore, takeInFrequentExercises } from './library/library_store';

/** Opens the library, from which exercises are added to the day. */
export function openLibrary(): void {
  if (find('ex_add_sheet')) return;
  const load = () => import('./library/library_sheet').then(({ librarySheet }) => librarySheet());
  QVApp.workout.addOverTraining(
    later(load, {
      id: 'ex_add_sheet',
      laid_over: true,
      full_screen: true,
      back: { rank: back_rank.add_exercise, go: (sheet: Component) => sheet.hide() },
    }),
  );
}

/** Closes the library from which exercises are added, if it is open. */
export function closeLibrary(): void {
  find('ex_add_sheet')?.hide();
}

/** Whether the user is choosing an exercise to add. */
export function isLibraryOpen(): boolean {
  return find('ex_add_sheet')?.isHidden === false;
}

const row_pictures = new LateCode(async () => {
  await QVApp.bodymaps.loadMaps();
  return import('./row_pictures');
});
export const { fillRows } = row_pictures.whenThere;

/** The small pictures of an exercise in the day's list. Until they can be drawn there are none. */
export function rowPictures(exercise: ExerciseInfo): Markup | undefined {
  return row_pictures.there?.rowPictures(exercise);
}

const range = new LateCode(() => import('./information/one_rm_range'));

/** What was predicted for the exercise on the information page no longer holds. */
export function forgetOneRmRange(): void {
  if (find('one_rm_max')) range.whenThere.forgetOneRmRange();
}

/** Asks whether the exercise in front goes for the day alone or for good, and removes it. */
export function askWhetherToRemove(): void {
  QVApp.ui.openLate(
    () => import('./information/remove_dialog'),
    dialog => dialog.askWhetherToRemove(),
  );
}

export const { downloadExclusions } = new LateCode(() => import('./exclusions')).whenThere;
export const { videoAddress } = new LateCode(() => import('./information/exercise_video')).whenThere;
export const { showReplacement, tellReplacementRefused } = new LateCode(
  () => import('./library/replace_exercise'),
).whenThere;
