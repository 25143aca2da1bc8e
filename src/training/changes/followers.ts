import type { NewPlan, Replacement } from './plan_writes';
import type { RatedSet } from './rating_writes';

/** What the rest of the app does once the server has heard of something. */
interface ChangeFollowers {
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
}

export let after_changes: Partial<ChangeFollowers> = {};

/** To be called at launch, by `shell/`, which knows all subsystems. */
export function followChanges(given: ChangeFollowers): void {
  after_changes = given;
}
