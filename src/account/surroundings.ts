import type { Description } from '../platform/screen';

/** How the user has signed in. */
export type Way = 'login' | 'registration';

/** What stands around the account: the visitor's questions before the sign-in, and the app after it. */
interface Surroundings {
  /** Puts the login in the place of the questions, with a button beside it that leads back. */
  showInsteadOfQuestions(pane: Description, way_back: Description): void;
  openQuestions(): void;
  /** The phone can remind the visitor from now on. */
  remindVisitor(): void;
  /** A user has signed in: what the visitor had goes. */
  endVisit(way: Way): void;
  /** Opens the app for the signed-in user, as soon as all of its code is there. */
  openApp(way: Way): Promise<void>;
  /** Settings of the account were changed elsewhere. */
  settingsChanged(): void;
  /** Ends all reminders: the user signs out. */
  endReminders(): Promise<unknown>;
}

export let surroundings: Surroundings;

/** To be called before the first screen. */
export function defineSurroundings(around_account: Surroundings): void {
  surroundings = around_account;
}
