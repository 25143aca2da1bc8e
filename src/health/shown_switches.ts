import { withClass } from '../platform/screen';
import { ToggleField } from '../platform/screen/fields/check_box';

/** The app itself is turning a switch: what it stands for has happened already. */
export let superficial_switch_change_only_health = false;

/** Shows in every open pane that something is on or off. */
export function showSwitch(name: 'health_switch' | 'wearable_switch', is_on: boolean): void {
  superficial_switch_change_only_health = true;
  for (const shown of withClass(name)) if (shown instanceof ToggleField) shown.setValue(is_on ? 1 : 0);
  superficial_switch_change_only_health = false;
}
