import { device_type } from '../common/device';
import { find, openBoxes, showUnasked, viewport } from '../platform/screen';
import { after, type Task } from '../platform/tasks';
import { is_check_shown, is_editing_set, is_set_timer_running } from '../training/session/session';
import { currentPages } from './experience';
import { chosenTab, opened, type Tab } from './opened';

/** Where something may appear that nobody has asked for. The training is two spots: its list, and its exercises. */
export type Spot = Exclude<Tab, 'training'> | 'exercise_list' | 'exercises';

/** How often, in ms, it is tried again: on the heels of what was in the way, before a thumb is on the way to the screen. */
const pause = 200;

/**
 * Shows what comes unasked once the user is at one of those spots and busy with nothing: no set or rest is under way,
 * nothing is typed, and neither a sheet nor a question is open. Gives the way to withdraw it until then.
 */
export function whenUserIsFree(spots: readonly Spot[], show: () => void): Task {
  let next: Task | undefined;
  const look = () => {
    if (isFree() && spots.includes(spot())) showUnasked(show);
    else next = after(pause, look);
  };
  next = after(0, look);
  return { cancel: () => next?.cancel() };
}

function spot(): Spot {
  const tab = chosenTab();
  if (tab !== 'training') return tab;
  return currentPages()?.activeIndex === 1 ? 'exercises' : 'exercise_list';
}

/** Whether the user sees a check of the workout, and neither the exercise list nor another screen. */
export function isCheckInFront(): boolean {
  const is_seen = device_type === 'Tablet' ? chosenTab() === 'training' : spot() === 'exercises';
  return is_check_shown && is_seen;
}

function isFree(): boolean {
  const { over, left } = opened();
  const is_covered = over.length > 0 || left !== undefined || openBoxes().length > 0;
  const is_training = is_editing_set || is_set_timer_running || isCheckInFront();
  return find('main_view') !== undefined && !is_covered && !is_training && !viewport.hasFocusedInput;
}
