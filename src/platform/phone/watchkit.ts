import { readStored, writeStored } from '../storage';
import { type DataPoint, store } from './store';

/** What the page that plays the watch and the app tell each other. It is there as long as a watch is connected. */
export const watch_key = 'simulated_watch';

/** What a watch has done, and wants the phone to take over; nothing when it doesn't say. */
export type WatchCommand = 'set_completed' | 'sync_workout' | '';

let copyDay = (): void => {};

const simulated = () => import('./simulated_watch');

/** The bridge to a watch. Without one most operations do nothing and never answer. */
export const watchkit = {
  get has_watch(): boolean {
    return readStored(watch_key) !== null;
  },

  /**
   * Tells what the watch wants, "no_watch" when that is nothing. Without a watch it fails within the call, and the
   * training loads at once.
   */
  checkWatchCommands(ok?: (command: WatchCommand | 'no_watch') => void, fail?: () => void): void {
    if (watchkit.has_watch) void simulated().then(watch => ok?.(watch.pendingCommand()), fail);
    else fail?.();
  },

  clearWatchCommands(): void {},

  /** From now on the app hears of the watch, and a new one asks for the day. */
  listenForDataStoreUpdate(giveDay: () => void): void {
    copyDay = giveDay;
    addEventListener('storage', followWatch);
  },

  /** Keeps a fact for the phone's own side, and for the watch. */
  setDataPoint(key: DataPoint, value: string | number, _flag?: 'reload_interface'): void {
    writeStored('android_user_notreviewed', 'YES');
    store.write(key, value);
  },

  getDataPoint(answer: (value: string) => void, key: DataPoint): void {
    if (watchkit.has_watch) void simulated().then(watch => watch.readDataPoint(key, answer));
  },

  saveCurrentWorkout(workout: string | false, _flag?: 'reload_interface'): void {
    if (watchkit.has_watch) void simulated().then(watch => watch.takeWorkout(workout));
  },

  /** Hands over the exercises of the watch as JSON. */
  syncWorkoutFromWatch(ok?: (workout: string) => void, fail?: () => void): void {
    if (watchkit.has_watch) void simulated().then(watch => ok?.(watch.handOver()), fail);
  },

  sendCommandToWatch(command: 'stop_watch' | `completed ${WatchCommand}`): void {
    if (watchkit.has_watch) void simulated().then(watch => watch.obey(command));
  },

  /** Goes on from a good rating to the question for a review in the store, which the app itself asks here. */
  displayReviewController(askInApp: () => void): void {
    askInApp();
  },

  // What only other phones have.
  isIphoneX(_answer?: (answer: string) => void): void {},
  saveProtocolFormats(_formats: string | false): void {},
  sendMessageToWatch(_message: string): void {},
  firebaseLogEvent(_feature: string, _action: string, _user_id: string | null): void {},
};

function followWatch({ key }: StorageEvent): void {
  if (key === watch_key) void simulated().then(watch => watch.followDay(copyDay));
}
