import { QVApp } from '../../app';
import { app_horizontal_version, device_type } from '../../common/device';
import { phone } from '../../platform/phone';
import { Container, find } from '../../platform/screen';
import { activeCard, exercisesStore } from './day';
import { hideAddExProtocolInputs } from './set_editor';

/** From page to page of the training screen, and out of the app from the first one. */
export function leaveTraining(screen: Container): void {
  if (device_type === 'Tablet') phone.app.exit();
  else if (screen.activeIndex > 0) screen.previous();
  else if (app_horizontal_version === 'nutrition') QVApp.ui.clickNutritionNav();
  else phone.app.exit();
}

/** Confirms the set that is being edited on the card in front; false when there is none. */
export function leaveOpenSet(): boolean {
  const { card_number, ex_ord } = activeCard()?.own ?? {};
  const exercise = exercisesStore()?.find('ex_ord', ex_ord);
  const form = find(`perf_inputs${card_number}`, Container);
  if (!exercise || !form || form.isHidden || find('no_workout')) return false;
  if (find('add_ex_protocol_done')) {
    hideAddExProtocolInputs(exercisesStore()!.indexOf(exercise), exercise.get('protocol_type'), card_number);
  } else for (const field of [...form.items]) field.fire('action');
  return true;
}
