/** What a user needs who has a workout to do: a new user comes to the first question without it. */

import { bind, QVApp } from '../app';
import { LateCode } from '../platform/late_code';

type Faces = typeof import('./training_faces');

/** The start of a signed-in user brings it along, and binds it with all else. */
export const training = new LateCode(() => import('./training_faces'));

/** Whether it can be called. */
export const isTrainingBound = (): boolean => 'workout' in QVApp;

/** Brings it to a user who was new when the app started. */
export async function bindTraining(): Promise<void> {
  const faces = await training.bring();
  if (isTrainingBound()) return;
  bind(faces);
  startTraining(faces);
}

/** What these subsystems do once, as soon as they are there: hear of answers, make their writes known. */
export function startTraining({ checks, workout }: Faces): void {
  workout.followAnswers();
  checks.followAnswers();
}
