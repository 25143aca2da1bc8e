/** The length of the latest walk's steps in ms: what would disturb it waits for so long. */
export let wizard_animation_duration_global = 1;

export function setStepTime(ms: number): void {
  wizard_animation_duration_global = ms;
}
