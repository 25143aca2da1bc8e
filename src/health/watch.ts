import { QVApp } from '../app';
import { LateCode } from '../platform/late_code';
import type { WatchCommand } from '../platform/phone/watchkit';
import { find } from '../platform/screen';
import { after } from '../platform/tasks';

const { requestWorkout } = new LateCode(() => import('./watch_workout')).whenThere;
const { setNewWorkoutPhase, showExerciseVideo, watchBlockPhoneOperations, watchReleasePhone } = new LateCode(
  () => import('./phone_block'),
).whenThere;

export { watchBlockPhoneOperations };

/** What the watch wants while its workout is on the way; undefined when none is. */
let held_command: WatchCommand | undefined;
let has_just_synced = false;

/** Lets a watch call the app by the names that it knows, and gives it the day. */
export function listenToWatch(): void {
  Object.assign(globalThis, {
    watchBlockPhoneOperations,
    watchReleasePhone,
    setNewWorkoutPhase,
    syncWorkoutFromWatch,
  });
  watchkit.listenForDataStoreUpdate(copyDayToWatch);
}

/** Shows the exercise in front on the screen that holds the phone, if that is there. */
export function followExerciseInFront(): void {
  if (find('block_phone_mask')) showExerciseVideo();
}

/** Takes the watch's workout in place of the phone's. The command says what has happened there. */
function syncWorkoutFromWatch(command?: WatchCommand): 'synced' | undefined {
  watchkit.clearWatchCommands();
  if (has_just_synced) return undefined;
  has_just_synced = true;
  after(1000, () => {
    has_just_synced = false;
  });
  held_command = command ?? held_command ?? '';
  requestWorkout();
  return 'synced';
}

/** What the watch wanted, once its workout is there. */
export function takeHeldCommand(): WatchCommand {
  const command = held_command ?? '';
  held_command = undefined;
  return command;
}

/** Hands the viewed day's workout to the watch, where there is one that holds no newer sets. */
export function copyDayToWatch(): void {
  if (!watchkit.has_watch) return;
  // An earlier request for the watch's workout had no answer.
  if (held_command !== undefined) return void syncWorkoutFromWatch();
  const copy = async () => watchkit.saveCurrentWorkout(await QVApp.plan.dayForWatch(), 'reload_interface');
  watchkit.checkWatchCommands(command => {
    if (command === 'no_watch') copy();
  }, copy);
}
