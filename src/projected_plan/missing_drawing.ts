import './missing_drawing.css';
import { askForMissingFiles } from '../platform/missing_files';
import { failureNote, find } from '../platform/screen';
import { coming_plan } from './coming_plan';

const id = 'missing_plan';

let failures = 0;

/** What draws the plan couldn't be had. Where the plan would come up, the user hears of it and may ask again. */
export function noteMissingDrawing(): void {
  failures++;
  const { answer } = coming_plan;
  // The first ones pass before anybody minds.
  if (failures < 3 || !answer || find(id)) return;
  const note = answer.room.host.add({
    id,
    docked: 'bottom',
    cls: 'q-waiting',
    content: failureNote(),
  });
  const askAgain = () => {
    note.destroy();
    askForMissingFiles();
  };
  note.on('tap', askAgain, { within: '.q-again' });
}

/** The plan can be drawn, or nobody waits for it any more. */
export function hideMissingDrawing(): void {
  find(id)?.destroy();
}
