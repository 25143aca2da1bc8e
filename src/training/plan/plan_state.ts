/** What the next extra workout is to be: its minutes as text, and its kind. */
export let extra_workout_minutes = '10';
export let extra_workout_type = 'mobility';

export function setExtraWorkoutMinutes(minutes: string): void {
  extra_workout_minutes = minutes;
}

export function setExtraWorkoutType(type: string): void {
  extra_workout_type = type;
}
