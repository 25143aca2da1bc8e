import { QVApp } from '../../app';
import { back_rank } from '../../common/back_rank';
import { loadOnce, withCode } from '../../platform/load_once';
import { untilThere } from '../../platform/missing_files';
import { type Component, find, later } from '../../platform/screen';
import type { ExerciseInfo } from '../session/exercises';

export { downloadExclusions } from './exclusions';
export { addPictureNames, exercises_with_picture } from './exercise_pictures';
export { efforts_by_modality, isHiitToday, markHiit, modalities_with_curve } from './hiit';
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

/** What was predicted for the exercise on the information page no longer holds. */
export function forgetOneRmRange(): void {
  if (find('one_rm_max'))
    withCode(
      () => import('./information/one_rm_range'),
      range => range.forgetOneRmRange(),
    );
}

/** Asks whether the exercise in front goes for the day alone or for good, and removes it. */
export function askWhetherToRemove(): void {
  QVApp.ui.openLate(
    () => import('./information/remove_dialog'),
    dialog => dialog.askWhetherToRemove(),
  );
}

const exerciseVideo = loadOnce(() => import('./information/exercise_video'));

/** Where the video of an exercise of the day is; undefined when it has none, or none can be had now. */
export async function videoAddress(ex_id: number): Promise<string | undefined> {
  const url = (await untilThere(exerciseVideo)).exerciseVideo(ex_id, true)?.url;
  return url?.startsWith('NO_') ? undefined : url;
}

const exerciseImpact = loadOnce(() => import('./information/exercise_impact'));

/** Shows what an exercise does to the body in the small pictures of its row, whose ids end with the target. */
export function showImpact(exercise: ExerciseInfo, target: string): Promise<void> {
  return new Promise(resolve =>
    withCode(exerciseImpact, impact => resolve(impact.showImpact(exercise, target))),
  );
}
