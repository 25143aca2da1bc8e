export type DayValues = Record<string, number>;

/** What the health platform knows of each day, "2026-03-09": the steps, and the minutes asleep. */
export let steps_record: DayValues = {};
export let sleep_record: DayValues = {};

/** Both series are read, and not sent yet. */
export let are_series_complete = false;

/** They wait for a better moment to be sent. */
export let health_data_save_bulk_pending = false;

export function setSeries(steps: DayValues, sleep: DayValues, complete: boolean): void {
  steps_record = steps;
  sleep_record = sleep;
  are_series_complete = complete;
}

export function noteUpload(state: 'held_back' | 'sent' | 'failed'): void {
  health_data_save_bulk_pending = state === 'held_back';
  are_series_complete = state !== 'sent';
}
