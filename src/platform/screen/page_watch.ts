import { RestartableTask } from '../tasks';
import { passingMotions } from './motion';

/** What moves the elements without changing them. */
const movements = ['scroll', 'resize'];

/** Looks some ms after the page has changed, and again until what moves there stands; and once after its start. */
export class PageWatch {
  private readonly next_look: RestartableTask;
  private readonly changes = new MutationObserver(() => this.note());

  constructor(look: () => void, pause: number) {
    this.next_look = new RestartableTask(() => {
      if (passingMotions().length > 0) this.note();
      look();
    }, pause);
  }

  start(): void {
    const all = { subtree: true, childList: true, characterData: true, attributes: true };
    this.changes.observe(document.body, all);
    for (const movement of movements) window.addEventListener(movement, this.note, true);
    this.next_look.start();
  }

  stop(): void {
    this.changes.disconnect();
    for (const movement of movements) window.removeEventListener(movement, this.note, true);
    this.next_look.cancel();
  }

  private readonly note = (): void => {
    if (!this.next_look.isPending) this.next_look.start();
  };
}
