import type { PreferenceChange } from './preference_change';

/** Hears of an answer as soon as it is given. There is no change when somebody agrees to what stands there already. */
type AnswerFollower = (change?: PreferenceChange) => void;

const followers = new Set<AnswerFollower>();

/** Hears of each answer of the user's, until the function that it gets back is called. */
export function followAnswers(follower: AnswerFollower): () => void {
  followers.add(follower);
  return () => followers.delete(follower);
}

/** Tells all who follow that the user has answered. */
export function tellAnswered(change?: PreferenceChange): void {
  for (const follower of [...followers]) follower(change);
}
