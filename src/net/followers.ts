import type { NewPlan, Replacement } from './plan_writes';
import type { RatedSet } from './rating_writes';

/** What the rest of the app does once the server has heard of something. */
interface WriteFollowers {
  exerciseExcluded(): void;
  exerciseAdded(): void;
  exerciseReplaced(exercise: Replacement): void;
  replacementRefused(exercise: Replacement): void;
  /** The server has made another plan of a day, or has refused to. */
  dayPlanned(plan: NewPlan, reply: string): void;
  planRefused(plan: NewPlan): void;
  /** Another device has changed something about that day's exercises which this one doesn't show. */
  newsFound(day: string): void;
  workoutFinished(): void;
  /** The reply holds the workout that follows from the rating. */
  setRated(rated: RatedSet, reply: string): void;
  /** Its ingredients stand in the log now, each as a food of its own. */
  mealLogged(): void;
  /** The server no longer takes the phone for the user's. */
  loginEnded(): void;
  /** All that waits goes again, and other things with it. */
  replayed(): void;
}

export let after_writes: Partial<WriteFollowers> = {};

/** To be called at launch by `shell/`, which knows all subsystems. */
export function followWrites(given: WriteFollowers): void {
  after_writes = given;
}
