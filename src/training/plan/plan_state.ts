import type { ExtraWorkout } from '../../../protocol';

/** What the next extra workout is to be: its minutes as text, and its kind. */
export let extra_workout: { minutes: string; type: ExtraWorkout } = { minutes: '10', type: 'mobility' };

export function planExtraWorkout(wish: Partial<typeof extra_workout>): void {
  extra_workout = { ...extra_workout, ...wish };
}
