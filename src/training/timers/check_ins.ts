import { notBuilt } from '../../platform/not_built';
import { find } from '../../platform/screen';

/** Makes the place of the checks before and after a workout, hidden, unless it is there. */
export function addPreWorkoutCarousel(): void {
  if (!find('pre_workout_carousel')) notBuilt('addPreWorkoutCarousel');
}

export function setPreWorkoutView(_view?: string, _animated?: boolean): void {
  notBuilt('setPreWorkoutView');
}

/** Whether a check lies over the exercise cards. */
export function isCheckInShown(): boolean {
  return find('pre_workout_carousel')?.isHidden === false;
}

/** The title of the check that lies over the exercise cards. */
export function checkInTitle(): string {
  return find('pre_workout_carousel')?.own.title ?? '';
}

/** Takes a check off the exercise cards. */
export function hideCheckIn(): void {
  find('pre_workout_carousel')?.hide();
}

/** Whether there is a page on which the user tells how they feel. */
export function hasFeelingCheck(): boolean {
  return find('feeling_sheet') !== undefined;
}

/** Whether there is a page with fitness tests among the checks. */
export function hasTestCheck(): boolean {
  return find('adaptive_testing_holder') !== undefined;
}

/** Takes the fitness tests from among the checks. */
export function removeTestCheck(): void {
  find('adaptive_testing_holder')?.destroy();
}
