import { writeStored } from '../storage';
import { store } from './store';

/** The bridge to a watch. There is none here: most operations do nothing and never answer. */
export const watchkit = {
  has_watch: false,

  /** Fails within the call, and the training loads as it does without a watch. */
  checkWatchCommands(_ok?: (command: string) => void, fail?: () => void): void {
    fail?.();
  },

  /** Keeps a fact for the phone's own side. */
  setDataPoint(key: string, value: string | number, _flag?: string): void {
    writeStored('android_user_notreviewed', 'YES');
    store.write(key, value);
  },

  /** Goes on from a good rating to the question for a review in the store, which the app itself asks here. */
  displayReviewController(ask_in_app: () => void): void {
    ask_in_app();
  },

  clearWatchCommands(): void {},
  listenForDataStoreUpdate(): void {},
  isIphoneX(_answer?: (answer: string) => void): void {},
  saveProtocolFormats(_formats: string | false): void {},
  saveCurrentWorkout(_workout: string | false, _flag?: string): void {},
  sendMessageToWatch(_message: string): void {},
  firebaseLogEvent(_feature: string, _action: string, _user_id: string | null): void {},
};
