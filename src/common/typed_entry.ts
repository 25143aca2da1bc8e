import type { KeypadField } from '../platform/screen';
import { RestartableTask } from '../platform/tasks';

/** Takes what is typed into a field after a pause in ms, and at once when the entry is confirmed or left. */
export function takeEntries(field: KeypadField, pause: number, take: () => void): void {
  const typing = new RestartableTask(take, pause);
  field.on('change', () => typing.start());
  for (const end of ['action', 'blur', 'destroy'] as const) field.on(end, () => typing.finish());
}
