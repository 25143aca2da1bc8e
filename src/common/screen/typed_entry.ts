import { phone } from '../../platform/phone';
import type { KeypadField } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';

let takeTyped: (() => void) | undefined;
const takeWhatIsTyped = (): void => takeTyped?.();

/** Has the latest entry taken when the app goes to the background, where a phone may end it. */
export function takeInBackground(take: () => void): void {
  takeTyped = take;
  phone.app.on('pause', takeWhatIsTyped);
}

/** Takes what is typed into a field after a pause in ms, and at once when the entry is confirmed or left. */
export function takeEntries(field: KeypadField, pause: number, take: () => void): void {
  const typing = new RestartableTask(take, pause);
  const finish = () => typing.finish();
  field.on('change', () => {
    typing.start();
    takeInBackground(finish);
  });
  for (const end of ['action', 'blur', 'destroy'] as const) field.on(end, finish);
}
