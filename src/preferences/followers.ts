import type { PreferenceChange } from './preference_change';

/** Hears what becomes of the user's answers. */
export interface AnswerFollower {
  /** An answer was given; without one, somebody agrees to what stands there already. */
  answered?(answer?: PreferenceChange): void;
  /** The server has it, and says what it plans now. */
  arrived?(answer: PreferenceChange, reply: string): void;
  /** It hasn't arrived, and is sent again later. */
  delayed?(answer: PreferenceChange): void;
}

const followers = new Set<AnswerFollower>();

/** Tells of all answers from now on, until the function that it gives back is called. */
export function followAnswers(follower: AnswerFollower): () => void {
  followers.add(follower);
  return () => followers.delete(follower);
}

export function tellAnswered(answer?: PreferenceChange): void {
  for (const follower of [...followers]) follower.answered?.(answer);
}

export function tellArrived(answer: PreferenceChange, reply: string): void {
  for (const follower of [...followers]) follower.arrived?.(answer, reply);
}

export function tellDelayed(answer: PreferenceChange): void {
  for (const follower of [...followers]) follower.delayed?.(answer);
}
