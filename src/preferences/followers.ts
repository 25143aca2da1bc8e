import { guarded } from '../platform/guarded';
import type { MeasurementSystem } from './body_units';
import type { PreferenceChange } from './preference_change';

/** Hears what becomes of the user's answers. */
interface AnswerFollower {
  /** One is about to be kept, be it the user's own or one that the app proposes. */
  given?(answer: PreferenceChange): void;
  /** An answer was given; without one, the user agrees to what stands there already. */
  answered?(answer?: PreferenceChange): void;
  /** The server has it, and says what it plans now. */
  arrived?(answer: PreferenceChange, reply: string): void;
  /** It hasn't arrived, and is sent again later. */
  delayed?(answer: PreferenceChange): void;
  /** All weights, lengths and distances are in other units from now on. */
  unitsChanged?(system: MeasurementSystem): void;
}

const followers = new Set<AnswerFollower>();

/** Tells of all answers from now on, until the function that it gives back is called. */
export function followAnswers(follower: AnswerFollower): () => void {
  followers.add(follower);
  return () => followers.delete(follower);
}

/** Tells all who follow; an error of one of them is reported, and the others hear all the same. */
export function tell<Event extends keyof AnswerFollower>(
  event: Event,
  ...details: Parameters<NonNullable<AnswerFollower[Event]>>
): void {
  for (const follower of [...followers]) {
    guarded(() => (follower[event] as ((...details: unknown[]) => void) | undefined)?.(...details));
  }
}
