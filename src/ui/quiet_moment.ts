import { device_type } from '../common/device';
import { a_frame } from '../common/screen/constants';
import { find, layer_changes, openBoxes, showUnasked, viewport } from '../platform/screen';
import { RestartableTask, type Task } from '../platform/tasks';
import { follow, is_check_shown, is_editing_set, is_set_timer_running } from '../training/session/session';
import { currentPages } from './experience';
import { chosenTab, in_front, isWorkoutFormOpen, opened, type Tab } from './opened';

/** Where something may appear that nobody has asked for. The training is two spots: its list, and its exercises. */
export type Spot = Exclude<Tab, 'training'> | 'exercise_list' | 'exercises';

/** On the third page the user reads about an exercise. */
const training_pages: readonly Spot[] = ['exercise_list', 'exercises'];

/** What waits for that, in the order in which it came. */
const waiting = new Set<() => void>();
const look_around = new RestartableTask(() => {
  for (const look of [...waiting]) look();
}, a_frame);

/**
 * Shows what comes unasked once the user is at one of those spots and busy with nothing: no set or rest is under way,
 * nothing is typed, and no sheet, form or question is open. Gives the way to withdraw it until then.
 */
export function whenUserIsFree(spots: readonly Spot[] | 'anywhere', show: () => void): Task {
  const look = () => {
    if (!isFree() || !(spots === 'anywhere' || spots.some(each => each === spot()))) return;
    waiting.delete(look);
    showUnasked(show);
  };
  waiting.add(look);
  followUser();
  look_around.start();
  return { cancel: () => waiting.delete(look) };
}

/** On the heels of what was in the way, before a thumb is on the way to the screen. */
function lookAround(): void {
  if (waiting.size > 0) look_around.start();
}

function followUser(): void {
  follow(lookAround);
  in_front.follow(lookAround);
  layer_changes.follow(lookAround);
  window.addEventListener('focusout', lookAround);
}

function spot(): Spot | undefined {
  const tab = chosenTab();
  if (tab !== 'training') return tab;
  // A tablet has them side by side, and no active one.
  return training_pages[Math.max(0, currentPages()?.activeIndex ?? 0)];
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
  const is_answering = isWorkoutFormOpen() || viewport.hasFocusedInput;
  return find('main_view') !== undefined && !is_covered && !is_training && !is_answering;
}
