export type DayValues = Record<string, number>;

/** What the health platform knows of each day, "2026-03-09": the steps, and the minutes asleep. */
export let steps_by_day: DayValues = {};
export let sleep_by_day: DayValues = {};

/** Both series are read, and not sent yet. */
export let are_series_complete = false;

/** They wait for a better moment to be sent. */
export let are_days_held_back = false;

export function setSeries(steps: DayValues, sleep: DayValues, complete: boolean): void {
  steps_by_day = steps;
  sleep_by_day = sleep;
  are_series_complete = complete;
}

export function noteUpload(state: 'held_back' | 'sent' | 'failed'): void {
  are_days_held_back = state === 'held_back';
  are_series_complete = state !== 'sent';
}
