/** What the next extra workout is to be: its minutes as text, and its kind. */
export let exercise_more_time_input_value = '10';
export let exercise_more_type = 'mobility';

export function setExerciseMoreTime(minutes: string): void {
  exercise_more_time_input_value = minutes;
}

export function setExerciseMoreType(type: string): void {
  exercise_more_type = type;
}
