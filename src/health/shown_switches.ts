import { withClass } from '../platform/screen';
import { ToggleField } from '../platform/screen/fields/check_box';

/** The app itself is turning a switch, to show what has happened already: nothing may follow from that. */
export let is_switch_only_shown = false;

/** Shows in every open pane that something is on or off. */
export function showSwitch(name: 'health_switch' | 'wearable_switch', is_on: boolean): void {
  is_switch_only_shown = true;
  for (const shown of withClass(name)) if (shown instanceof ToggleField) shown.setValue(is_on ? 1 : 0);
  is_switch_only_shown = false;
}
