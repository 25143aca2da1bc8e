import { showError } from '../common/screen/dialogs';

/** Tells who trains chosen muscles alone that one has to stay chosen. */
export function tellMuscleIsNeeded(): void {
  showError('dialogs_header_cant_do_this', 'dialogs_header_cant_do_this_nomuscles');
}
