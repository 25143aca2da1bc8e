import type { TextEnd } from '../../res';
import { type Content, richText } from '../markup';
import { Container, type ContainerSettings } from './container';
import { showContent } from './content';
import { create } from './create';
import type { Description, Motion } from './description';
import { allOf, idOf } from './registry';
import { isAskedFor } from './taps';
import { letBeSeen, letLeaveBeSeen } from './unseen';
import { viewport } from './viewport';

/** Gets the item id of the pressed button, or the empty text when the back key closed the box. */
type BoxCallback = (button: string) => void;

/** The standard buttons, left to right; "ok" and "yes" stand out. */
export function boxButtons(...ids: TextEnd<'shell_dialog_'>[]): Description[] {
  return ids.map(id => ({
    type: 'button',
    item_id: id,
    text: richText(`shell_dialog_${id}`),
    cls: id === 'ok' || id === 'yes' ? 'action' : '',
  }));
}

export interface MessageBoxSettings extends ContainerSettings {
  title?: Content;
  /** Left to right; the box closes with the `item_id` of the one pressed. */
  buttons?: readonly Description[];
}

/**
 * Blocks the screen until a button is pressed. Title and body are markup; a class of its own may bring items
 * beside them. Being a dialog of the web view, it holds the focus and lies in front of everything.
 */
export class MessageBox extends Container {
  static override tag = 'dialog';
  static override css = `${Container.css} q-box`;
  static override starts_hidden = true;
  static override defaults: MessageBoxSettings = {
    laid_over: true,
    // In front of all others also while it fades out, when the web view no longer holds it there.
    z: 2000,
    show_motion: { kind: 'pop', duration: 125 },
    hide_motion: { kind: 'fade', duration: 125 },
    once_hidden: 'ends',
  };

  declare readonly settings: MessageBoxSettings;

  declare readonly element: HTMLDialogElement;
  private callback: BoxCallback | undefined;

  override build(): void {
    super.build();
    const { title } = this.settings;
    if (title !== undefined) {
      const heading = document.createElement('h2');
      heading.className = 'q-box-title';
      showContent(heading, title);
      this.element.prepend(heading);
      this.element.setAttribute('aria-labelledby', idOf(heading));
    }
    this.element.setAttribute('aria-describedby', idOf(this.body));
    const row = this.add({ items: this.settings.buttons ?? [], cls: 'q-box-buttons', docked: 'bottom' });
    row.on('tap', (_, { owner }) => {
      if (owner?.item_id) this.close(owner.item_id);
    });
    // The web view's own way back may have shut it without asking: twice in a row it doesn't.
    this.element.addEventListener('close', () => {
      if (!this.isHidden) this.leave('');
    });
  }

  /** Whether it waits for an answer; no longer while it fades out. */
  get isOpen(): boolean {
    return !this.isDestroyed && this.element.open;
  }

  /** Runs once, when the user closes the box, and not when it is hidden because it has no use any more. */
  onClose(callback: BoxCallback | undefined): void {
    this.callback = callback;
  }

  /** Closes the box as if that button had been pressed; the empty text stands for the back key. */
  close(button: string): void {
    if (this.isOpen) this.leave(button);
  }

  private leave(button: string): void {
    const { callback } = this;
    this.shut();
    callback?.(button);
  }

  protected override appear(): void {
    super.appear();
    this.element.showModal();
    if (!isAskedFor()) letBeSeen(this.element);
    markCovered();
    // On a button the focus would look like an answer given.
    this.element.tabIndex = -1;
    this.element.focus();
  }

  /** Nobody has closed it: it has no use any more. */
  override hide(motion?: Motion | false): void {
    if (this.isOpen) letLeaveBeSeen(this.element);
    this.shut(motion);
  }

  private shut(motion?: Motion | false): void {
    this.callback = undefined;
    // At once, so that the screen beneath can be touched and take the focus while the box fades.
    this.element.close();
    markCovered();
    super.hide(motion);
  }
}

function open(title: Content, body: Content, buttons: Description[], callback?: BoxCallback): MessageBox {
  const box = create(MessageBox, { title, content: body, buttons });
  box.onClose(callback);
  return viewport.add(box);
}

/** Tells something; one "Ok" button. */
export function showAlert(title: Content, body: Content, callback?: BoxCallback): MessageBox {
  return open(title, body, boxButtons('ok'), callback);
}

/** Asks something; "No" on the left, "Yes" on the right. */
export function showConfirm(
  title: Content,
  body: Content,
  callback: (answer: 'yes' | 'no' | '') => void,
): MessageBox {
  return open(title, body, boxButtons('no', 'yes'), callback as BoxCallback);
}

/** What says in large letters that nothing is here would stick out beside a box. */
function markCovered(): void {
  viewport.toggleClass('has_box', openBoxes().length > 0);
}

/** The message boxes now open, the newest last. */
export function openBoxes(): MessageBox[] {
  return allOf(MessageBox).filter(box => box.isOpen);
}
